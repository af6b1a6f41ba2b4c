/*
 * Places the home screen's header and footer logos, each read from the app branding at render
 * time. The header falls back to a bundled picture, the footer to a word mark drawn as SVG.
 */
import Svg, { Path, Rect, Text } from 'react-native-svg';

import { FONT_FAMILIES } from '../../config/fonts';
import { colors } from '../../config/theme';
import { BRANDING_FALLBACKS, useAppBranding } from '../../services/content/edition/branding';
import { BrandingRemoteImage, BrandingRemoteLogo } from './branding';

export const HOME_SGHK26_LOGO_WIDTH = 66;
export const HOME_SGHK26_LOGO_HEIGHT = 66;
/**
 * The same size in the form of a style, shared by the header logo and code that imports it.
 */
export const homeSghk26LogoStyle = {
  width: HOME_SGHK26_LOGO_WIDTH,
  height: HOME_SGHK26_LOGO_HEIGHT,
};

const FOOTER_SG_BOTTOM_NAV_LOGO_WIDTH = 109;
const FOOTER_SG_BOTTOM_NAV_LOGO_HEIGHT = 31;

export function HomeScreenHeaderLogo() {
  return (
    <BrandingRemoteImage
      uri={useAppBranding().homeScreenHeaderLogoUrl}
      fallback={BRANDING_FALLBACKS.homeScreenHeader}
      style={homeSghk26LogoStyle}
    />
  );
}

/**
 * The size is passed as numbers rather than as a style, because the SVG fallback needs them as
 * props.
 */
export function HomeScreenFooterLogo() {
  return (
    <BrandingRemoteLogo
      uri={useAppBranding().homeScreenFooterLogoUrl}
      width={FOOTER_SG_BOTTOM_NAV_LOGO_WIDTH}
      height={FOOTER_SG_BOTTOM_NAV_LOGO_HEIGHT}
      FallbackSvg={FooterWordMark}
    />
  );
}

/**
 * The view box equals the footer logo's 109 by 31, so one unit of the drawing is one point on
 * screen. If that size changes, the drawing scales with it.
 */
const FooterWordMark = (size: { width: number; height: number }) => (
  <Svg {...size} viewBox="0 0 109 31" fill="none" aria-hidden>
    <Rect x={1} y={3} width={25} height={25} rx={5} stroke={colors.text.inverse} strokeWidth={2} />
    <Path
      d="M6 13c2.5-3 5-3 7.5 0s5 3 7.5 0M6 19c2.5-3 5-3 7.5 0s5 3 7.5 0"
      stroke={colors.text.inverse}
      strokeWidth={2}
      strokeLinecap="round"
    />
    <Text
      x={32}
      y={23}
      fill={colors.text.inverse}
      fontSize={20}
      fontFamily={FONT_FAMILIES.tungsten.semibold}
    >
      SALTGROVE
    </Text>
  </Svg>
);
