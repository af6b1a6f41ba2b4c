/*
 * Plays the storage and the processing behind the entry selfie. The app asks for an upload
 * address, puts the JPEG there, and confirms its version once a delay has passed; it then asks for
 * a view address and loads the picture from that. The secrets in the addresses are the keys of
 * `uploads` and `views`, so the two picture routes need no visitor. `lastVersions` holds the
 * highest number given out, while the visitor's `pictureVersion` is the one in force, with 0 for
 * no selfie.
 */
import { randomBytes } from 'node:crypto';

import { Resvg } from '@resvg/resvg-js';
import type { Context } from 'hono';

import { readBody, readText, refuse, success } from '../http.ts';
import { box, INK, place } from '../pictures/ink.ts';
import { person } from '../pictures/people.ts';
import type { Family, SandboxEnv } from '../state.ts';
import type { Visitor } from '../visitors.ts';

const SELFIE = '/api/user-service/enduser/selfie';
const PROCESSING_MS = 3000;
const SIZES = ['256', '1024'];

interface Upload {
  visitor: Visitor;
  version: number;
  contentType: string;
}

/** The selfie of the visitors who had one before the sandbox started. */
const portrait = () =>
  box(400, 400, 800, 800, INK.deep) + place(400, 360, person({ top: INK.coral }), { size: 1.3 });

/** Renders the middle square of a photo, or the drawn portrait, as a PNG. */
function drawSquare(jpeg: Buffer | undefined, size: number) {
  // "slice" scales the photo until it fills the square and cuts off the rest evenly. A photo of
  // 1024 × 1536 becomes 800 × 1200 and loses 200 at the top and at the bottom.
  const inside = jpeg
    ? `<image width="800" height="800" preserveAspectRatio="xMidYMid slice" href="data:image/jpeg;base64,${jpeg.toString('base64')}"/>`
    : portrait();
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 800 800">${inside}</svg>`;
  const options = {
    fitTo: { mode: 'width', value: size },
    font: { loadSystemFonts: false },
  } as const;
  return new Uint8Array(new Resvg(svg, options).render().asPng());
}

/** The entry selfie, and the storage for its upload. `userService.ts` requires the sign-in. */
export const onboarding: Family = (app) => {
  /** The uploads, by the secret in their URL. The secret replaces a signature. */
  const uploads = new Map<string, Upload>();
  const views = new Map<string, { jpeg: Buffer | undefined; size: string }>();
  const processed = new Map<Visitor, Buffer>();
  const lastVersions = new Map<Visitor, number>();

  function ownerOf(c: Context<SandboxEnv>, contactId: unknown): Visitor {
    if (contactId === c.var.visitor._sfId) return c.var.visitor;
    throw refuse(403, 'FORBIDDEN', 'This is not your record');
  }

  function signedAddress<T>(c: Context, folder: string, entries: Map<string, T>, entry: T): string {
    const secret = randomBytes(16).toString('hex');
    entries.set(secret, entry);
    return `${new URL(c.req.url).origin}/${folder}/selfies/${secret}`;
  }

  app.post(`${SELFIE}/upload-url`, async (c) => {
    const body = await readBody(c);
    const visitor = ownerOf(c, body.contactId);
    // The number is given out with the address, whether or not a photo follows. From version 3,
    // two requests in a row get 4 and 5.
    const version = (lastVersions.get(visitor) ?? visitor.pictureVersion ?? 0) + 1;
    lastVersions.set(visitor, version);
    const upload = { visitor, version, contentType: readText(body, 'contentType') };
    return c.json({ uploadUrl: signedAddress(c, 'uploads', uploads, upload), version });
  });

  app.put('/uploads/selfies/:secret', async (c) => {
    const upload = uploads.get(c.req.param('secret'));
    // The upload must repeat exactly the content type that was named when the address was
    // requested.
    if (!upload || c.req.header('content-type') !== upload.contentType) {
      throw refuse(403, 'BAD_SIGNATURE', 'This address was not signed for this upload');
    }
    if (c.req.header('authorization') !== undefined) {
      throw refuse(400, 'TWO_PROOFS', 'A signed address takes no bearer token');
    }
    const jpeg = Buffer.from(await c.req.arrayBuffer());
    // Looks at the first three bytes, with which a JPEG begins, and not at the declared type.
    if (jpeg.toString('hex', 0, 3) !== 'ffd8ff') throw refuse(400, 'NO_JPEG', 'This is no JPEG');
    // The address works for one accepted photo. It is removed only after the checks, so a refused
    // upload can be tried again.
    uploads.delete(c.req.param('secret'));

    const { visitor, version } = upload;
    // Until the delay is over, the visitor keeps the old picture and version. `unref` lets the
    // process end without waiting for the timer.
    setTimeout(() => {
      processed.set(visitor, jpeg);
      Object.assign(visitor, { hasCompletedSelfie: true, pictureVersion: version });
    }, PROCESSING_MS).unref();
    return c.body(null, 200);
  });

  app.post(`${SELFIE}/confirm`, async (c) => {
    const { contactId, version } = await readBody(c);
    // Answers 409 until the processing has set this version, so the app has to ask again. The
    // comparison is strict, so the version must be sent as a number.
    if (ownerOf(c, contactId).pictureVersion === version) return success(c);
    throw refuse(409, 'NOT_PROCESSED', 'This version is not processed yet');
  });

  app.get(`${SELFIE}/url`, (c) => {
    const { contactId, size = '' } = c.req.query();
    const visitor = ownerOf(c, contactId);
    if (!SIZES.includes(size)) throw refuse(400, 'INVALID_FIELD', '"size" is 256 or 1024');
    const version = visitor.pictureVersion ?? 0;
    if (version === 0) throw refuse(404, 'NO_SELFIE', 'There is no selfie yet');
    // The photo is stored with the address, so an address that was already given out keeps showing
    // the same picture after a new upload or a deletion. Without an uploaded photo, `jpeg` is
    // undefined and the portrait is drawn.
    const viewUrl = signedAddress(c, 'images', views, { jpeg: processed.get(visitor), size });
    return c.json({ viewUrl, version, pictureUploaded: true });
  });

  app.get('/images/selfies/:secret', (c) => {
    const view = views.get(c.req.param('secret'));
    if (!view) return c.notFound();
    // The app uploads photos 1024 wide, so the large size is the original.
    if (view.jpeg && view.size === '1024') {
      return c.body(new Uint8Array(view.jpeg), 200, { 'Content-Type': 'image/jpeg' });
    }
    return c.body(drawSquare(view.jpeg, Number(view.size)), 200, { 'Content-Type': 'image/png' });
  });

  app.delete(SELFIE, (c) => {
    const visitor = ownerOf(c, c.req.query('contactId'));
    // A deleted version's number isn't reused, since phones cache the picture by it.
    lastVersions.set(visitor, lastVersions.get(visitor) ?? visitor.pictureVersion ?? 0);
    processed.delete(visitor);
    // Must come after `lastVersions` is set, which may still need the old `pictureVersion`. A
    // selfie deleted at version 4 is followed by 5; in the other order, a visitor without uploads
    // would start again at 1.
    Object.assign(visitor, { hasCompletedSelfie: false, pictureVersion: 0 });
    return success(c);
  });
};
