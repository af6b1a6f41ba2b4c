import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { colors } from '../config/theme';
import { smallPicture } from '../utils/smallPicture';
import { isFilled } from '../utils/text';
import { Icon, type IconName } from './icons';
import { RemoteImage } from './RemoteImage';

/** Device pixels per layout point on the sharpest screens. */
const DENSITY = 3;

interface ThumbnailProps {
  uri: string | null | undefined;
  size: number;
  /** Shown when there is no picture; without it the square stays empty. */
  icon?: IconName;
  contentFit?: 'cover' | 'contain';
  style?: StyleProp<ViewStyle>;
}

/** The square picture of a row or tile. */
export function Thumbnail({ uri, size, icon, contentFit = 'cover', style }: ThumbnailProps) {
  return (
    <View style={[look.square, { width: size, height: size }, style]}>
      {isFilled(uri) ? (
        <RemoteImage
          // Half as large again, because a wide photo is cropped to the square.
          uri={smallPicture(uri, Math.min(800, Math.round(size * DENSITY * 1.5)))}
          style={StyleSheet.absoluteFill}
          contentFit={contentFit}
        />
      ) : (
        icon !== undefined && (
          <Icon name={icon} size={Math.min(48, size * 0.4)} color={colors.text.secondary} />
        )
      )}
    </View>
  );
}

const look = StyleSheet.create({
  square: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: colors.background.inset,
  },
});
