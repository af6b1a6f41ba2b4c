import { LinearGradient } from 'expo-linear-gradient';
import { Fragment } from 'react';
import { Text, View } from 'react-native';

import {
  FavouritesHeartIcon,
  QuickUpgradeTicketIcon,
  TopUpTokensIcon,
  WishlistIcon,
} from '../../components/actionIcons';
import { useOpenUpgrades } from '../../components/commerce/useOpenUpgrades';
import { styles } from '../../components/styles/styles';
import { Touchable } from '../../components/Touchable';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { navigate } from '../../routing/navigationRef';
import { useTutorialTargetRef } from '../../stores/TutorialStore';

/** Shortcuts for guests. Signed-in users see the points card instead. */
export function QuickActionsBar() {
  const { t } = useTranslation();
  const openUpgrades = useOpenUpgrades();
  const target = useTutorialTargetRef('top-nav');

  const actions = [
    [WishlistIcon, 'profile.myWishlist', () => navigate('WishlistLanding')],
    [FavouritesHeartIcon, 'profile.myFavourites', () => navigate('MyFavourites')],
    [TopUpTokensIcon, 'topUp.pointsTitle', () => navigate('TopUpList', { mode: 'points' })],
    [QuickUpgradeTicketIcon, 'navigation.upgradeTicket', () => void openUpgrades()],
  ] as const;

  return (
    <View style={styles['home-quick-actions-bar']} testID="home-quick-actions" {...target}>
      {actions.map(([ActionIcon, label, onPress], index) => (
        <Fragment key={label}>
          {index > 0 && (
            <View style={styles['home-quick-action-separator-wrap']}>
              <LinearGradient
                colors={['transparent', colors.border.section, 'transparent']}
                style={styles['home-quick-action-separator']}
              />
            </View>
          )}
          <Touchable style={styles['home-quick-action-item']} onPress={onPress}>
            <View style={styles['home-quick-action-content']}>
              <ActionIcon />
              {/* The longest label needs two lines, even at its smallest size. */}
              <Text
                style={styles['home-quick-action-label']}
                numberOfLines={2}
                adjustsFontSizeToFit
                minimumFontScale={0.85}
              >
                {t(label)}
              </Text>
            </View>
          </Touchable>
        </Fragment>
      ))}
    </View>
  );
}
