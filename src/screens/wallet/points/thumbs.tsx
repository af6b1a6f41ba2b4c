import { memo, useState } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';

import { Icon } from '../../../components/icons';
import { RemoteImage } from '../../../components/RemoteImage';
import { font } from '../../../config/fonts';
import { borderRadius, colors } from '../../../config/theme';
import { isFilled } from '../../../utils/text';

interface ThumbProps {
  uri?: string | null;
  /** A name whose first letter is shown if the picture is missing or fails to load. */
  fallback?: string;
  size?: number;
}

interface PictureOrLetterProps extends ThumbProps {
  contentFit: 'contain' | 'cover';
  fontSize: number;
  color?: string;
}

function PictureOrLetter({
  uri,
  fallback = '',
  contentFit,
  fontSize,
  color,
}: PictureOrLetterProps) {
  const [failedUri, setFailedUri] = useState<string>();
  if (isFilled(uri) && uri !== failedUri) {
    const onError = () => setFailedUri(uri);
    const style = [look.fill, contentFit === 'cover' && look.round];
    return <RemoteImage uri={uri} contentFit={contentFit} style={style} onError={onError} />;
  }
  const [letter = '?'] = fallback;
  return (
    <Text
      style={{ ...font('semibold', fontSize), color: color ?? colors.text.primary }}
      allowFontScaling={false}
      aria-hidden
    >
      {letter.toUpperCase()}
    </Text>
  );
}

/** The thumbnail of a points card. */
export const VoucherCardThumb = memo(function VoucherCardThumb({
  size = 50,
  circular = false,
  ...picture
}: ThumbProps & { circular?: boolean }) {
  const radius = circular ? size / 2 : borderRadius.sm;
  return (
    <View style={[look.box, { width: size, height: size, borderRadius: radius, padding: 4 }]}>
      <PictureOrLetter {...picture} contentFit="contain" fontSize={18} />
    </View>
  );
});

interface ExhibitorLogoProps extends ThumbProps {
  /** Shows an error icon instead, for an unknown exhibitor. */
  showErrorIcon?: boolean;
  /** A custom background must be light, because the letter and icon are dark. */
  containerStyle?: StyleProp<ViewStyle>;
}

export function ExhibitorLogo({
  size = 88,
  showErrorIcon = false,
  containerStyle,
  ...picture
}: ExhibitorLogoProps) {
  const isOnLight = StyleSheet.flatten(containerStyle)?.backgroundColor !== undefined;
  const color = isOnLight ? colors.text.dark : colors.text.primary;
  return (
    <View style={[look.box, { width: size, height: size, borderRadius: size / 2 }, containerStyle]}>
      {showErrorIcon ? (
        <Icon name="alert-circle-outline" size={0.4 * size} color={color} />
      ) : (
        <PictureOrLetter {...picture} contentFit="cover" fontSize={0.38 * size} color={color} />
      )}
    </View>
  );
}

const look = StyleSheet.create({
  box: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: colors.border.dark,
    backgroundColor: colors.background.secondary,
    overflow: 'hidden',
  },
  round: { borderRadius: borderRadius.max },
  fill: { width: '100%', height: '100%' },
});
