/** Android's emoji font has every flag. */
export const canDrawFlags = (): boolean => true;
