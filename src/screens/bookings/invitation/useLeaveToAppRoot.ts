import { useNavigation } from '@react-navigation/native';

import { useBackKey } from '../../../platform/useBackKey';
import { appRootForSession } from '../../../routing/appRoot';
import { resetRoot } from '../../../routing/navigationRef';
import { getProfileGaps } from '../../../services/session/sessionUser';
import { useAuthStore } from '../../../stores/AuthStore';

export function useAppRoot() {
  const { isAuthenticated, isGuest, user } = useAuthStore();
  const profileComplete = getProfileGaps(user).isComplete;
  return appRootForSession({ isAuthenticated, isGuest, profileComplete });
}

/** Leaves a screen that a link may have opened without one below it. The back key does the same. */
export function useLeaveToAppRoot(): () => void {
  const navigation = useNavigation();
  const appRoot = useAppRoot();
  const leave = () => (navigation.canGoBack() ? navigation.goBack() : resetRoot(appRoot));
  useBackKey(leave);
  return leave;
}
