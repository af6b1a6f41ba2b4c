/** For `Animated`: a phone runs the animation beside our code. */
export const useNativeDriver: boolean = true;
