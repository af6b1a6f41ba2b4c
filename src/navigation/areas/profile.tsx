import type { ProfileRoutes } from '../../routing/routes/profile';
import { PlaceholderScreen } from '../../screens/PlaceholderScreen';
import type { AreaScreens } from '../areaScreens';

export const profileScreens: AreaScreens<ProfileRoutes> = {
  Profile: { getComponent: () => PlaceholderScreen },
  AccountInformation: { getComponent: () => PlaceholderScreen },
  Language: { getComponent: () => PlaceholderScreen },
  DeleteAccount: { getComponent: () => PlaceholderScreen },
  ProfilePreferences: { getComponent: () => PlaceholderScreen },
  SelfieManagement: { getComponent: () => PlaceholderScreen },
  ProfileResetEmailSent: { getComponent: () => PlaceholderScreen },
  ProfileResetVerify: { getComponent: () => PlaceholderScreen },
  ProfileResetSetPassword: { getComponent: () => PlaceholderScreen },
  ProfileResetSuccess: { getComponent: () => PlaceholderScreen },
  DebugDiagnostics: { getComponent: () => PlaceholderScreen },
};
