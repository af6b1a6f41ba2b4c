/** The festival's dates. It starts today at midnight in Hong Kong, and lasts three days. */

const HOUR = 3_600_000;
const DAY = 24 * HOUR;
const HONG_KONG = 8 * HOUR;

export interface Calendar {
  /** An ISO timestamp. Day 1 is today, and "25:30" is 01:30 on the next day. */
  at(day: number, time?: string): string;
  /** A date such as 2031-05-09. */
  date(day: number): string;
  /** The English weekday, for times that editors write as text. */
  weekday(day: number): string;
  /** A date in each language, for texts. */
  told(day: number): { en: string; hans: string; hant: string };
}

export function calendarOf(now: Date): Calendar {
  const midnight = Math.floor((now.getTime() + HONG_KONG) / DAY) * DAY - HONG_KONG;
  const instant = (day: number, time: string) => {
    const [hours = 0, minutes = 0] = time.split(':').map(Number);
    return new Date(midnight + (day - 1) * DAY + hours * HOUR + minutes * 60_000);
  };
  const write = (day: number, locale: string, options: Intl.DateTimeFormatOptions) =>
    new Intl.DateTimeFormat(locale, { timeZone: 'Asia/Hong_Kong', ...options }).format(
      instant(day, '12:00'),
    );
  return {
    at: (day, time = '00:00') => instant(day, time).toISOString(),
    date: (day) => write(day, 'en-CA', {}),
    weekday: (day) => write(day, 'en-GB', { weekday: 'long' }),
    told: (day) => ({
      en: write(day, 'en-GB', { day: 'numeric', month: 'long', year: 'numeric' }),
      hans: write(day, 'zh-CN', { dateStyle: 'long' }),
      hant: write(day, 'zh-HK', { dateStyle: 'long' }),
    }),
  };
}
