/** Android's emoji face has every flag. */
export const canDrawFlags = (): boolean => true;
