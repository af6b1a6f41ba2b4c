import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import { GuestPromptScreen } from '../../components/auth/GuestPromptScreen';
import { BaseScreen } from '../../components/BaseScreen';
import { PoweredByLogo } from '../../components/cms/PoweredByLogo';
import { ConfirmationModal } from '../../components/dialogs/ConfirmationModal';
import { HomeStackHeader } from '../../components/header/HomeStackHeader';
import { PayByPointsHomeCard } from '../../components/points/PayByPointsHomeCard';
import { PullToRefresh } from '../../components/PullToRefresh';
import { styles } from '../../components/styles/styles';
import { useOneAtATime } from '../../components/useOneAtATime';
import { borderRadius, colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { STATUS } from '../../platform/liveRegions';
import { navigate } from '../../routing/navigationRef';
import { refreshHoldings } from '../../services/api/refreshHoldings';
import { displayNameOf, formatMemberId, isCjkName } from '../../services/profile/identity';
import { authService } from '../../services/session/authService';
import type { SessionUser } from '../../services/session/sessionUser';
import { currentSession, isCurrentSession } from '../../services/session/storedSession';
import { useAuthStore } from '../../stores/AuthStore';
import { useMenu } from '../../stores/MenuStore';
import { logError } from '../../utils/logError';
import { firstText, isFilled } from '../../utils/text';
import { ProfileMenu } from './ProfileMenu';
import { beginPasswordReset } from './reset/beginPasswordReset';
import { SelfieButton } from './SelfieButton';
import { useNotificationSwitch } from './useNotificationSwitch';
import { useSelfie } from './useSelfie';

const EDGES = ['left', 'right', 'bottom'] as const;
const HEADER_GREYS = ['#1C1C1C', '#3A3738'] as const;

/** The profile tab: the user's name and selfie, and the menu of the account. */
export function ProfileScreen() {
  const { user, isAuthenticated } = useAuthStore();
  return isAuthenticated && user ? <Profile user={user} /> : <GuestPromptScreen />;
}

function Profile({ user }: { user: SessionUser }) {
  const { t } = useTranslation();
  const { logout, setUser } = useAuthStore();
  const selfie = useSelfie(firstText(user._sfId, user.id), '256', user.pictureVersion);
  const notifications = useNotificationSwitch(user);
  const refreshing = useOneAtATime();
  const sendingReset = useOneAtATime();
  const [isAskingToSignOut, setAskingToSignOut] = useState(false);

  async function refreshUser() {
    const session = currentSession();
    const current = await authService.getCurrentUser();
    if (current && isCurrentSession(session)) setUser(current);
  }

  async function refresh() {
    try {
      await Promise.all([
        refreshUser(),
        selfie.reload(),
        notifications.readPermission(),
        refreshHoldings('walletCards'),
      ]);
    } catch (error) {
      logError('[Profile] Pull-to-refresh failed:', error);
    }
  }

  return (
    <View style={styles['profile-container']} testID="profile-screen">
      <BaseScreen
        scrollable
        withPadding={false}
        edges={EDGES}
        contentContainerStyle={look.content}
        refreshControl={
          <PullToRefresh
            refreshing={refreshing.isBusy}
            onRefresh={() => void refreshing.run(refresh)}
          />
        }
      >
        <Identity user={user} selfie={selfie} />
        <View style={styles['profile-content-sheet']}>
          <View style={styles['profile-points-card-wrap']}>
            <PayByPointsHomeCard />
          </View>
          <ProfileMenu
            notifications={notifications}
            isSendingReset={sendingReset.isBusy}
            onResetPassword={() => void sendingReset.run(() => beginPasswordReset(user))}
            onSignOut={() => setAskingToSignOut(true)}
          />
          <View style={styles['profile-footer']}>
            <PoweredByLogo style={styles['profile-footer-logo']} />
          </View>
        </View>
      </BaseScreen>

      <ConfirmationModal
        visible={isAskingToSignOut}
        title={t('profile.signOut')}
        message={t('profile.signOutConfirmationMessage')}
        confirmText={t('common.confirm')}
        cancelText={t('common.cancel')}
        onConfirm={() => {
          setAskingToSignOut(false);
          void logout();
        }}
        onCancel={() => setAskingToSignOut(false)}
      />
      {sendingReset.isBusy && (
        <View style={[styles.center, look.veil]} {...STATUS}>
          <View style={look.waiting}>
            <ActivityIndicator size="large" color={colors.text.primary} />
            <Text style={styles['text-body']}>{t('profile.sendingResetLink')}</Text>
          </View>
        </View>
      )}
    </View>
  );
}

function Identity({ user, selfie }: { user: SessionUser; selfie: ReturnType<typeof useSelfie> }) {
  const { openMenu } = useMenu();
  const name = displayNameOf(user);
  return (
    <LinearGradient
      colors={HEADER_GREYS}
      start={{ x: 0, y: 0 }}
      end={{ x: 1, y: 0 }}
      style={styles['profile-header-gradient']}
    >
      <HomeStackHeader
        logoVariant="authProfile"
        backgroundColor="transparent"
        paddingBottom={0}
        onNotificationsPress={() => navigate('Notifications')}
        onMenuPress={openMenu}
      />
      <View style={styles['profile-info-section']}>
        <SelfieButton
          size={76}
          glyphSize={36}
          uri={selfie.selfieUrl ?? user.avatar}
          isLoading={selfie.isLoading}
          isProcessing={selfie.isProcessing}
        />
        <View style={styles['profile-info-text']}>
          <Text
            style={[styles['profile-name-new'], isCjkName(name) && styles['profile-name-new-cjk']]}
            numberOfLines={1}
            role="heading"
          >
            {name}
          </Text>
          {isFilled(user._sfId) && (
            <Text style={styles['profile-member-id-new']}>{formatMemberId(user._sfId)}</Text>
          )}
        </View>
      </View>
    </LinearGradient>
  );
}

const look = StyleSheet.create({
  content: { paddingBottom: 140 },
  veil: { ...StyleSheet.absoluteFill, backgroundColor: colors.backdrop[70] },
  waiting: {
    gap: 16,
    padding: 24,
    borderRadius: borderRadius.lg,
    backgroundColor: colors.background.secondary,
  },
});
