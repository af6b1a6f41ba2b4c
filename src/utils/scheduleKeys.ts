interface ScheduleEntry {
  /** Each translation has an id of its own. */
  _id: string;
  baseId?: string;
}

/**
 * The possible keys of an entry in the list of favourites. New favourites are saved under the
 * first; lists of older versions hold the second.
 */
export const scheduleFavouriteKeys = ({ _id, baseId = _id }: ScheduleEntry): string[] =>
  baseId === _id ? [_id] : [baseId, _id];

export const isScheduleFavourite = (entry: ScheduleEntry, favourites: readonly string[]) =>
  scheduleFavouriteKeys(entry).some((key) => favourites.includes(key));
