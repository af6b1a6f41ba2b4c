import { Image, type ImageProps } from 'expo-image';
import type { ImageSourcePropType } from 'react-native';

import { isFilled } from '../utils/text';

export interface RemoteImageProps extends Omit<ImageProps, 'source' | 'cachePolicy'> {
  /** Request the size that is shown, with `smallPicture` or the options of `getImageUrl`. */
  uri: string | null | undefined;
  /** A bundled picture, shown when `uri` is empty. */
  fallback?: ImageSourcePropType;
  /** For a person's photo: cached in memory only, as a copy on disk would outlast the session. */
  isPrivate?: boolean;
}

/**
 * A picture from the network, SVG included. It is cached, so it also shows offline once it was
 * loaded.
 *
 * Without an `accessibilityLabel`, screen readers skip it as decoration.
 */
export function RemoteImage({ uri, fallback, isPrivate = false, ...props }: RemoteImageProps) {
  return (
    <Image
      source={isFilled(uri) ? { uri } : (fallback as ImageProps['source'])}
      cachePolicy={isPrivate ? 'memory' : 'memory-disk'}
      // When a list recycles a row, the former picture must not show until the new one has loaded.
      recyclingKey={uri}
      accessible={isFilled(props.accessibilityLabel)}
      accessibilityLabel=""
      {...props}
    />
  );
}
