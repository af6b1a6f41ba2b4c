import { CommonActions, useNavigation } from '@react-navigation/native';

import { navigate } from '../../../routing/navigationRef';

export const PROFILE_TAB = { name: 'MainTabs', params: { screen: 'Profile' } } as const;

/** The way out of the reset, which leaves none of its screens on the stack. */
export function useBackToProfile(): () => void {
  const navigation = useNavigation();
  return () => {
    // After a link the tabs aren't beneath.
    if (navigation.getState()?.routes[0]?.name === PROFILE_TAB.name) navigate('Profile');
    else navigation.dispatch(CommonActions.reset({ index: 0, routes: [PROFILE_TAB] }));
  };
}
