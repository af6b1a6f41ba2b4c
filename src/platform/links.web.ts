import { Linking } from 'react-native';

/** A browser says yes to everything, and then shows an empty page for the apps of a phone. */
export const canOpenLink = (address: string): Promise<boolean> =>
  Promise.resolve(/^(https?|mailto):/i.test(address));

export const openLink = async (address: string): Promise<void> => {
  await Linking.openURL(address);
};

/** A page can't open the browser's settings. */
export const openAppSettings = (): Promise<void> => Promise.resolve();
