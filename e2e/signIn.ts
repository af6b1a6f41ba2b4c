import type { Page } from '@playwright/test';

import { readyMadeVisitor } from '../sandbox/visitors.ts';

/** The plain entries of a phone on which the app has run before. */
const PLAIN = {
  is_first_launch: 'false',
  auth_schema_version: '2',
  '@user_cookie_consent': 'true',
  '@tutorial_offered': 'true',
};

/**
 * Opens the app, and submits an e-mail address or a phone number. The back end then sends a code.
 */
export async function identify(page: Page, identifier: string): Promise<void> {
  const isPhone = identifier.startsWith('+');
  await page.goto('/');
  if (isPhone) await page.getByRole('button', { name: 'Use Phone' }).click();
  await page.getByTestId(`auth-${isPhone ? 'phone' : 'email'}-input`).fill(identifier);
  await page.getByTestId('auth-next-button').click();
}

/** Starts on the first screen of the sign-in, and signs in with the password. */
export async function signIn(page: Page, email: string): Promise<void> {
  await page.getByTestId('auth-email-input').fill(email);
  await page.getByTestId('auth-next-button').click();
  await page.getByTestId('auth-password-signin-button').click();
  await page.getByTestId('auth-password-input').fill(readyMadeVisitor.password);
  await page.getByTestId('auth-confirm-button').click();
}

/** Opens the app with a visitor already signed in, for tests that aren't about the sign-in. */
export async function openSignedIn(page: Page, email = readyMadeVisitor.email): Promise<void> {
  const answer = await page.request.post('/api/auth/login/email', {
    data: { email, password: readyMadeVisitor.password },
  });
  await openWithSession(page, (await answer.json()).data);
}

/** Works from any tab. */
export async function signOut(page: Page): Promise<void> {
  await page.getByTestId('tab-profile').click();
  await page.getByTestId('profile-sign-out').click();
  await page.getByRole('dialog').getByRole('button').first().click();
}

interface Session {
  tokens: { access_token: string; refresh_token: string };
  user: object;
}

export async function openWithSession(page: Page, { tokens, user }: Session): Promise<void> {
  const secure = {
    access_token: tokens.access_token,
    refresh_token: tokens.refresh_token,
    user_data: JSON.stringify(user),
  };

  // A page of the same origin that doesn't run the app.
  await page.goto('/outbox');
  await page.evaluate(
    async ([plainEntries, secureEntries]) => {
      Object.assign(localStorage, plainEntries);
      const request = indexedDB.open('secure-store', 1);
      request.onupgradeneeded = () => request.result.createObjectStore('entries');
      await new Promise((resolve) => (request.onsuccess = resolve));
      const writing = request.result.transaction('entries', 'readwrite');
      for (const [key, value] of Object.entries(secureEntries)) {
        writing.objectStore('entries').put(value, key);
      }
      await new Promise((resolve) => (writing.oncomplete = resolve));
      request.result.close();
    },
    [PLAIN, secure] as const,
  );
  // The app renews the tokens when it starts. A reload before the answer would lose them.
  const welcome = page.waitForResponse('**/api/auth/session');
  await page.goto('/');
  await welcome;
  await page.waitForLoadState('networkidle');
}
