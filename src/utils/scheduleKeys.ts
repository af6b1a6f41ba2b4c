interface ScheduleEntry {
  /** Differs from language to language. */
  _id: string;
  baseId?: string;
}

/** The keys that make an entry a favourite. A heart stores the first; older lists hold the other. */
export const scheduleFavouriteKeys = ({ _id, baseId = _id }: ScheduleEntry): string[] =>
  baseId === _id ? [_id] : [baseId, _id];

export const isScheduleFavourite = (entry: ScheduleEntry, favourites: readonly string[]) =>
  scheduleFavouriteKeys(entry).some((key) => favourites.includes(key));
