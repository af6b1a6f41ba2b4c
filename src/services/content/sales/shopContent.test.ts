/*
 * Tests the shop's CMS content: collections, merch cards and wishlist rules. The first two tests
 * go through the service and a fake CMS; the last calls the clean-up functions alone.
 */
import { fakeCms, startAfresh, to, translated } from '../../../testing/fakeCms';
import { SanityCMSService } from '../sanityService';
import { cleanWishlistRules, MAX_WISHLIST_RULE_BLOCKS, pickWishlistRules } from './wishlistRules';

startAfresh();

const block = (text: string) => ({ _type: 'block', children: [{ text }] });

test('a translation replaces an entry whole, but for what the shop runs on', async () => {
  // The translated entry contradicts the English one on order, switch and QR text, so the result
  // shows which side each field came from.
  fakeCms([
    ...translated(
      {
        _id: 'galley',
        _type: 'collectionMetadata',
        collectionHandle: 'galley',
        subtitle: 'For cooks',
        displayOrder: 2,
        isEnabled: true,
        qrCodeSecret: 'dock',
      },
      {
        'zh-Hant': {
          collectionHandle: 'galley',
          displayOrder: 9,
          isEnabled: false,
          qrCodeSecret: 'x',
        },
      },
    ),
    { _id: 'tee', _type: 'merchPreview', language: 'en', title: 'Tee', isEnabled: true },
    { _id: 'cap', _type: 'merchPreview', language: 'en', title: 'Cap', isEnabled: false },
  ]);
  const service = new SanityCMSService();
  // The subtitle is null and not 'For cooks', since a text missing from a translation isn't filled
  // in from English.
  expect(await service.getCollectionMetadata('zh-Hant')).toMatchObject([
    { subtitle: null, displayOrder: 2, isEnabled: true, qrCodeSecret: 'dock', language: 'zh-Hant' },
  ]);
  // Tee has no translation and appears in English; Cap is disabled and is left out.
  expect(await service.getMerchPreviewCards('zh-Hant')).toMatchObject([{ title: 'Tee' }]);
});

test('the active event’s rules; none without an event, or without a network', async () => {
  const cms = fakeCms([
    { _id: 'config', _type: 'appConfig', activeEvent: to('festival') },
    ...translated(
      { _id: 'festival', _type: 'event', wishlistRules: [block('Five each')] },
      {
        'zh-Hant': { wishlistRules: [block('每款五件')] },
        'zh-Hans': { wishlistRules: [block(' ')] },
      },
    ),
  ]);
  const rules = (language: 'zh-Hant' | 'zh-Hans') =>
    new SanityCMSService().getWishlistRules(language);
  expect(await rules('zh-Hant')).toMatchObject([block('每款五件')]);
  // A translation made of blanks counts as none.
  expect(await rules('zh-Hans')).toMatchObject([block('Five each')]);
  // Without documents there is no active event, and so no rules to ask for.
  cms.documents = [];
  expect(await rules('zh-Hant')).toBeNull();
  cms.offline = true;
  expect(await rules('zh-Hant')).toBeNull();
});

test('rules are the blocks that say something, up to a limit', () => {
  const picture = { _type: 'image', asset: {} };
  // A no-break space and a zero-width space count as blank; a picture, a null and a block without
  // children are dropped too.
  expect(
    cleanWishlistRules([block('A'), picture, block('\u00A0\u200B'), null, { _type: 'block' }]),
  ).toEqual([block('A')]);
  const many = Array.from({ length: 75 }, (_, index) => block(`Rule ${index}`));
  expect(cleanWishlistRules(many)).toEqual(many.slice(0, MAX_WISHLIST_RULE_BLOCKS));
  // An English value that isn't a list and a blank translation leave nothing, which is null and
  // not an empty list.
  expect(pickWishlistRules('text', [block(' ')])).toBeNull();
});
