import { platformApiLevel } from 'expo-device';

/** Android blurs a view from version 12 on, and draws it sharp before. */
export const canBlur: boolean = (platformApiLevel ?? 0) >= 31;
