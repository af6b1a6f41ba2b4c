import { Linking } from 'react-native';

/** `canOpenURL` is always true in a browser, but a link to a phone app would open an empty page. */
export const canOpenLink = (address: string): Promise<boolean> =>
  Promise.resolve(/^(https?|mailto):/i.test(address));

export const openLink = async (address: string): Promise<void> => {
  await Linking.openURL(address);
};

/** A page can't open the browser's settings. */
export const openAppSettings = (): Promise<void> => Promise.resolve();
