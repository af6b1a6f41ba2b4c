import type { Page } from '@playwright/test';

import { readyMadeVisitor, type Sandbox } from './test.ts';

const hand = (page: Page, name: string, detail: object) =>
  page.evaluate(
    ([event, given]) => window.dispatchEvent(new CustomEvent(event, { detail: given })),
    [name, detail] as const,
  );

/** Adds a notice to a visitor's inbox, and returns the push message for it. */
export const sendNotice = (sandbox: Sandbox, metadata: object, to = readyMadeVisitor.email) =>
  sandbox.call<{ data: object }>('POST', '/sandbox/messages', {
    to,
    title: 'News from the quay',
    body: 'Tap to see it.',
    metadata,
  });

/** Delivers a message while the app is in the foreground. */
export const deliverMessage = (page: Page, message: object) => hand(page, 'push-message', message);

export const tapMessage = (page: Page, data: object) => hand(page, 'push-tap', data);

/** Starts the app by a tap on a message. */
export const launchByMessage = (page: Page, data: object) =>
  page.goto(`/?push=${encodeURIComponent(JSON.stringify(data))}`);
