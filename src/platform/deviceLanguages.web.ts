export const getDeviceLanguages = (): readonly string[] => globalThis.navigator?.languages ?? [];
