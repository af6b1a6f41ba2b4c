/*
 * Stores a refusal, submits it for contact `c1`, then checks which requests went out and whether
 * the choice is still stored.
 */
import { answerWith } from '../../testing/fakeBackEnd';
import { apiClient } from '../api/apiClient';
import { cookieConsentService } from './cookieConsentService';

const REFUSED = { accepted: false, timestamp: '2026-05-01T10:00:00.000Z', devicePublicKey: null };

// The choice of `c2` reads as null for `c1`, so nothing is sent and it stays. A 500 makes the
// submission return before it deletes the choice, which can then be sent later.
it.each([
  ['anybody’s', undefined, 200, 1, false],
  ['this contact’s', 'c1', 200, 1, false],
  ['another contact’s', 'c2', 200, 0, true],
  ['not taken by the back end', 'c1', 500, 1, true],
])('a pending consent that is %s', async (_, contactId, status, requests, stays) => {
  jest.spyOn(console, 'error').mockReturnValue();
  const sent = answerWith(apiClient, () => ({ status, body: { success: true } }));
  await cookieConsentService.keepPendingConsent({ ...REFUSED, contactId });
  await cookieConsentService.submitPendingConsent('c1');

  const registrationData = {
    cookieConsent: false,
    cookieConsentAt: REFUSED.timestamp,
    devicePublicKey: null,
  };
  expect(sent.map(({ body }) => body)).toEqual(Array(requests).fill({ registrationData }));
  expect(await cookieConsentService.hasPendingConsent()).toBe(stays);
});
