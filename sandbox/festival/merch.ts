/*
 * Describes a shop twice: once as stock, with prices, options and limits, and once as CMS
 * documents that present it. COLLECTIONS holds the stock, and merch() returns a flat list of
 * documents for the collections and for product previews. The two sides meet through the
 * collection handle, which merch() reads from COLLECTIONS for the galley, shore and paper entries.
 * Two helpers fill in the fields that most documents share, and entries that need a different set
 * of fields call translated() or draft() directly. Nothing is kept between calls.
 */
import {
  draft,
  picture,
  to,
  translated,
  type CmsDocument,
  type PictureId,
  type Told,
} from './cms.ts';
import { EDITIONS } from './editions.ts';

/**
 * Texts here are plain strings, unlike the Told values of the CMS documents below, because a
 * product is written in one language only. Leaving out an optional field means that nothing
 * special applies.
 */
export interface Product {
  /**
   * Unique across all the collections, not just within one, though the type can't enforce it.
   */
  key: string;
  /** In Hong Kong dollars. */
  price: number;
  name: string;
  about: string;
  /**
   * Written out for each product because it can't be derived from the key: first_salt_cup uses
   * goods_cup.
   */
  picture: PictureId;
  /** More pictures, which show products that go with it. */
  alsoShown?: PictureId[];
  /**
   * Free text that may span different goods: the apron and the towel are both Linen. The pins,
   * lantern, poster and cup go without one.
   */
  type?: string;
  /**
   * Names in soldOut have to match these labels exactly, and the compiler doesn't check that. The
   * tee offers S, M, L and XL with soldOut ['S'], which leaves M, L and XL. The towel has no
   * options, so it can only use true.
   */
  options?: string[];
  /** The options that are sold out, or true for all. */
  soldOut?: string[] | true;
  /**
   * A limit for this product alone, separate from the collection's own: the apron has 2 while the
   * galley around it has 4.
   */
  maxPerOrder?: number;
  bundleOnly?: boolean;
}

export interface Collection {
  /**
   * Not the same as the key in COLLECTIONS: shore has the handle shore-leave, and paper has
   * paper-lanterns. Look a collection up by the right one of the two.
   */
  handle: string;
  /**
   * The CMS document carries its own copy of this title, with translations, so a new name has to
   * be changed in merch() as well.
   */
  title: string;
  /** How many items a wishlist can have. */
  maxPerOrder?: number;
  products: Product[];
}

/** The products of the Dock Shop. The shop's back end has no translations. */
export const COLLECTIONS = {
  galley: {
    handle: 'galley',
    title: 'The Galley',
    maxPerOrder: 4,
    products: [
      {
        key: 'apron',
        price: 240,
        name: 'Deckhand’s Apron',
        about: 'Waxed cotton, two pockets, one loop for a ladle.',
        picture: 'goods_apron',
        type: 'Linen',
        maxPerOrder: 2,
        alsoShown: ['goods_ladle', 'goods_towel'],
        options: ['Ink', 'Ember'],
      },
      {
        key: 'bowl',
        price: 160,
        name: 'Third Bowl',
        about: 'Stoneware. The first two are for the cooks.',
        picture: 'goods_bowl',
        type: 'Tableware',
      },
      {
        key: 'chopsticks',
        price: 90,
        name: 'Driftwood Chopsticks',
        about: 'A pair, in a sailcloth sleeve.',
        picture: 'goods_chopsticks',
        type: 'Tableware',
        bundleOnly: true,
      },
      {
        key: 'towel',
        price: 70,
        name: 'Tide Table Tea Towel',
        about: 'Accurate for one year, absorbent for many.',
        picture: 'goods_towel',
        type: 'Linen',
        soldOut: true,
      },
    ],
  },
  shore: {
    handle: 'shore-leave',
    title: 'Shore Leave',
    products: [
      {
        key: 'tee',
        price: 220,
        name: 'Night Tide T-shirt',
        about: 'Heavy cotton. The moon glows a little.',
        picture: 'goods_tee',
        type: 'Clothes',
        soldOut: ['S'],
        alsoShown: ['goods_cap'],
        options: ['S', 'M', 'L', 'XL'],
      },
      {
        key: 'cap',
        price: 180,
        name: 'Ferryman’s Cap',
        about: 'For hair that has been at sea.',
        picture: 'goods_cap',
        type: 'Clothes',
        maxPerOrder: 1,
      },
      {
        key: 'tote',
        price: 120,
        name: 'Market Tote',
        about: 'Holds one cabbage and one sleeping child.',
        picture: 'goods_tote',
        type: 'Bags',
      },
      {
        key: 'pins',
        price: 60,
        name: 'Enamel Pins, Set of Three',
        about: 'A lantern, a wave and a dumpling.',
        picture: 'goods_pins',
      },
    ],
  },
  paper: {
    handle: 'paper-lanterns',
    title: 'Paper & Light',
    products: [
      {
        key: 'lantern',
        price: 140,
        name: 'Folding Lantern',
        about: 'Flat in your bag, round at night.',
        picture: 'goods_lantern',
        options: ['Red', 'Amber', 'Mint'],
      },
      {
        key: 'poster',
        price: 110,
        name: 'Night Tide Poster',
        about: 'Printed by Inkfish Press in three colours.',
        picture: 'goods_poster',
      },
    ],
  },
  /** This collection has no document in the CMS, so the app hides it. */
  remainders: {
    handle: 'remainders',
    title: 'Last Year’s Things',
    products: [
      {
        key: 'first_salt_cup',
        price: 30,
        name: 'First Salt Cup',
        about: 'One of the last eleven.',
        picture: 'goods_cup',
      },
    ],
  },
} satisfies Record<string, Collection>;

/**
 * Builds the documents of one collection, enabled and tied to the active edition by default. The
 * rest fields are spread last, so they replace a default of the same name: first-salt passes the
 * older edition as parentEvent, and captain passes isEnabled false. They can also add a field, as
 * galley does. Their names aren't checked, so a misspelled one would be added beside the default
 * instead of replacing it. Gift cards bypass this helper because they have no parent event,
 * subtitle or picture.
 */
const collection = (
  id: string,
  handle: string,
  displayOrder: number,
  title: Told,
  subtitle: Told,
  description: Told,
  image: PictureId,
  rest: Record<string, unknown> = {},
) =>
  translated('collectionMetadata', `collection-${id}`, {
    collectionHandle: handle,
    title,
    subtitle,
    description,
    thumbnailImage: picture(image),
    displayOrder,
    isEnabled: true,
    parentEvent: to(EDITIONS.active),
    ...rest,
  });

/**
 * Works like collection(), with rest spread last, but uses one picture for both the thumbnail and
 * the larger preview. An entry that must lack one of the two, such as preview-mystery, has to call
 * translated() itself. Previews and collections share one run of display orders: for the active
 * edition, the enabled previews take 1 and 4 and the enabled collections 2, 3 and 5, so check both
 * kinds before choosing a number.
 */
const preview = (
  id: string,
  displayOrder: number,
  title: Told,
  subtitle: Told,
  image: PictureId,
  rest: Record<string, unknown> = {},
) =>
  translated('merchPreview', `preview-${id}`, {
    title,
    subtitle,
    thumbnailImage: picture(image),
    previewImage: picture(image),
    displayOrder,
    isEnabled: true,
    parentEvent: to(EDITIONS.active),
    ...rest,
  });

/** The collections of the shop in the CMS, and the previews of new products. */
export const merch = (): CmsDocument[] => [
  ...preview(
    'tee',
    1,
    { en: 'The Night Tide T-shirt', hans: '夜潮 T 恤', hant: '夜潮 T 恤' },
    { en: 'The moon glows in the dark', hans: '月亮会在暗处发光', hant: '月亮會在暗處發光' },
    'goods_tee',
  ),
  ...preview(
    'lantern',
    4,
    { en: 'The Folding Lantern', hans: '折叠灯笼', hant: '摺疊燈籠' },
    { en: 'Flat by day, round by night', hans: '白天扁，晚上圆', hant: '日間扁，夜晚圓' },
    'goods_lantern',
  ),
  // This preview belongs to every edition, and has only a thumbnail.
  ...translated('merchPreview', 'preview-mystery', {
    title: { en: 'The Lost-and-Found Box', hans: '失物盲盒', hant: '失物盲盒' },
    subtitle: { en: 'Nobody came for it', hans: '一直没有人来领', hant: '一直沒有人來領' },
    thumbnailImage: picture('goods_box'),
    displayOrder: 9,
    isEnabled: true,
  }),
  ...preview('mug', 2, { en: 'First Salt Cup' }, { en: 'Sold out' }, 'goods_cup', {
    parentEvent: to(EDITIONS.older),
  }),
  ...preview('socks', 5, { en: 'Deck Socks' }, { en: 'Still knitting' }, 'goods_box', {
    isEnabled: false,
  }),
  draft('merchPreview', 'preview-umbrella', {
    title: 'Umbrella, with holes for chopsticks',
    displayOrder: 6,
    isEnabled: false,
    parentEvent: to(EDITIONS.active),
  }),

  ...collection(
    'galley',
    COLLECTIONS.galley.handle,
    2,
    { en: 'The Galley', hans: '船上厨房', hant: '船上廚房' },
    { en: 'For people who cook', hans: '给下厨的人', hant: '給入廚的人' },
    { en: 'Aprons, bowls and towels', hans: '围裙、碗和茶巾', hant: '圍裙、碗和茶巾' },
    'goods_apron',
    // The content of the QR code at the shop's door.
    { qrCodeSecret: 'saltgrove:dock-shop:galley' },
  ),
  ...collection(
    'shore',
    COLLECTIONS.shore.handle,
    3,
    { en: 'Shore Leave', hans: '上岸假期', hant: '上岸放假' },
    { en: 'To wear and to carry', hans: '穿的和背的', hant: '穿的和孭的' },
    { en: 'T-shirts, caps, totes', hans: 'T 恤、帽子、布袋', hant: 'T 恤、帽、布袋' },
    'goods_tote',
  ),
  ...collection(
    'paper',
    COLLECTIONS.paper.handle,
    5,
    { en: 'Paper & Light', hant: '紙與光' },
    { en: 'For walls and windows', hant: '給牆壁和窗口' },
    { en: 'Lanterns and prints', hant: '燈籠和版畫' },
    'goods_lantern',
  ),
  ...translated('collectionMetadata', 'collection-gift-cards', {
    collectionHandle: 'gift-cards',
    title: { en: 'Gift Cards', hans: '礼品卡', hant: '禮品卡' },
    displayOrder: 8,
    isEnabled: true,
  }),
  ...collection(
    'first-salt',
    'first-salt',
    1,
    { en: 'First Salt' },
    { en: 'Last year’s' },
    { en: 'Cups and good intentions' },
    'goods_cup',
    { parentEvent: to(EDITIONS.older) },
  ),
  ...collection(
    'captain',
    'captains-chest',
    6,
    { en: 'The Captain’s Chest' },
    { en: 'Locked' },
    { en: 'He has the key somewhere' },
    'goods_box',
    { isEnabled: false },
  ),
  draft('collectionMetadata', 'collection-winter', {
    collectionHandle: 'winter',
    title: 'Wool',
    displayOrder: 7,
    isEnabled: false,
    parentEvent: to(EDITIONS.active),
  }),
];
