import { Linking } from 'react-native';

/**
 * Whether an app on this phone can open the URL. Android only answers for schemes that the app's
 * manifest lists.
 */
export const canOpenLink = (address: string): Promise<boolean> => Linking.canOpenURL(address);

export const openLink = async (address: string): Promise<void> => {
  await Linking.openURL(address);
};

/** The app's page in the system's settings. */
export const openAppSettings = (): Promise<void> => Linking.openSettings();
