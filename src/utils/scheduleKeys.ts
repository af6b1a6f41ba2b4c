interface ScheduleEntry {
  /** Each translation has an id of its own. */
  _id: string;
  baseId?: string;
}

/**
 * The keys under which an entry can be a favourite. New favourites are saved under the first; lists
 * of older versions hold the second.
 */
export const scheduleFavouriteKeys = ({ _id, baseId = _id }: ScheduleEntry): string[] =>
  baseId === _id ? [_id] : [baseId, _id];

export const isScheduleFavourite = (entry: ScheduleEntry, favourites: readonly string[]) =>
  scheduleFavouriteKeys(entry).some((key) => favourites.includes(key));
