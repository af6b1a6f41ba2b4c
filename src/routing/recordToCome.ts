/** A record whose area isn't built yet: the area puts its own type in this place. */
export type RecordToCome = object;
