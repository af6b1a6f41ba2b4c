/*
 * Drives the app in a browser against a sandbox, to check what a visitor can read there, from the
 * schedule and the booths to the legal texts. All tests but the guest's sign in first, then move
 * by tab, side menu or push message, and use goBack to reach a screen from which the next step can
 * start. The locators at the top are lazy: one that is built before a sheet opens still finds its
 * target afterwards. filterBy and pull wait for the sheet or the refresh to end, since count()
 * reads once and doesn't retry.
 */
import { AxeBuilder } from '@axe-core/playwright';
import type { Locator, Page } from '@playwright/test';

import type { Entry } from '../sandbox/pages.ts';
import { installCamera, showToCamera } from './camera.ts';
import { goOffline } from './network.ts';
import { button, goBack, shown } from './screen.ts';
import { openSignedIn } from './signIn.ts';
import { expect, type Sandbox, test } from './test.ts';

const heading = (page: Page, name: string) =>
  shown(page.getByRole('heading', { name, exact: true }));
/**
 * Without a text the filter lets every card through. A given text may match anywhere in the card
 * and in either case, so a caller that needs one card has to pass a text that no other card holds.
 */
const cards = (page: Page, kind: 'schedule' | 'booth' | 'merch', text?: string) =>
  shown(page.getByTestId(`${kind}-card`)).filter({ hasText: text });
const tiles = (page: Page) => shown(page.getByTestId('tile'));

async function openFromMenu(page: Page, entry: string) {
  await shown(page.getByTestId('menu-button')).click();
  await page.getByTestId('side-menu-entries').getByRole('button', { name: entry }).click();
}

async function openSchedule(page: Page) {
  await page.getByTestId('tab-schedule').click();
  await expect(cards(page, 'schedule').first()).toBeVisible();
}

/** Opens the favourites as a tap on a push message does. */
const openFavourites = (page: Page) =>
  page.evaluate(() =>
    dispatchEvent(new CustomEvent('push-tap', { detail: { screen: 'MyFavourites' } })),
  );

/**
 * Takes locators, not labels, because the sheet mixes its controls: the tests pass a checkbox, a
 * switch and a button with a letter. The list can be read once the sheet has gone.
 */
async function filterBy(page: Page, ...choices: Locator[]) {
  await button(page, 'Filter').click();
  for (const choice of choices) await choice.click();
  await button(page, 'Save').click();
  await expect(button(page, 'Save')).toHaveCount(0);
}

/** Refreshes by keyboard, and waits for the request to the CMS and the end of the refresh. */
async function pull(page: Page) {
  // Listens before the key is pressed, or a quick request could pass unnoticed. It waits for the
  // request and not for an answer, so this also works offline.
  const asked = page.waitForRequest('**/data/query/**');
  await button(page, 'Refresh').last().press('Enter');
  await asked;
  await expect(button(page, 'Refresh').last()).toHaveAttribute('aria-busy', 'false');
}

/**
 * An unknown booth yields undefined in spite of the cast, and the caller then fails when it reads
 * link or qr.
 */
async function signOf(sandbox: Sandbox, booth: string) {
  const signs = await sandbox.call<Entry[]>('GET', '/sandbox/booth-signs');
  return signs.find(({ text }) => text === booth) as Required<Entry>;
}

test('a tall status bar doesn’t cover the schedule’s title', async ({ page }) => {
  const devtools = await page.context().newCDPSession(page);
  await devtools.send('Emulation.setSafeAreaInsetsOverride', { insets: { top: 50 } });
  await openSignedIn(page);
  await openSchedule(page);
  expect((await heading(page, 'Schedule').boundingBox())?.y).toBeGreaterThanOrEqual(50);
});

test('the schedule by day and category, an entry with its pin, and on to booking', async ({
  page,
}) => {
  await openSignedIn(page);
  await openSchedule(page);
  await expect(cards(page, 'schedule').first()).toContainText('Lighting of the Lamps');

  await page.getByTestId('schedule-day').click();
  await page.getByRole('radio', { name: /^Day 2/ }).click();
  await expect(cards(page, 'schedule', 'Lighting of the Lamps')).toHaveCount(0);
  // Counted after the first day's entry has gone, so the number covers the second day alone and
  // can be compared with the filtered list.
  const all = await cards(page, 'schedule').count();
  await filterBy(page, page.getByRole('checkbox', { name: 'Hands On' }));
  expect(await cards(page, 'schedule').count()).toBeLessThan(all);

  // A filter that wasn't saved is gone when the sheet opens again.
  await button(page, 'Filter').click();
  await button(page, 'Reset').click();
  await page.keyboard.press('Escape');
  await expect(button(page, 'Save')).toHaveCount(0);
  await button(page, 'Filter').click();
  await expect(page.getByRole('checkbox', { name: 'Hands On' })).toBeChecked();
  await button(page, 'Save').click();

  await cards(page, 'schedule', 'Fold at Dawn').getByRole('button').click();
  const details = page.getByRole('dialog', { name: 'Fold at Dawn' });
  await expect(details).toContainText('Learn three folds before sunrise');
  await details.getByTestId('map-pin').scrollIntoViewIfNeeded();
  await expect(details.getByTestId('map-pin')).toBeInViewport();
  await button(page, 'Reserve a Slot').click();
  await expect(details).toHaveCount(0);
  await expect(page.getByTestId('slot-confirm')).toBeVisible();
});

test('a favourite that was added in Chinese is one in English too, and is listed', async ({
  page,
}) => {
  // This test starts the app three times.
  test.slow();
  // Writes the language straight into the app's own store and restarts the app, which then shows
  // it. The app must have run before: open() would otherwise create an empty database, and
  // transaction() would throw because the store is missing.
  const switchTo = async (language: string) => {
    await page.evaluate(async (code) => {
      const request = indexedDB.open('secure-store');
      await new Promise((resolve) => (request.onsuccess = resolve));
      const writing = request.result.transaction('entries', 'readwrite');
      writing.objectStore('entries').put(code, 'language');
      // put() is only a request. The entry is kept once the transaction completes, and the reload
      // must not come before that.
      await new Promise((resolve) => (writing.oncomplete = resolve));
    }, language);
    // A reload must not cut off the answer, which brings the new tokens.
    const welcome = page.waitForResponse('**/api/auth/session');
    await page.reload();
    await welcome;
  };
  await openSignedIn(page);
  await switchTo('zh-Hant');
  await openSchedule(page);
  // The next switch reloads the page, which could cut off the saving of the favourite. The method
  // is checked too, since a read of the list may go to an address with the same ending.
  const saved = page.waitForResponse(
    (answer) => answer.url().endsWith('/favorites') && answer.request().method() === 'PUT',
  );
  await cards(page, 'schedule', '深夜麵包房').getByRole('checkbox').click();
  await saved;

  await switchTo('en');
  await openSchedule(page);
  await filterBy(page, page.getByRole('switch'));
  // A list of patterns also fixes the number of cards: exactly one may be left, now under its
  // English title.
  await expect(cards(page, 'schedule')).toHaveText([/The Night Bakery/]);

  await openFavourites(page);
  await page.getByRole('tab', { name: 'Events' }).click();
  await cards(page, 'schedule', 'The Night Bakery').getByRole('button').click();
  const details = page.getByRole('dialog', { name: 'The Night Bakery' });
  await details.getByRole('checkbox').click();
  await expect(details.getByRole('checkbox')).not.toBeChecked();
  await details.getByRole('button', { name: 'Back' }).click();
  await expect(page.getByText('No events favourited yet')).toBeVisible();

  await page.getByRole('tab', { name: 'Food' }).click();
  await button(page, 'View food booths').click();
  await expect(heading(page, 'The Food Quay')).toBeVisible();
});

test('favourite booths and merchandise come with the account', async ({ page }) => {
  const favorites = ['gid://shopify/Collection/7002', 'brand:booth-snowmelt', 'preview-1-0'];
  // Set before the sign-in, so that the app finds this list when it first asks. The route ignores
  // the method: a request that saves to this address gets the same three ids back.
  await page.route('**/me/favorites', (route) => route.fulfill({ json: { favorites } }));
  await openSignedIn(page);
  await openFavourites(page);
  await page.getByRole('tab', { name: 'Merch' }).click();
  await expect(cards(page, 'merch')).toHaveText([/The Night Tide T-shirt/, /Shore Leave/]);
  await cards(page, 'merch', 'T-shirtPreview').getByRole('checkbox').click();
  await expect(cards(page, 'merch')).toHaveText([/Shore Leave/]);

  await page.getByRole('tab', { name: 'Food' }).click();
  await cards(page, 'booth', 'Snowmelt Ices').getByRole('button').click();
  await expect(heading(page, 'Food Menu')).toBeVisible();
});

test('each kind of pillar, the partners and the news', async ({ page }) => {
  await openSignedIn(page);

  await openFromMenu(page, 'Music on the Tide');
  const secondDay = shown(page.getByRole('tab')).nth(1);
  const day = await secondDay.innerText();
  await secondDay.click();
  await expect(heading(page, day)).toBeInViewport();
  await shown(page.getByTestId('session-card')).first().click();
  await shown(page.getByRole('button', { name: 'The Grandmothers’ Choir' })).click();
  await expect(heading(page, 'Biography')).toBeVisible();
  // The first step back leads from the biography to the session, the next two from there through
  // the pillar to where the menu can be opened.
  await goBack(page);
  await expect(heading(page, 'Lighting of the Lamps')).toBeVisible();
  await goBack(page);
  await goBack(page);

  await openFromMenu(page, 'Makers’ Row');
  await expect(tiles(page)).toHaveCount(10);
  await shown(page.getByRole('combobox', { name: 'All Categories' })).click();
  await page.getByRole('option', { name: 'Art', exact: true }).click();
  // When the list closes, the focus returns to its field.
  await expect(page.getByRole('option')).toHaveCount(0);
  await expect(tiles(page)).not.toHaveCount(10);
  await tiles(page).filter({ hasText: 'Inkfish Press' }).click();
  await expect(heading(page, 'Social Media')).toBeVisible();
  await goBack(page);
  await pull(page);
  await expect(tiles(page)).toHaveCount(10);
  await goBack(page);

  await openFromMenu(page, 'Friends of the Pier');
  await expect(tiles(page).first()).toBeDisabled();
  await goBack(page);

  await openFromMenu(page, 'The Logbook');
  await shown(page.getByTestId('article-row')).first().click();
  await expect(heading(page, 'Related Brands')).toBeVisible();
  await goBack(page);
  await goBack(page);

  await openFromMenu(page, 'Our Partners');
  // The three texts must turn up in this order, each in a heading of its own, and other headings
  // may stand between them. 'Category Partners' therefore can't serve for 'Partners' as well.
  await expect(page.getByTestId('partners-screen').getByRole('heading')).toContainText([
    'Category Partners',
    'Partners',
    'Project Grant',
  ]);
  // Nothing on this screen can be pressed, but a keyboard must still be able to scroll it.
  const scan = await new AxeBuilder({ page }).withRules('scrollable-region-focusable').analyze();
  expect(scan.violations).toEqual([]);
  await goBack(page);

  await openFromMenu(page, 'Media & News');
  await expect(tiles(page).first()).toContainText('A pier that forgot to go to bed');
});

test('booths by cuisine and letter, and one booth’s menu and photos', async ({ page }) => {
  await openSignedIn(page);
  await openFromMenu(page, 'The Food Quay');
  await button(page, 'Drinks').click();
  await expect(shown(page.getByRole('button', { pressed: true }))).toHaveText('Drinks');
  await expect(cards(page, 'booth')).toHaveText([/Lemon/, /Plum Rain/, /Salt/, /Ten Pulls/]);
  // The letter narrows the cuisine further. Of Lemon, Plum Rain, Salt and Ten Pulls only the first
  // starts with L, though all four contain the letter.
  await filterBy(page, button(page, 'L'));
  await expect(cards(page, 'booth')).toHaveText([/Lemon Ferry/]);

  await cards(page, 'booth').getByRole('button').click();
  await expect(page.getByTestId('tab-home')).toBeHidden();
  await button(page, 'Food Menu').click();
  const menu = page.getByRole('dialog', { name: 'Food Menu' }).getByRole('img');
  await menu.dblclick({ delay: 30 });
  await expect.poll(async () => (await menu.boundingBox())?.width).toBeGreaterThan(600);
  await button(page, 'Close').click();

  await heading(page, 'Photos').locator('..').getByRole('button').first().click();
  await button(page, 'Close photo').click();
  await shown(page.getByRole('checkbox')).click();
  await goBack(page);
  // This finds a single checkbox only if cuisine and letter still apply after the way back. With
  // several cards the locator would be ambiguous and fail.
  await expect(cards(page, 'booth').getByRole('checkbox')).toBeChecked();
  await expect(page.getByTestId('tab-home')).toBeVisible();
});

test('a guest follows the link of one booth, then of another', async ({ page, sandbox }) => {
  for (const booth of ['Laksa Lagoon', 'Snowmelt Ices']) {
    await page.goto((await signOf(sandbox, booth)).link);
    await expect(heading(page, booth)).toBeVisible();
    await goBack(page);
    await expect(heading(page, 'The Food Quay')).toBeVisible();
  }
  await page.goto('/food-booths?event=17');
  await expect(page.getByText("Food booths aren't available for this event yet.")).toBeVisible();
  await goBack(page);
  await page.getByTestId('tab-schedule').click();
  await expect(heading(page, 'Join Us Now!')).toBeVisible();
});

test('every scan of a sign opens its booth, also a second time', async ({ page, sandbox }) => {
  await installCamera(page);
  await openSignedIn(page);
  // The same sign comes twice in a row, because a scanner that skips the code it has just read
  // would still pass with two different signs.
  for (const booth of ['Laksa Lagoon', 'Laksa Lagoon', 'Snowmelt Ices']) {
    await page.getByTestId('tab-actions').click();
    await button(page, 'Scan').click();
    await showToCamera(page, (await signOf(sandbox, booth)).qr);
    await expect(heading(page, booth)).toBeVisible();
    await showToCamera(page);
    await goBack(page);
    await expect(heading(page, 'The Food Quay')).toBeVisible();
  }
});

test('answers unfold in the FAQ, and the legal documents can be read', async ({ page }) => {
  await openSignedIn(page);
  await openFromMenu(page, 'FAQ');
  await button(page, 'Is the pier step-free?').click();
  // The refresh comes between the tap and the check, because an answer that is unfolded must stay
  // so.
  await pull(page);
  await expect(page.getByText('Wheelchairs can be borrowed')).toBeVisible();
  await goBack(page);

  for (const title of [
    'Terms of Use',
    'Privacy Policy',
    'TAVO Tokens Terms and Conditions',
    'Coralmere E-Tickets',
  ]) {
    await page.getByTestId('home-footer').getByRole('link', { name: title }).click();
    const document = page.getByTestId('legal-screen');
    await expect(document.getByRole('heading').first()).toHaveText(title);
    // The body may arrive after the title, so its length is polled. The longest title has 32
    // characters, and a heading alone can't reach 120.
    await expect.poll(async () => (await document.innerText()).length).toBeGreaterThan(120);
    await goBack(page);
  }
});

test('after one visit, schedule and booths show offline too, also after a pull to refresh', async ({
  page,
  sandbox,
}) => {
  // This test starts the app four times.
  test.slow();
  // Runs then() on both screens while they already show cards, and looks at the first card
  // afterwards. The callback does nothing on a plain visit, and pulls to refresh when the lists
  // must survive a refresh without a network.
  const lookAtBoth = async (then: () => Promise<void>) => {
    await openFromMenu(page, 'The Food Quay');
    await expect(cards(page, 'booth').first()).toBeVisible();
    await then();
    await expect(cards(page, 'booth').first()).toContainText('Aunt Plum’s Dumpling Boat');
    await openSchedule(page);
    await then();
    await expect(cards(page, 'schedule').first()).toContainText('Lighting of the Lamps');
  };
  await openSignedIn(page);
  await lookAtBoth(() => Promise.resolve());

  await goOffline(page);
  await page.reload();
  await lookAtBoth(() => pull(page));
  // Another start after the offline refresh shows that the refresh didn't spoil the stored lists.
  await page.reload();
  await lookAtBoth(() => Promise.resolve());

  // Only the lists were visited before, not this booth, so its page must open offline without an
  // earlier visit of its own.
  await page.goto((await signOf(sandbox, 'Lemon Ferry')).link);
  await expect(heading(page, 'Lemon Ferry')).toBeVisible();
});
