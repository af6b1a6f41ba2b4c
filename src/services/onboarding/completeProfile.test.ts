/*
 * Tests what saving a profile does with a cookie choice that is still pending. The choice is
 * stored first, the back end's answer is faked, and then the request body and the pending state
 * are checked.
 */
import { answerWith } from '../../testing/fakeBackEnd';
import { apiClient } from '../api/apiClient';
import { cookieConsentService } from '../user/cookieConsentService';
import { completeProfile } from './completeProfile';
import { contactDetailsOf } from './contactDetails';
import { readDemographics } from './demographics';

const user = { id: 'lee', _sfId: 'c1', email: 'a@b.hk', firstName: 'Lee', lastName: 'Wong' };
const consents = { acceptedPrivacy: true, acceptedTerms: true, acceptedMarketing: false };
const choice = { accepted: false, timestamp: '2026-03-01T10:00:00.000Z', devicePublicKey: null };

const save = () => completeProfile(user, contactDetailsOf(user), readDemographics(), consents);

// The user's contact is "c1", so a choice without a contact or with "c1" is sent and then cleared.
// A choice of another contact stays pending.
test.each([
  [undefined, true],
  ['c1', true],
  ['somebody-else', false],
])('a pending cookie choice of contact %s goes along: %s', async (contactId, isOwn) => {
  await cookieConsentService.keepPendingConsent({ ...choice, contactId });
  const sent = answerWith(apiClient, () => ({ body: { success: true } }));

  await save();

  const { registrationData } = sent[0]?.body as { registrationData: object };
  expect(registrationData).toMatchObject({ ...consents, devicePublicKey: null });
  // The choice is a refusal, false, so the test asks whether the key exists, not whether its value
  // is true.
  expect('cookieConsent' in registrationData).toBe(isOwn);
  expect(await cookieConsentService.hasPendingConsent()).toBe(!isOwn);
});

// A failure can be an error status or a body that says so; both must reject and keep the choice
// for a later attempt.
test.each([[{ status: 500 }], [{ body: { success: false } }]])(
  'the answer %j saves nothing, and the cookie choice stays pending',
  async (answer) => {
    jest.spyOn(console, 'error').mockImplementation(() => undefined);
    await cookieConsentService.keepPendingConsent(choice);
    answerWith(apiClient, () => answer);

    await expect(save()).rejects.toThrow();
    expect(await cookieConsentService.hasPendingConsent()).toBe(true);
  },
);
