/*
 * Draws the operator's logo from the app branding, with a bundled picture as fallback, either
 * alone or centred in a footer.
 */
import { View, type ImageStyle, type StyleProp, type ViewStyle } from 'react-native';

import { BRANDING_FALLBACKS, useAppBranding } from '../../services/content/edition/branding';
import { styles } from '../styles/styles';
import { BrandingRemoteImage } from './branding';

/**
 * Only a default: a style passed in replaces it entirely, so it must bring its own width and
 * height.
 */
const SIZE = { width: 115, height: 50 };

/** The logo of the ticketing operator. */
export function PoweredByLogo({ style = SIZE }: { style?: StyleProp<ImageStyle> }) {
  const { poweredByLogoUrl } = useAppBranding();
  return (
    <BrandingRemoteImage
      uri={poweredByLogoUrl}
      fallback={BRANDING_FALLBACKS.poweredBy}
      style={style}
    />
  );
}

/** The operator's logo as a page footer. */
export const TZYFooter = ({ style }: { style?: StyleProp<ViewStyle> }) => (
  <View style={[styles.center, style]}>
    <PoweredByLogo />
  </View>
);
