import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

import type { ScreenProps } from '../../../routing/appRoutes';
import * as routing from '../../../routing/navigationRef';
import { apiClient } from '../../../services/api/apiClient';
import { rsvpService } from '../../../services/bookings/rsvpInviteService';
import { sanityService } from '../../../services/content/sanityService';
import {
  answerWith,
  type FakeAnswer,
  heldAnswer,
  NOT_ACCEPTED,
} from '../../../testing/fakeBackEnd';
import { startAfresh } from '../../../testing/fakeCms';
import { MEI, renderScreen, type Surroundings } from '../../../testing/renderScreen';
import { tapTwice } from '../../../testing/tapTwice';
import { RSVPInfoScreen } from './RSVPInfoScreen';
import { RSVPInviteScreen } from './RSVPInviteScreen';
import { RSVPSuccessScreen } from './RSVPSuccessScreen';

jest.setTimeout(30_000);
startAfresh();

const FAILURE = /error|Not now/;
const LINK = { eventId: '26', invite_token: 'secret', user_id: 'mei' };
const navigation = { isFocused: jest.fn() };
const propsOf = <Name extends 'RSVPInfo' | 'RSVPInvite' | 'RSVPSuccess'>(params: object) =>
  ({ route: { params }, navigation }) as unknown as ScreenProps<Name>;
const button = (name: string) => screen.findByRole('button', { name }, { timeout: 10_000 });
const choice = (name: string) => screen.findByRole('radio', { name }, { timeout: 10_000 });

let navigate: jest.SpyInstance;
let resetRoot: jest.SpyInstance;
let content: jest.SpyInstance;
beforeEach(() => {
  navigation.isFocused.mockReturnValue(true);
  navigate = jest.spyOn(routing, 'navigate').mockImplementation();
  resetRoot = jest.spyOn(routing, 'resetRoot').mockImplementation();
  content = jest.spyOn(sanityService, 'getSubEventByBookingId').mockResolvedValue(null);
});
afterEach(() => jest.restoreAllMocks());

/** Returns a function that lists the answers sent so far. */
function invite(fields: object = {}, reply?: FakeAnswer | Promise<FakeAnswer>) {
  const data = { event: { name: 'Supper', venue: 'Pier' }, ...fields };
  const sent = answerWith(apiClient, ({ method }) =>
    method === 'get' ? { body: { data } } : reply,
  );
  return () => sent.filter(({ method }) => method === 'post').map(({ body }) => body);
}

const openForm = (surroundings?: Surroundings, link: object = LINK) =>
  renderScreen(<RSVPInviteScreen {...propsOf<'RSVPInvite'>(link)} />, surroundings);

test('the page takes each field from the CMS, else from the invitation, and shows no invalid date', async () => {
  content.mockResolvedValue({ title: 'Long Table', notices: [], startTime: 'soon' });
  invite({ eventClosed: true, event: { name: 'Supper', description: 'Seven courses' } });
  await renderScreen(<RSVPInfoScreen {...propsOf<'RSVPInfo'>(LINK)} />, { user: null });
  expect(await button('RSVP Now!')).toBeDisabled();
  expect(content).toHaveBeenCalledWith('26', 'en');
  for (const words of ['Long Table', 'Seven courses', /^1\. Each form allows/]) {
    expect(screen.getByText(words)).toBeOnTheScreen();
  }
  expect(screen.queryByTestId('rsvp-date-card')).toBeNull();

  await fireEvent.press(await button('Back'));
  expect(resetRoot).toHaveBeenCalledWith('Auth');
});

test.each<[FakeAnswer, string]>([
  [{ status: 404, body: { error: 'Withdrawn' } }, 'Withdrawn'],
  [{ status: 404, body: '<html></html>' }, 'Invitation not found. The link may be invalid'],
  [{ status: 500, body: '' }, 'An unexpected error occurred. Please try again.'],
  [{ body: {} }, 'Network error. Please check your connection'],
])('an invitation request answered with %j fails with "%s"', async (answer, words) => {
  answerWith(apiClient, () => answer);
  await expect(rsvpService.getInviteDetails('26', 'secret', 'mei')).rejects.toThrow(words);
  expect(JSON.stringify(jest.mocked(console.error).mock.calls)).not.toContain('secret');
});

test('a link without a user id is invalid', async () => {
  invite();
  await openForm({}, { ...LINK, user_id: undefined });
  expect(await screen.findByText('Invalid Invitation Link')).toBeOnTheScreen();
});

test.each<[string, object, Surroundings, boolean]>([
  ['her address in capitals', { user: { email: MEI.email!.toUpperCase() } }, {}, true],
  ['another address', { user: { email: 'ivy@festival.example' } }, {}, false],
  ['nobody signed in', { user: { email: 'ivy@festival.example' } }, { user: null }, true],
  ['an earlier yes', { alreadyResponded: true, invite: { rsvp_response: 'yes' } }, {}, false],
  ['an earlier maybe', { alreadyResponded: true, invite: { rsvpResponse: 'maybe' } }, {}, true],
  ['an issued ticket', { ticketIssued: true }, {}, false],
])('whether yes can be chosen with %s', async (_case, fields, surroundings, maySayYes) => {
  invite(fields);
  await openForm(surroundings);
  await fireEvent.press(await choice('Yes'));
  const name = /^(Confirm|Response Locked)$/;
  expect(screen.getByRole('button', { name, disabled: !maySayYes })).toBeOnTheScreen();
});

test.each([
  ['stays', 1],
  ['leaves meanwhile', 0],
])(
  'a double tap sends one answer; for a guest who %s, the next screen opens %i times',
  async (_case, times) => {
    const { answer, give } = heldAnswer();
    const answers = invite({}, answer);
    await openForm();
    await fireEvent.press(await choice('No'));
    await tapTwice('Confirm');
    navigation.isFocused.mockReturnValue(times > 0);
    await act(async () => give({ body: { success: true } }));
    await waitFor(async () => expect(await button('Confirm')).toBeEnabled());
    expect(answers()).toEqual([
      { invite_token: 'secret', user_id: 'mei', event_id: '26', response: 'no' },
    ]);
    expect(navigate).toHaveBeenCalledTimes(times);
  },
);

test.each([
  ['', { body: { success: true } }],
  [', although the reply was lost', undefined],
])('an answer that the back end has is not sent again%s', async (_case, reply) => {
  const data = { event: { name: 'Supper' } };
  answerWith(apiClient, ({ method }) => {
    if (method === 'get') return { body: { data: { ...data } } };
    Object.assign(data, { alreadyResponded: true, invite: { rsvpResponse: 'yes' } });
    return reply;
  });
  await openForm();
  await fireEvent.press(await choice('Yes'));
  await fireEvent.press(await button('Confirm'));
  expect(await screen.findByText(/^You have already responded/)).toBeOnTheScreen();
  expect(screen.queryByText(FAILURE)).toBeNull();
  expect(await button('Confirm')).toBeDisabled();
  await fireEvent.press(await choice('No'));
  expect(await button('Confirm')).toBeEnabled();
});

test.each(NOT_ACCEPTED)('after %j the form stays open and shows the error', async (reply) => {
  const answers = invite({}, reply);
  await openForm();
  await fireEvent.press(await choice('Yes'));
  await fireEvent.press(await button('Confirm'));
  expect(await screen.findByText(FAILURE)).toBeOnTheScreen();
  expect(answers()).toHaveLength(1);
  expect(navigate).not.toHaveBeenCalled();
});

test('a guest who goes to the sign-in leaves guest mode', async () => {
  const exitGuestMode = jest.fn();
  await renderScreen(<RSVPSuccessScreen {...propsOf<'RSVPSuccess'>({ response: 'yes' })} />, {
    user: null,
    session: { isGuest: true, exitGuestMode },
  });
  await fireEvent.press(await button('Sign In / Sign Up'));
  expect(exitGuestMode).toHaveBeenCalled();
});
