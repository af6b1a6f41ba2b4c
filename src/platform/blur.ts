import { platformApiLevel } from 'expo-device';

/** Android can blur a view from version 12 on. Older versions ignore the blur. */
export const canBlur: boolean = (platformApiLevel ?? 0) >= 31;
