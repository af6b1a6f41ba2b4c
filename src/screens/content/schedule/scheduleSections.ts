import type { ScheduleItem } from '../../../services/content/programme/schedule';
import { formatInstant } from '../../../utils/instant';
import { formatWeekday, PROGRAMME_ZONE } from '../../../utils/programmeDates';
import { isScheduleFavourite } from '../../../utils/scheduleKeys';
import { firstText } from '../../../utils/text';
import {
  formatHktClock,
  formatSubeventTimeRange,
  getHKTDateString,
  getScheduleItemSortMinutes,
  isDayOnlyDisplayTime,
  normalizeSessionTimeDisplay,
  stripDayNameFromSectionTitle,
} from '../../../utils/time';
import { groupBy } from '../../../utils/groupBy';

export interface ScheduleFilter {
  showOnlyFavorites: boolean;
  /** An entry must belong to one of them; none means all. */
  selectedPillarIds: string[];
}

export interface ScheduleDayOption {
  /** The day in Hong Kong, "2026-03-21"; empty for all days. */
  dateFull: string;
  dayName: string;
  dateFormatted: string;
  /** Counts the days that are listed, from 1. */
  dayNumber: number;
}

export interface ScheduleSection {
  key: string;
  /** A day has no entries of its own: its slots follow it. */
  kind: 'day' | 'slot';
  /** Empty for what has no day, or no time of day. */
  title: string;
  data: ScheduleItem[];
}

export const filterSchedule = (
  schedule: readonly ScheduleItem[],
  { showOnlyFavorites, selectedPillarIds }: ScheduleFilter,
  favourites: readonly string[],
) =>
  schedule.filter(
    (item) =>
      (!showOnlyFavorites || isScheduleFavourite(item, favourites)) &&
      (selectedPillarIds.length === 0 ||
        selectedPillarIds.some((id) => item.contentPillarIds?.includes(id))),
  );

const dayOf = (item: ScheduleItem) => getHKTDateString(item.startTime);

/** The days on which there is something, in their order. */
export const dayOptions = (items: readonly ScheduleItem[], language: string): ScheduleDayOption[] =>
  [...new Set(items.map(dayOf))]
    .filter((day) => day !== '')
    .sort()
    .map((day, index) => ({
      dateFull: day,
      dayName: formatWeekday(day, language),
      dateFormatted: formatInstant(day, 'D/M/YYYY'),
      dayNumber: index + 1,
    }));

/** What lasts all day comes first in its day. */
const minutesOf = ({ displayTime, startTime }: ScheduleItem) =>
  isDayOnlyDisplayTime(displayTime) ? -1 : getScheduleItemSortMinutes(displayTime, startTime);

const slotOf = ({ displayTime, startTime }: ScheduleItem) =>
  isDayOnlyDisplayTime(displayTime)
    ? ''
    : firstText(
        stripDayNameFromSectionTitle(normalizeSessionTimeDisplay(displayTime)),
        formatHktClock(startTime),
      );

function sectionsOfDay(day: string, items: ScheduleItem[], language: string): ScheduleSection[] {
  const byTime = items
    .map((item) => ({ item, minutes: minutesOf(item) }))
    .sort((a, b) => a.minutes - b.minutes)
    .map(({ item }) => item);
  return [
    { key: `day ${day}`, kind: 'day', title: formatWeekday(day, language), data: [] },
    ...[...groupBy(byTime, slotOf)].map(([title, data]): ScheduleSection => ({
      key: `slot ${day} ${title}`,
      kind: 'slot',
      title,
      data,
    })),
  ];
}

/** Day by day and slot by slot; entries without a readable start come last. */
export const buildSections = (
  items: readonly ScheduleItem[],
  chosenDay: string,
  language: string,
): ScheduleSection[] =>
  [...groupBy(items, dayOf)]
    .filter(([day]) => chosenDay === '' || day === chosenDay)
    .sort(([a], [b]) => (a === '' || (b !== '' && a > b) ? 1 : -1))
    .flatMap(([day, ofDay]) => sectionsOfDay(day, ofDay, language));

/** When an entry runs, as its card says it: the editor's words, else from its start and end. */
export const describeTime = ({ displayTime, startTime, endTime }: ScheduleItem) =>
  `${firstText(normalizeSessionTimeDisplay(displayTime), formatSubeventTimeRange(startTime, endTime))} ${PROGRAMME_ZONE}`;
