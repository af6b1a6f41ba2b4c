import type { AuthStackRoutes } from '../../routing/appRoutes';
import type { NextStep } from '../../services/session/pendingAuthNavigation';

type Route = {
  [Name in 'SetNewPassword' | 'SignupPasswordSetup' | 'CompleteProfile']: {
    name: Name;
    params: AuthStackRoutes[Name];
  };
}['SetNewPassword' | 'SignupPasswordSetup' | 'CompleteProfile'];

/**
 * The screen after a verified code or link. Undefined for a returning user with a complete profile,
 * for whom the root navigator shows the app.
 */
export function nextRoute({ state, user, accessToken }: NextStep): Route | undefined {
  switch (state) {
    case 'PASSWORD_RESET':
      return { name: 'SetNewPassword', params: { user, accessToken } };
    case 'NEW_USER':
      return { name: 'SignupPasswordSetup', params: { user, accessToken } };
    case 'PROFILE_INCOMPLETE':
      return { name: 'CompleteProfile', params: { user, onboardingState: 'PROFILE_INCOMPLETE' } };
    case 'EXISTING_USER':
      return undefined;
  }
}
