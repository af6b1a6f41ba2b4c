/** The option of `Animated` that runs an animation outside the JavaScript thread. */
export const useNativeDriver: boolean = true;
