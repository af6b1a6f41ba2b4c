import { CommonActions, useNavigation } from '@react-navigation/native';

import { navigate } from '../../../routing/navigationRef';

export const PROFILE_TAB = { name: 'MainTabs', params: { screen: 'Profile' } } as const;

/** Returns to the profile and removes the reset's screens from the stack. */
export function useBackToProfile(): () => void {
  const navigation = useNavigation();
  return () => {
    // If a link opened the reset, the tabs aren't below it on the stack.
    if (navigation.getState()?.routes[0]?.name === PROFILE_TAB.name) navigate('Profile');
    else navigation.dispatch(CommonActions.reset({ index: 0, routes: [PROFILE_TAB] }));
  };
}
