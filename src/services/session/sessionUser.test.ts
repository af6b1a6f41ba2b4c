import {
  getFormPrefillLastName,
  getProfileGaps,
  mergeSessionUser,
  resolveAuthResumeRoute,
  type SessionUser,
} from './sessionUser';

const mei: SessionUser = {
  id: '1',
  email: 'mei@festival.example',
  firstName: 'Mei',
  lastName: 'Lam',
};

test.each<[string, Partial<SessionUser> | null, Partial<SessionUser>, Partial<SessionUser>]>([
  [
    'a placeholder hides no real name',
    mei,
    { firstName: ' UNKNOWN ', lastName: 'Chan' },
    { firstName: 'Mei', lastName: 'Chan' },
  ],
  [
    'a step that was done stays done',
    { ...mei, hasCompletedSelfie: true },
    { hasCompletedSelfie: false, pictureVersion: 0 },
    { hasCompletedSelfie: true },
  ],
  [
    'but not for somebody without a name',
    { ...mei, lastName: 'n/a', hasCompletedSelfie: true },
    { hasCompletedSelfie: false, pictureVersion: 0 },
    { hasCompletedSelfie: false },
  ],
  [
    'a picture is a selfie',
    mei,
    { pictureVersion: 3, hasCompletedSelfie: false },
    { hasCompletedSelfie: true },
  ],
  [
    'the server may say that a step is done',
    { ...mei, hasPassword: false },
    { hasPassword: true },
    { hasPassword: true },
  ],
  [
    'silence of the server changes no flag',
    { ...mei, hasPassword: false },
    {},
    { hasPassword: false },
  ],
  [
    'an empty id counts as none',
    mei,
    { id: '', phoneNumber: '+85251234567' },
    { id: '1', phone: '+85251234567' },
  ],
  ['a first sign-in has nothing stored', null, { email: 'a@b.c' }, { id: '', email: 'a@b.c' }],
])('%s', (_case, stored, server, merged) => {
  expect(mergeSessionUser(stored, server)).toMatchObject(merged);
});

test.each<[string, Partial<SessionUser>, string]>([
  ['nothing missing', {}, 'SignInSignUp'],
  ['no password, and no names', { hasPassword: false, firstName: 'null' }, 'PasswordScreen'],
  ['no names', { lastName: '' }, 'CompleteProfile'],
  ['no interests', { hasCompletedPreferences: false, hasCompletedSelfie: false }, 'Preferences'],
  ['no selfie', { hasCompletedSelfie: false }, 'AuthSelfieCapture'],
])('with %s the sign-in stack opens on %s', (_case, gaps, route) => {
  const user = { ...mei, ...gaps };
  expect(resolveAuthResumeRoute(user, true).name).toBe(route);
  expect(resolveAuthResumeRoute(user, false).name).toBe('SplashLogo');
  expect(getProfileGaps(user).isComplete).toBe(route === 'SignInSignUp');
});

test.each([
  [' Lam ', undefined, ' Lam '],
  ['Mei.L', 'MEI.L@festival.example', ''],
  ['User', undefined, ''],
  [undefined, 'a@b.c', ''],
])('the last name %j of %j is offered as %j', (lastName, email, offered) => {
  expect(getFormPrefillLastName(lastName, email)).toBe(offered);
});
