/*
 * Sells nothing itself: it lists the catalogue, stores wishlists, and lets a till take them by
 * their code. A posted wishlist is rebuilt line by line from the catalogue, checked against the
 * purchase limits and put at the front of the `wishlists` array, which the app's routes and the
 * till share. The till finds it there by its token and marks it as completed, which the app sees
 * when it next asks. The array is kept in memory and starts with samples dated back from the
 * present time.
 */
import { randomBytes, randomUUID } from 'node:crypto';

import type { Context } from 'hono';

import { CATALOGUE, VARIANTS } from '../catalogue.ts';
import { readBody, readText, refuseFlat, success } from '../http.ts';
import { addPage } from '../pages.ts';
import { signedIn } from '../sessions.ts';
import type { Family, SandboxEnv } from '../state.ts';
import { readyMadeVisitor } from '../visitors.ts';

const HOUR = 3_600_000;
/**
 * Counted from the creation, like `VALID_FOR`, but longer: a wishlist five hours old is refused at
 * the till and still listed in the app.
 */
const LISTED_FOR = 24 * HOUR;
const VALID_FOR = 4 * HOUR;
const MAX_PER_PRODUCT = 5;

/**
 * Derived from what `readLine` returns, so a field added there is part of the type at once.
 */
type Line = ReturnType<typeof readLine>;

export interface Wishlist {
  wishlist_id: string;
  visitor_id: string;
  qr_code_token: string;
  status: 'ACTIVE' | 'COMPLETED' | 'CANCELLED';
  created_at: string;
  expires_at: string;
  used_at: string | null;
  items: Line[];
  metadata?: { collection_handle?: string; collection_title?: string };
}

const refusal = (error: string) => refuseFlat(400, { error });

/** Names and prices come from the catalogue, whatever the phone has sent. */
function readLine(sent: { variantId?: unknown; quantity?: unknown } | null) {
  // `sent` comes from JSON and may be null. The optional chaining makes such an entry an invalid
  // line instead of a crash.
  const found = VARIANTS.find(({ variant }) => variant.id === sent?.variantId);
  const quantity = Number(sent?.quantity);
  // `Number` also accepts "2". A missing quantity becomes NaN and is refused, as are 0 and 1.5.
  if (!found || !Number.isInteger(quantity) || quantity < 1) throw refusal('A line is not valid');
  const { product, variant } = found;
  if (!variant.availableForSale) throw refusal(`${product.title} is sold out`);
  // Shopify gives the single variant of a product without options the name `Default Title`, which
  // is blanked so that it isn't shown to visitors.
  return {
    variantId: variant.id,
    productId: product.id,
    quantity,
    product_title: product.title,
    variant_title: variant.title === 'Default Title' ? '' : variant.title,
    price: variant.price,
    image_url: product.images.edges[0]?.node.url,
  };
}

const findCollection = (handle: unknown) => CATALOGUE.find((one) => one.handle === handle);

/**
 * The product limit counts all lines and variants of a product together: three in one size and
 * three in another make 6, over the default of 5. The collection's limit counts the whole
 * wishlist, and an unknown collection or one without a limit sets none.
 */
function checkLimits(lines: Line[], collectionHandle: unknown) {
  const units = (some: Line[]) => some.reduce((sum, { quantity }) => sum + quantity, 0);
  const isOverItsLimit = VARIANTS.some(
    ({ product: { id, maxPerOrder } }) =>
      units(lines.filter(({ productId }) => productId === id)) > (maxPerOrder ?? MAX_PER_PRODUCT),
  );
  if (
    isOverItsLimit ||
    units(lines) > (findCollection(collectionHandle)?.maxPerOrder ?? Infinity)
  ) {
    throw refusal('The wishlist is over a purchase limit');
  }
}

/** Wishlists of the ready-made visitor: one open, one that the till still accepts, one expired. */
const SAMPLES = [
  {
    handle: 'paper-lanterns',
    hoursAgo: 1,
    isUsed: false,
    units: { 'lantern-1': 3, 'poster-1': 1 },
  },
  { handle: 'shore-leave', hoursAgo: 2, isUsed: true, units: { 'tee-2': 1, 'tote-1': 2 } },
  { handle: 'galley', hoursAgo: 20, isUsed: true, units: { 'bowl-1': 2 } },
];

/** Answers with absolute picture URLs, on the sandbox's own origin. */
const withPictures = (c: Context, data: object) =>
  success(
    c,
    JSON.parse(
      JSON.stringify(data).replaceAll('"/images/', `"${new URL(c.req.url).origin}/images/`),
    ),
  );

/** The Dock Shop: its catalogue, wishlists, door codes and till. */
export const shop: Family = (app, state) => {
  // The default time is worked out at each call. The samples pass an earlier one, from which the
  // expiry follows: made 20 hours ago means expired 16 hours ago.
  const newWishlist = (
    fields: Pick<Wishlist, 'visitor_id' | 'items' | 'metadata'>,
    time = state.now().getTime(),
  ): Wishlist => ({
    ...fields,
    wishlist_id: randomUUID(),
    qr_code_token: randomBytes(16).toString('hex'),
    status: 'ACTIVE',
    created_at: new Date(time).toISOString(),
    expires_at: new Date(time + VALID_FOR).toISOString(),
    used_at: null,
  });

  /** Newest first. */
  const wishlists = SAMPLES.map(({ handle, hoursAgo, isUsed, units }): Wishlist => {
    // `readLine` throws for an unknown or sold-out variant, so a catalogue change that affects a
    // sample stops the sandbox while it is being set up.
    const items = Object.entries(units).map(([key, quantity]) =>
      readLine({ variantId: `gid://shopify/ProductVariant/${key}`, quantity }),
    );
    const metadata = { collection_handle: handle, collection_title: findCollection(handle)?.title };
    const made = newWishlist(
      { visitor_id: readyMadeVisitor.id, items, metadata },
      state.now().getTime() - hoursAgo * HOUR,
    );
    return isUsed ? { ...made, status: 'COMPLETED', used_at: made.created_at } : made;
  });

  // Somebody else's wishlist and a cancelled one give the same 404 as an unknown id. The result is
  // the object in the list itself, so the delete route can cancel it by setting its status.
  const ownWishlist = (c: Context<SandboxEnv>) => {
    const found = wishlists.find(
      ({ wishlist_id, visitor_id, status }) =>
        wishlist_id === c.req.param('id') &&
        visitor_id === c.var.visitor.id &&
        status !== 'CANCELLED',
    );
    if (!found) throw refuseFlat(404, { error: 'There is no such wishlist' });
    return found;
  };

  app.use('/api/shop/*', signedIn(state));

  app.get('/api/shop/collections', (c) =>
    success(c, { collections: CATALOGUE.map(({ id, handle, title }) => ({ id, handle, title })) }),
  );

  app.get('/api/shop/products', (c) => {
    const handle = c.req.query('collection');
    // Without a handle each collection is compared with itself, so all are kept. An unknown handle
    // gives an empty list, not an error.
    const collections = CATALOGUE.filter((one) => (handle ?? one.handle) === one.handle);
    return withPictures(c, {
      products: collections.flatMap(({ products }) => products.map((node) => ({ node }))),
      collection: { maxPerOrder: findCollection(handle)?.maxPerOrder },
    });
  });

  app.get('/api/shop/wishlist', (c) => {
    const wanted = c.req.query('status')?.split(',');
    // `?status=ACTIVE,COMPLETED` lists those two. Without the parameter a wishlist of any status
    // is listed, cancelled ones included.
    const isListed = ({ visitor_id, status, created_at }: Wishlist) =>
      visitor_id === c.var.visitor.id &&
      (wanted?.includes(status) ?? true) &&
      state.now().getTime() - Date.parse(created_at) < LISTED_FOR;
    return withPictures(c, { wishlists: wishlists.filter(isListed) });
  });

  app.post('/api/shop/wishlist', async (c) => {
    const body = await readBody(c);
    if (!Array.isArray(body.items) || body.items.length === 0)
      throw refusal('The wishlist is empty');
    // One bad line throws, so a wishlist is stored whole or not at all.
    const items = body.items.map(readLine);
    const metadata = body.metadata as Wishlist['metadata'];
    checkLimits(items, metadata?.collection_handle);
    const wishlist = newWishlist({ visitor_id: c.var.visitor.id, items, metadata });
    // Put in front to keep the newest first, the order in which the app and the till's page show
    // them.
    wishlists.unshift(wishlist);
    return withPictures(c, { wishlist });
  });

  app.get('/api/shop/wishlist/:id', (c) => withPictures(c, { wishlist: ownWishlist(c) }));

  app.post('/api/shop/wishlist/:id/qr', (c) => {
    // Hands out the token made with the wishlist, so asking again shows the same code. `used_at`
    // tells the app whether the till has scanned it.
    const { qr_code_token, used_at } = ownWishlist(c);
    return success(c, { qr_token: qr_code_token, qr_code_token, used_at });
  });

  app.delete('/api/shop/wishlist/:id', (c) => {
    ownWishlist(c).status = 'CANCELLED';
    return success(c);
  });

  // A completed wishlist is still taken, so its code can be scanned again until it expires.
  const isTakenAtTill = ({ status, expires_at }: Wishlist) =>
    status !== 'CANCELLED' && Date.parse(expires_at) > state.now().getTime();

  /** Scans a wishlist's code at the till, and returns the wishlist. */
  app.post('/till/scan', async (c) => {
    const text = readText(await readBody(c), 'text');
    const wishlist = wishlists.filter(isTakenAtTill).find((one) => one.qr_code_token === text);
    if (!wishlist) throw refuseFlat(404, { error: 'The till takes no such code' });
    wishlist.status = 'COMPLETED';
    // Keeps the time of the first scan when a code is scanned again.
    wishlist.used_at ??= state.now().toISOString();
    return c.json(wishlist);
  });

  addPage(app, state, {
    path: '/sandbox/shop-doors',
    title: 'Codes at the shop’s doors',
    about: 'Open the collection under Merch Preview, then scan its code or paste the text.',
    // Only the English documents are used, as one collection can have a document in each language.
    // Those without a code are left out.
    entries: () =>
      state.documents.flatMap(({ _type, language, title, qrCodeSecret: code }) =>
        _type === 'collectionMetadata' && language === 'en' && typeof code === 'string'
          ? { text: String(title), qr: code }
          : [],
      ),
  });

  addPage(app, state, {
    path: '/sandbox/till',
    title: 'The shop’s till',
    about: 'Play the one who stands at the till, and scan a wishlist.',
    whenEmpty: 'Nobody is here. Submit a wishlist in the app.',
    isLive: true,
    // The note shows just the first four characters of the token, while the button posts the
    // whole, which the scan compares exactly.
    entries: () =>
      wishlists.filter(isTakenAtTill).map(({ qr_code_token: text, status, items }) => ({
        note: `#${text.slice(0, 4).toUpperCase()} · ${status}`,
        text: items
          .map((line) => `${line.quantity} × ${line.product_title} ${line.variant_title}`.trim())
          .join(', '),
        buttons: [{ label: 'Scan it', post: '/till/scan', body: { text } }],
      })),
  });
};
