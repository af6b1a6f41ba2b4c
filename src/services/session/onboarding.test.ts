import { decideOnboardingState, isProfileComplete, type SignInMethod } from './onboarding';
import { getProfileGaps, type SessionUser } from './sessionUser';

const mei: SessionUser = {
  id: '1',
  email: 'mei@fair.example',
  firstName: 'Mei',
  lastName: 'Lam',
  hasPassword: true,
  hasCompletedPreferences: true,
  hasCompletedSelfie: true,
};

it.each<[what: string, change: Partial<SessionUser>, completeFor: (SignInMethod | 'session')[]]>([
  ['all is there', {}, ['code', 'link', 'password', 'session']],
  ['the last name is "temp"', { lastName: 'temp' }, ['link', 'password', 'session']],
  ['the last name is " User "', { lastName: ' User ' }, ['session']],
  ['the first name is " None "', { firstName: ' None ' }, []],
  ['the selfie is not mentioned', { hasCompletedSelfie: undefined }, ['session']],
  ['the selfie is missing', { hasCompletedSelfie: false }, []],
  [
    'a flag comes as a number',
    { hasCompletedSelfie: 1 as unknown as boolean },
    ['password', 'session'],
  ],
])('when %s, a profile is complete for %j', (_, change, completeFor) => {
  const user = { ...mei, ...change };
  const ways = (['code', 'link', 'password'] as const).filter((way) =>
    isProfileComplete(user, way),
  );
  const found = getProfileGaps(user).isComplete ? [...ways, 'session'] : ways;
  expect(found).toEqual(completeFor);
});

it.each([
  [mei, true, 'PASSWORD_RESET'],
  [mei, false, 'EXISTING_USER'],
  [{ ...mei, hasCompletedSelfie: undefined }, false, 'PROFILE_INCOMPLETE'],
  [{ ...mei, hasPassword: undefined }, false, 'NEW_USER'],
])('decides what comes next (%#)', (user, isReset, state) => {
  expect(decideOnboardingState(user, 'code', isReset)).toBe(state);
});
