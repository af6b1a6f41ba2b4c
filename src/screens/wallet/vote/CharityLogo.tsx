import { StyleSheet, View } from 'react-native';

import { Icon } from '../../../components/icons';
import { RemoteImage } from '../../../components/RemoteImage';
import { colors } from '../../../config/theme';
import { isFilled } from '../../../utils/text';

/** A charity's logo in a white circle, or a heart if it has none. */
export const CharityLogo = ({ url, size }: { url: string | undefined; size: number }) => (
  <View style={[look.frame, { width: size, height: size, borderRadius: size / 2 }]}>
    {isFilled(url) ? (
      <RemoteImage uri={url} contentFit="contain" style={look.logo} />
    ) : (
      <Icon name="heart" size={size / 2} color={colors.gray[500]} />
    )}
  </View>
);

const look = StyleSheet.create({
  frame: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: colors.border.light,
    backgroundColor: colors.background.card,
    overflow: 'hidden',
  },
  logo: { width: '84%', height: '84%' },
});
