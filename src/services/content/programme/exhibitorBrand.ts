/*
 * Finds the brand to show for a payment from the account, the event and the booth label.
 * `getExhibitorBrand` fetches the account's exhibitor brands, overlays the translated name and
 * logo, narrows them to the event and lets `pickExhibitorBrand` decide. A failed request is logged
 * and rejects, while null means that there was no clear choice or that an id was blank.
 */
import type { LanguageCode } from '../../../i18n/i18n';
import { logError } from '../../../utils/logError';
import { isFilled } from '../../../utils/text';
import type { CmsDocument, CmsImage, Maybe } from '../cms/cmsTypes';
import type { ContentCore } from '../cms/contentCore';
import { NOT_A_DRAFT, translatedCopy } from '../cms/groq';
import { readRows } from '../cms/reading';
import { mergeEnStructureWithTranslation } from '../cms/translation';
import { isActiveVisibilityClause, normalizeBookingIdParams } from '../edition/eventScope';

/** The brand of a booth that was paid. */
export interface ExhibitorBrand {
  _id: string;
  name: string;
  logoUrl?: string;
  boothNumber?: string;
}

interface StoredBrand extends CmsDocument {
  name?: Maybe<string>;
  logo?: Maybe<CmsImage>;
}

interface ExhibitorRow extends StoredBrand {
  boothNumber?: Maybe<string>;
  bookingId?: Maybe<string | number>;
  translatedDoc?: Maybe<StoredBrand>;
}

/**
 * Finds the brand of a payment. One account can have several booths, so the label on the scanned
 * code decides. Without a match, the brand is only used if it is the only one, since a wrong name
 * on a payment is worse than none.
 */
export function pickExhibitorBrand<T extends { boothNumber?: Maybe<string> }>(
  candidates: readonly T[],
  boothLabel: Maybe<string>,
): T | null {
  const label = boothLabel?.trim() ?? '';
  // A blank label yields no matches at all, so it cannot pair with a booth whose number is blank.
  const matches =
    label === '' ? [] : candidates.filter(({ boothNumber }) => boothNumber?.trim() === label);
  const choice = matches.length > 0 ? matches : candidates;
  // With booths A1 and A2, the label "A2 " finds A2 and B1 gives null. With A1 alone, B1 still
  // gives A1. Two brands with the same matching number are ambiguous and also give null.
  return choice.length === 1 ? (choice[0] ?? null) : null;
}

const EXHIBITORS = `*[
  _type == "brand" && language == "en"${NOT_A_DRAFT} && isExhibitor == true
  && sfAccountId == $entityId${isActiveVisibilityClause()}
]{
  _id, name, language, logo,
  "boothNumber": location.boothNumber,
  "bookingId": parentEvent->bookingId,
  "translatedDoc": ${translatedCopy('_id, name, language, logo')}
}`;

export async function getExhibitorBrand(
  core: ContentCore,
  accountId: string,
  eventId: Maybe<string | number>,
  boothLabel?: Maybe<string>,
  language: LanguageCode = 'en',
): Promise<ExhibitorBrand | null> {
  const entityId = accountId.trim();
  // Null, undefined and an empty string stop here, but an event id of 0 passes.
  if (entityId === '' || (eventId ?? '') === '') return null;
  const { bookingIdStr } = normalizeBookingIdParams(eventId);

  // `useCdn: false` asks the API itself, since the CDN can answer with an older state.
  const rows = await core.client
    .fetch<ExhibitorRow[]>(EXHIBITORS, { entityId, language }, { useCdn: false })
    .catch((error: unknown) => {
      logError('❌ [SanityCMS] Exhibitor lookup failed', error);
      throw error;
    });
  // A brand without a name is left out before the choice, so it cannot make the only usable brand
  // look ambiguous. The booking id becomes a string because it can be stored as a number, and the
  // comparison below is strict.
  const brands = readRows(rows, ({ translatedDoc, ...base }) => {
    const brand = mergeEnStructureWithTranslation<ExhibitorRow>(base, translatedDoc, [
      'name',
      'logo',
    ]);
    if (!brand || !isFilled(brand.name)) return null;
    return {
      bookingId: String(base.bookingId ?? ''),
      boothNumber: base.boothNumber,
      brand: {
        _id: brand._id,
        name: brand.name,
        logoUrl: core.getImageUrl(brand.logo, { width: 240, fit: 'max' }) ?? undefined,
        boothNumber: isFilled(base.boothNumber) ? base.boothNumber : undefined,
      },
    };
  });
  // If none of the brands belongs to the event, all brands of the account stay candidates, so a
  // single brand from another event can still be picked.
  const ofEvent = brands.filter((candidate) => candidate.bookingId === bookingIdStr);
  const picked = pickExhibitorBrand(ofEvent.length > 0 ? ofEvent : brands, boothLabel);
  if (!picked) console.warn('❌ [SanityCMS] No exhibitor brand', brands);
  return picked?.brand ?? null;
}
