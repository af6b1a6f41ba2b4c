import type { ScheduleItem } from '../../../services/content/programme/schedule';
import { groupBy } from '../../../utils/groupBy';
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

export interface ScheduleFilter {
  showOnlyFavorites: boolean;
  /** Entries must belong to one of these pillars. An empty list means no filter. */
  selectedPillarIds: string[];
}

export interface ScheduleDayOption {
  /** The day in Hong Kong, "2026-03-21"; empty for all days. */
  dateFull: string;
  dayName: string;
  dateFormatted: string;
  /** The position among the listed days, from 1. */
  dayNumber: number;
}

export interface ScheduleSection {
  key: string;
  /** A `day` section is only a heading; its entries are in the `slot` sections that follow. */
  kind: 'day' | 'slot';
  /** Empty for entries without a day or without a time. */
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

/** The days that have entries, in order. */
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

/** All-day entries come first. */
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

/** Groups the entries by day and time slot. Entries without a valid start come last. */
export const buildSections = (
  items: readonly ScheduleItem[],
  chosenDay: string,
  language: string,
): ScheduleSection[] =>
  [...groupBy(items, dayOf)]
    .filter(([day]) => chosenDay === '' || day === chosenDay)
    .sort(([a], [b]) => (a === '' || (b !== '' && a > b) ? 1 : -1))
    .flatMap(([day, ofDay]) => sectionsOfDay(day, ofDay, language));

/** The time on an entry's card: the editor's text if there is one, else its start and end. */
export const describeTime = ({ displayTime, startTime, endTime }: ScheduleItem) =>
  `${firstText(normalizeSessionTimeDisplay(displayTime), formatSubeventTimeRange(startTime, endTime))} ${PROGRAMME_ZONE}`;
