/*
 * Plays whole visits to the merch preview: scanning the shop's code, filling and submitting a
 * wishlist, coming back to earlier ones, and opening favourites. Each step starts on the screen
 * the previous one left, so every `goBack` has to match a screen that was opened. The sandbox
 * plays the till: it is given the text of the code on show and answers with the wishlist it finds.
 */
import type { Page } from '@playwright/test';

import type { Wishlist } from '../sandbox/families/shop.ts';
import type { Entry } from '../sandbox/pages.ts';
import { installCamera, showToCamera } from './camera.ts';
import { openFromProfile } from './profile.ts';
import { all, button, goBack, text } from './screen.ts';
import { addToWishlist, openCard, openShop } from './shop.ts';
import { openSignedIn, signIn, signOut } from './signIn.ts';
import { expect, test } from './test.ts';
import { showCode } from './wallet.ts';

/**
 * Waits until the alert has gone, so that it can't cover the next click or be taken for the next
 * alert.
 */
async function expectAlert(page: Page, words: string) {
  await expect(text(page, words)).toBeVisible();
  await button(page, 'OK').click();
  await expect(button(page, 'OK')).toHaveCount(0);
}

test('a visitor scans the shop’s code, fills a wishlist, and shows its code at the till', async ({
  page,
  sandbox,
}) => {
  await installCamera(page);
  await openSignedIn(page);
  await openShop(page);
  // A list of patterns fixes both the number of cards and their order.
  await expect(all(page, 'merch-card')).toHaveText([
    /T-shirt/,
    /The Galley/,
    /Shore Leave/,
    /Lantern/,
    /Paper & Light/,
    /Lost-and-Found/,
  ]);
  await openCard(page, 'The Galley');
  // Any text that isn't a shop's code is refused, and the scanner keeps running: the right code is
  // shown next without reopening it.
  await showToCamera(page, 'the back door');
  await expect(text(page, 'Invalid QR code')).toBeVisible();
  const [door] = await sandbox.call<Entry[]>('GET', '/sandbox/shop-doors');
  await showToCamera(page, door?.qr);

  await addToWishlist(page, 'Apron', 'Ink');
  // The limit of 2 counts units of a product across its sizes. One Ink and one Ember use it up, so
  // the third apron is refused.
  await addToWishlist(page, 'Apron', 'Ember');
  // Done step by step because `addToWishlist` expects its button to vanish, and after a refusal
  // the product stays open until 'Close'.
  await all(page, 'product-card', 'Apron').click();
  await button(page, 'Next photo').click();
  await button(page, 'Add to Wishlist').click();
  await expectAlert(page, 'a maximum of 2 units per item');
  await button(page, 'Close').click();
  await expect(button(page, 'Close')).toHaveCount(0);
  await addToWishlist(page, 'Third Bowl');

  await button(page, 'View Wishlist Summary (3)').click();
  // The list holds 3 units: two aprons and a bowl. The first click makes 4, and the second would
  // make 5 and is refused.
  const oneMoreBowl = all(page, 'wishlist-line', 'Bowl').getByTestId('quantity-plus');
  await oneMoreBowl.click();
  await oneMoreBowl.click();
  await expectAlert(page, 'a maximum of 4 items');
  await expect(all(page, 'wishlist-total')).toContainText('$800');

  // Fails once only, so the first 'Submit' ends in an alert and the second sends the same list,
  // still intact.
  await sandbox.misbehave({ kind: 'page', path: '/api/shop/wishlist', times: 1 });
  await button(page, 'Submit').click();
  await expectAlert(page, 'Connection issue');
  await button(page, 'Submit').click();
  await expect(text(page, '4 product(s) selected')).toBeVisible();

  const atTill = await sandbox.call<Wishlist>('POST', '/till/scan', { text: await showCode(page) });
  // Extra properties are ignored, but the items must be just these three, in this order. Their
  // quantities, 1 + 1 + 2, are the 4 products announced above.
  expect(atTill).toMatchObject({
    metadata: { collection_handle: 'galley', collection_title: 'The Galley' },
    items: [
      { product_title: 'Deckhand’s Apron', variant_title: 'Ink', quantity: 1 },
      { product_title: 'Deckhand’s Apron', variant_title: 'Ember', quantity: 1 },
      { product_title: 'Third Bowl', variant_title: '', quantity: 2 },
    ],
  });

  await button(page, 'Close').click();
  await goBack(page);
  await expect(all(page, 'shop-screen')).toBeVisible();
  await goBack(page);
  await expect(all(page, 'home-screen')).toBeVisible();
  // The shop must be gone from the page, not merely hidden behind the home screen.
  await expect(page.getByTestId('shop-screen')).toHaveCount(0);
});

test('earlier wishlists are found again, and replaced only after a warning', async ({
  page,
  sandbox,
}) => {
  await openSignedIn(page);
  await openShop(page);
  await openCard(page, 'Paper & Light');
  await expect(text(page, 'You already created a Wishlist')).toBeVisible();
  // Closing the warning replaces nothing: all three wishlists are still listed below.
  await button(page, 'Close').click();
  await goBack(page);

  await openFromProfile(page, 'My Wishlist');
  // Texts of neighbouring elements are joined without a space, hence 'Light2'. `\w{4}` accepts
  // whatever code the wishlist was given.
  await expect(all(page, 'wishlist-card')).toHaveText([
    /^Paper & Light2 product\(s\) selected#\w{4}1$/,
    /^Shore Leave.*Used at the till · can be scanned again1$/,
    /^The Galley.*Used at the till1$/,
  ]);
  await all(page, 'wishlist-card', 'Shore Leave').click();
  await expect(all(page, 'wishlist-line')).toHaveText([/Size MQty 1HKD\$220/, /Qty 2HKD\$240/]);
  // This wishlist has been used before, and its card says it can be scanned again, so the till
  // must still accept it.
  const atTill = await sandbox.call<Wishlist>('POST', '/till/scan', { text: await showCode(page) });
  expect(atTill.metadata?.collection_handle).toBe('shore-leave');
  await button(page, 'Close').click();
  await goBack(page);
  await goBack(page);

  await openShop(page);
  await openCard(page, 'Paper & Light');
  // Agreeing is enough to drop the old wishlist. Nothing new is submitted, yet the list at the end
  // is one card shorter.
  await button(page, 'Yes, Continue').click();
  await expect(all(page, 'product-card')).toHaveCount(2);
  await goBack(page);
  await goBack(page);
  await openFromProfile(page, 'My Wishlist');
  await expect(all(page, 'wishlist-card')).toHaveText([/Shore Leave/, /The Galley/]);
});

test('favourites open their picture or their products, and the next visitor has no list', async ({
  page,
}) => {
  await openSignedIn(page);
  await openShop(page);
  // One of each kind: the T-shirt opens as a saved picture, The Galley as a list of products.
  for (const title of ['The Night Tide T-shirt', 'The Galley']) {
    await all(page, 'merch-card', title).getByRole('checkbox').click();
  }
  await goBack(page);
  await openFromProfile(page, 'My Favourites');
  await page.getByRole('tab', { name: 'Merch' }).click();
  await openCard(page, 'The Night Tide T-shirt');
  await expect(text(page, 'Saved from your favourites')).toBeVisible();
  await goBack(page);
  await openCard(page, 'The Galley');
  await addToWishlist(page, 'Third Bowl');
  // Shows that there is a list to lose before the visitors change places.
  await expect(button(page, 'View Wishlist Summary (1)')).toBeVisible();
  await goBack(page);
  await expect(all(page, 'favourites-screen')).toBeVisible();
  await goBack(page);

  // Without a reload, which would clear the list by itself.
  await signOut(page);
  await signIn(page, 'tom@festival.example');
  await openShop(page);
  await openCard(page, 'Shore Leave');
  // Must come before the check for no summary, which would pass at once on a screen still loading.
  await expect(all(page, 'product-card')).toHaveCount(4);
  await expect(text(page, 'View Wishlist Summary')).toHaveCount(0);
});

test('a guest is asked to join, and can go back', async ({ page }) => {
  await page.goto('/');
  await page.getByTestId('auth-guest-button').click();
  await openShop(page);
  await expect(page.getByText('Join Us Now!')).toBeVisible();
  await goBack(page);
  await expect(page.getByText('Join Us Now!')).toHaveCount(0);
  await expect(page.getByTestId('home-screen')).toBeVisible();
});
