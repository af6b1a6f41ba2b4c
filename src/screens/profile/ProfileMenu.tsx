/*
 * Lays out the profile menu: the main rows, the support links with the app's version, and the
 * deletion of the account in a section of its own. Most rows only navigate to another screen.
 * Resetting the password, signing out and the notification switch act through props, so their
 * state and logic stay with the parent. Some entries depend on configuration and are left out
 * entirely when it is off.
 */
import { Text, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import {
  type ActionIconProps,
  FavouritesHeartIcon,
  WishlistIcon,
} from '../../components/actionIcons';
import { TextAction } from '../../components/auth/TextAction';
import { contactSupport } from '../../components/contactSupport';
import { ProfileIcon } from '../../components/icons';
import { styles } from '../../components/styles/styles';
import { TextLink } from '../../components/TextLink';
import { useOneAtATime } from '../../components/useOneAtATime';
import { ENV } from '../../config/env';
import { SUPPORTED_LANGUAGES, useTranslation } from '../../i18n/i18n';
import { getAppVersion } from '../../platform/appVersion';
import { navigate } from '../../routing/navigationRef';
import { isDebugExportEnabled } from '../../services/diagnostics/debugLogExport';
import { TUTORIAL_ENABLED } from '../../services/home/tutorial';
import { exportDebugLogs } from './debug/exportDebugLogs';
import { TokenDebugButton } from './debug/TokenDebugButton';
import { ProfileMenuItem } from './ProfileMenuItem';
import type { NotificationSwitch } from './useNotificationSwitch';

interface ProfileMenuProps {
  notifications: NotificationSwitch;
  /**
   * Disables the row while a reset is being sent, so it can't be requested twice in a row by quick
   * presses.
   */
  isSendingReset: boolean;
  onResetPassword: () => void;
  onSignOut: () => void;
}

export function ProfileMenu({
  notifications,
  isSendingReset,
  onResetPassword,
  onSignOut,
}: ProfileMenuProps) {
  const { t, i18n } = useTranslation();
  // Undefined if the current language isn't in the supported list. The language row then shows
  // 'English'.
  const language = SUPPORTED_LANGUAGES.find(({ code }) => code === i18n.language);

  // The tutorial has no screen of its own here: its row opens the home screen with `startTutorial`
  // set. The notification row shows `isOn` and hands the requested state to `toggle`. Only while
  // `isBlocked` is true does it also get a link, which calls `openSettings`, because a block in
  // the system settings has to be lifted there. The sign-out row carries a test id, so tests can
  // find it in any language.
  return (
    <>
      <View style={styles['profile-menu-section-new']}>
        <ProfileMenuItem
          showArrow
          IconComponent={ProfileIcon}
          label={t('profile.accountInformation')}
          onPress={() => navigate('AccountInformation')}
        />
        <ProfileMenuItem
          showArrow
          icon="checkmark-circle"
          label={t('profile.myPreferences')}
          onPress={() => navigate('ProfilePreferences')}
        />
        <ProfileMenuItem
          showArrow
          IconComponent={WishlistIcon}
          label={t('profile.myWishlist')}
          onPress={() => navigate('WishlistLanding')}
        />
        <ProfileMenuItem
          showArrow
          IconComponent={FavouritesHeartIcon}
          label={t('profile.myFavourites')}
          onPress={() => navigate('MyFavourites')}
        />
        <ProfileMenuItem
          showArrow
          icon="language"
          label={t('profile.language')}
          value={language?.nativeLabel ?? 'English'}
          onPress={() => navigate('Language')}
        />
        {TUTORIAL_ENABLED && (
          <ProfileMenuItem
            showArrow
            icon="information-circle-outline"
            label={t('profile.tutorial')}
            onPress={() => navigate('HomeScreen', { startTutorial: true })}
          />
        )}
        <ProfileMenuItem
          showArrow
          icon="sync"
          label={t('profile.resetPassword')}
          onPress={onResetPassword}
          disabled={isSendingReset}
        />
        <ProfileMenuItem
          showSwitch
          icon="notifications"
          label={t('profile.notifications')}
          switchValue={notifications.isOn}
          onSwitchChange={(isOn) => void notifications.toggle(isOn)}
          description={t('profile.notificationsDescription')}
          descriptionNode={
            notifications.isBlocked ? (
              <TextLink
                style={styles['profile-menu-description-text-warning']}
                onPress={notifications.openSettings}
              >
                {t('profile.notificationsOsDisabled')}
              </TextLink>
            ) : undefined
          }
        />
        <ProfileMenuItem
          showArrow
          icon="log-out-outline"
          label={t('profile.signOut')}
          onPress={onSignOut}
          testID="profile-sign-out"
        />
        {ENV.SHOW_DEBUG_INFO && <TokenDebugButton />}
      </View>

      <SupportLinks />

      <View style={styles['profile-menu-section-new']}>
        <ProfileMenuItem
          showArrow
          isDanger
          IconComponent={BinIcon}
          label={t('profile.deleteAccount')}
          onPress={() => navigate('DeleteAccount')}
        />
      </View>
    </>
  );
}

/**
 * The two debug links have separate conditions, so one can appear without the other. Their titles
 * are fixed English texts and don't go through `t`, unlike the link to support.
 */
function SupportLinks() {
  const { t } = useTranslation();
  // Tracks the running export: until it has finished, the link is disabled and its title says that
  // it is exporting.
  const exporting = useOneAtATime();
  return (
    <View style={styles['profile-footer']}>
      <TextAction
        title={t('profile.contactSupport')}
        onPress={() => void contactSupport('[Profile]')}
      />
      <Text style={styles['profile-footer-text']}>{getAppVersion()}</Text>
      {ENV.SHOW_DEBUG_INFO && (
        <TextAction title="🔍 Debug Info" onPress={() => navigate('DebugDiagnostics')} />
      )}
      {isDebugExportEnabled() && (
        <TextAction
          title={exporting.isBusy ? '⏳ Exporting...' : '📤 Export Debug Logs'}
          onPress={() => void exporting.run(exportDebugLogs)}
          disabled={exporting.isBusy}
        />
      )}
    </View>
  );
}

/**
 * The path has three outlines: the lid, the body and a cross inside the body. With "evenodd", the
 * cross becomes a hole, so the background shows through it. The fill takes the colour passed as
 * `color`, and the props come after the defaults, so a caller can override those.
 */
const BinIcon = (props: ActionIconProps) => (
  <Svg viewBox="0 0 24 24" aria-hidden {...props}>
    <Path
      fill="currentColor"
      fillRule="evenodd"
      d="M9 3h6v1h5v2H4V4h5zM5 7h14v12a2 2 0 0 1-2 2H7a2 2 0 0 1-2-2zm4.4 3L8 11.4l2.6 2.6L8 16.6 9.4 18l2.6-2.6 2.6 2.6 1.4-1.4-2.6-2.6 2.6-2.6-1.4-1.4-2.6 2.6z"
    />
  </Svg>
);
