/*
 * Maps the profile routes, including the steps of the password reset, to their screens. No entry
 * sets options, so presentation is left to the navigator that registers them.
 */
import type { ProfileRoutes } from '../../routing/routes/profile';
import { AccountInformationScreen } from '../../screens/profile/AccountInformationScreen';
import DebugDiagnosticsScreen from '../../screens/profile/debug/DebugDiagnosticsScreen';
import { DeleteAccountScreen } from '../../screens/profile/DeleteAccountScreen';
import { LanguageScreen } from '../../screens/profile/LanguageScreen';
import { ProfilePreferencesScreen } from '../../screens/profile/ProfilePreferencesScreen';
import { ProfileScreen } from '../../screens/profile/ProfileScreen';
import { ProfileResetEmailSentScreen } from '../../screens/profile/reset/ProfileResetEmailSentScreen';
import { ProfileResetSetPasswordScreen } from '../../screens/profile/reset/ProfileResetSetPasswordScreen';
import { ProfileResetSuccessScreen } from '../../screens/profile/reset/ProfileResetSuccessScreen';
import { ProfileResetVerifyScreen } from '../../screens/profile/reset/ProfileResetVerifyScreen';
import { SelfieManagementScreen } from '../../screens/profile/SelfieManagementScreen';
import type { AreaScreens } from '../areaScreens';

/**
 * Of the reset steps, only ProfileResetVerify has a path that opens it. The paths
 * `profile/reset/set-password` and `profile/reset/success` are aliases of the Profile tab, so
 * those two screens are reached from inside the app. `getStateFromPath` also compares against the
 * literal name ProfileResetVerify to replace the open screens, so renaming that key without
 * changing `linking.ts` would break the link.
 */
export const profileScreens: AreaScreens<ProfileRoutes> = {
  Profile: { getComponent: () => ProfileScreen },
  AccountInformation: { getComponent: () => AccountInformationScreen },
  Language: { getComponent: () => LanguageScreen },
  DeleteAccount: { getComponent: () => DeleteAccountScreen },
  ProfilePreferences: { getComponent: () => ProfilePreferencesScreen },
  SelfieManagement: { getComponent: () => SelfieManagementScreen },
  ProfileResetEmailSent: { getComponent: () => ProfileResetEmailSentScreen },
  ProfileResetVerify: { getComponent: () => ProfileResetVerifyScreen },
  ProfileResetSetPassword: { getComponent: () => ProfileResetSetPasswordScreen },
  ProfileResetSuccess: { getComponent: () => ProfileResetSuccessScreen },
  DebugDiagnostics: { getComponent: () => DebugDiagnosticsScreen },
};
