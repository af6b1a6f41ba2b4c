import {
  Image,
  type ImageSourcePropType,
  type ImageStyle,
  type StyleProp,
  StyleSheet,
  View,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { AuthHeaderLogo } from '../auth/AuthHeaderLogo';
import { HomeScreenHeaderLogo, homeSghk26LogoStyle } from '../cms/homeLogos';
import { Icon } from '../icons';
import { Touchable } from '../Touchable';
import { NotificationBell } from './NotificationBell';

export const HOME_HEADER_BAR_HEIGHT = 66;
export const HOME_HEADER_PADDING_BOTTOM = 15;
export const PROFILE_VELTRIM_ASIA_LOGO_STYLE = { width: 149, height: 33 };

interface LogoProps {
  logoVariant?: 'home' | 'authProfile';
  /** A bundled image that replaces the variant's logo. `logoStyle` sets its size. */
  logoSource?: ImageSourcePropType;
  logoStyle?: StyleProp<ImageStyle>;
}

interface HomeStackHeaderProps extends LogoProps {
  /** Without it the logo can't be pressed. */
  onScrollToTop?: () => void;
  onNotificationsPress?: () => void;
  onMenuPress?: () => void;
  backgroundColor?: string;
  applyTopInset?: boolean;
  paddingBottom?: number;
}

function Logo({ logoVariant, logoSource, logoStyle = homeSghk26LogoStyle }: LogoProps) {
  if (logoSource !== undefined) {
    return <Image source={logoSource} style={logoStyle} resizeMode="contain" />;
  }
  if (logoVariant !== 'authProfile') return <HomeScreenHeaderLogo />;
  return <AuthHeaderLogo style={PROFILE_VELTRIM_ASIA_LOGO_STYLE} />;
}

/** The top bar of home and profile: bell, logo and menu button. */
export function HomeStackHeader({
  onScrollToTop,
  onNotificationsPress,
  onMenuPress,
  backgroundColor = colors.background.header,
  applyTopInset = true,
  paddingBottom = HOME_HEADER_PADDING_BOTTOM,
  ...logo
}: HomeStackHeaderProps) {
  const { t } = useTranslation();
  const { top } = useSafeAreaInsets();

  return (
    <View style={{ backgroundColor, paddingTop: applyTopInset ? top : 0, paddingBottom }}>
      <View style={look.row}>
        <NotificationBell size={28} onPress={onNotificationsPress} />
        {onScrollToTop ? (
          <Touchable style={look.centre} onPress={onScrollToTop} aria-label={t('navigation.toTop')}>
            <Logo {...logo} />
          </Touchable>
        ) : (
          <View style={look.centre}>
            <Logo {...logo} />
          </View>
        )}
        <Touchable
          style={look.menu}
          hitSlop={10}
          onPress={onMenuPress}
          aria-label={t('navigation.menu')}
          testID="menu-button"
        >
          <Icon name="menu" size={34} color={colors.text.inverse} />
        </Touchable>
      </View>
    </View>
  );
}

const look = StyleSheet.create({
  row: {
    height: HOME_HEADER_BAR_HEIGHT,
    paddingHorizontal: 16,
    flexDirection: 'row',
    alignItems: 'center',
  },
  centre: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  menu: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
