import { Image, type ImageProps } from 'expo-image';
import type { ImageSourcePropType } from 'react-native';

import { isFilled } from '../utils/text';

export interface RemoteImageProps extends Omit<ImageProps, 'source' | 'cachePolicy'> {
  /** Ask for the size in which it is drawn: `smallPicture`, or the options of `getImageUrl`. */
  uri: string | null | undefined;
  /** A picture that ships with the app, for when there is no address. */
  fallback?: ImageSourcePropType;
  /** A person's own photo: no copy of it goes to the disk, where it would outlast the session. */
  isPrivate?: boolean;
}

/**
 * A picture from the network, vector drawings included. Once seen, it shows without a network too.
 * Without an `accessibilityLabel` it counts as decoration.
 */
export function RemoteImage({ uri, fallback, isPrivate = false, ...props }: RemoteImageProps) {
  return (
    <Image
      source={isFilled(uri) ? { uri } : (fallback as ImageProps['source'])}
      cachePolicy={isPrivate ? 'memory' : 'memory-disk'}
      // A row that a list uses again must not show the last one's picture meanwhile.
      recyclingKey={uri}
      accessible={isFilled(props.accessibilityLabel)}
      accessibilityLabel=""
      {...props}
    />
  );
}
