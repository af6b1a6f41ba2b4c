/** A browser has no such driver, and warns when it is asked for. */
export const useNativeDriver: boolean = false;
