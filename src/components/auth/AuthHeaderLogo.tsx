import type { ImageStyle, StyleProp } from 'react-native';

import { BRANDING_FALLBACKS, useAppBranding } from '../../services/content/edition/branding';
import { BrandingRemoteImage } from '../cms/branding';

const SIZE = { width: 260, height: 58 };

/** The festival's logo at the top of the signed-out screens. */
export function AuthHeaderLogo({ style = SIZE }: { style?: StyleProp<ImageStyle> }) {
  const { authProfileHeaderLogoUrl } = useAppBranding();
  return (
    <BrandingRemoteImage
      uri={authProfileHeaderLogoUrl}
      fallback={BRANDING_FALLBACKS.authProfileHeader}
      style={style}
    />
  );
}
