/*
 * Reads vouchers from the CMS by the back end's voucherId, by the document's own _id, or as a list
 * for the active event. The two lookups by voucherId share one filter and leave the edition to
 * findByCode, while the list builds its own event scope. The template getter and the list take a
 * language: the English document gives the structure and the translation replaces only the named
 * texts. The projections differ, and price and currency are read by the template getter alone.
 */
import type { LanguageCode } from '../../../i18n/i18n';
import type { RichTextValue } from '../cms/cmsText';
import type { CmsDocument, CmsImage, Maybe, Translatable } from '../cms/cmsTypes';
import { CONTENT_CACHE_STRATEGY } from '../cms/contentConfig';
import type { ContentCore } from '../cms/contentCore';
import { withTranslation } from '../cms/groq';
import { readOverlayList } from '../cms/overlayList';
import { sortByText } from '../cms/reading';
import { mergeEnStructureWithTranslation } from '../cms/translation';
import { getMainEventId } from '../edition/activeEvent';
import { findByCode } from '../edition/codeLookup';
import {
  activeEventScopeClause,
  isActiveVisibilityClause,
  type CodeScope,
} from '../edition/eventScope';

export interface VoucherTemplate extends CmsDocument {
  /** The back end's id of the template. */
  voucherId?: Maybe<string>;
  title?: Maybe<string>;
  description?: Maybe<RichTextValue>;
  price?: Maybe<number>;
  currency?: Maybe<string>;
  imageSet?: Maybe<Maybe<CmsImage>[]>;
  termsAndConditions?: Maybe<RichTextValue>;
  /** Texts for display, like `validFrom`. */
  validUntil?: Maybe<string>;
  validFrom?: Maybe<string>;
  location?: Maybe<string>;
  /** How the wallet shows the code: "plain_text", "qr_code", "partner_qr", "partner_qr_text". */
  displayAs?: Maybe<string>;
}

const VOUCHER = `
  _id, _type, language, voucherId, title, description, imageSet, termsAndConditions, validFrom,
  validUntil, location, displayAs`;

const VOUCHER_COPY = '_id, language, title, description, imageSet, termsAndConditions, location';

/**
 * Each query that uses this filter has to pass a code parameter.
 */
const ofCode = '_type == "voucher" && voucherId == $code';

export async function getVoucherTemplateById(
  core: ContentCore,
  templateId: string,
  language: LanguageCode = 'en',
  scope?: CodeScope,
): Promise<VoucherTemplate | null> {
  const version = language === 'en' ? 'v5' : 'v6';
  const found = await findByCode<Translatable<VoucherTemplate>>(
    core,
    {
      // findByCode supplies the edition. Edition, id and language are all in the key, so results
      // for 'en' and 'zh-Hant' are stored apart.
      key: (edition) => `voucher:template:${version}:${edition}:${templateId}:${language}`,
      filter: ofCode,
      projection: withTranslation(language, `${VOUCHER}, price, currency`, VOUCHER_COPY),
      params: { code: templateId, language },
      ttl: CONTENT_CACHE_STRATEGY.voucher,
    },
    scope,
  );
  if (!found?.baseDoc) return null;
  return mergeEnStructureWithTranslation(found.baseDoc, found.translatedDoc, [
    'title',
    'description',
    'imageSet',
    'termsAndConditions',
    'location',
  ]);
}

export const getVoucherByCode = (
  core: ContentCore,
  code: string,
  scope?: CodeScope,
): Promise<VoucherTemplate | null> =>
  findByCode(
    core,
    {
      // The key has no language because the projection adds no translation; the texts are those of
      // the document that matched.
      key: (edition) => `voucher:code:v3:${edition}:${code}`,
      filter: ofCode,
      projection: `{${VOUCHER}}`,
      params: { code },
      ttl: CONTENT_CACHE_STRATEGY.voucher,
    },
    scope,
  );

/**
 * Looks for the _id without a filter for event, language or isActive, so the result can be a
 * translation or a voucher of another event.
 */
export const getVoucherById = (core: ContentCore, id: string): Promise<VoucherTemplate | null> =>
  core.fetchWithCache(
    `voucher:${id}`,
    `*[_type == "voucher" && _id == $id][0]{${VOUCHER}}`,
    { id },
    CONTENT_CACHE_STRATEGY.voucher,
  );

export async function getAllVouchers(
  core: ContentCore,
  language: LanguageCode = 'en',
): Promise<VoucherTemplate[]> {
  const activeEventId = await getMainEventId(core);
  const scope = isActiveVisibilityClause() + activeEventScopeClause(activeEventId);
  const vouchers = await readOverlayList(core, language, {
    key: (code) => `voucher:all:v4:${activeEventId ?? 'any'}:${code}`,
    select: `*[_type == "voucher" && language == "en"${scope}] | order(title asc)`,
    fields: '_id, _type, language, voucherId, title, description, imageSet',
    copyFields: '_id, language, title, description',
    params: { activeEventId },
    ttl: CONTENT_CACHE_STRATEGY.voucher,
    // Merges just the two texts that copyFields reads; the images stay those of the English
    // document.
    merge: (base: VoucherTemplate, translated: Maybe<VoucherTemplate>) =>
      mergeEnStructureWithTranslation(base, translated, ['title', 'description']),
    failure: '[Sanity] Error fetching vouchers:',
  });
  // The query sorts by the English title. That order no longer fits once titles are translated, so
  // other languages are sorted again.
  return language === 'en' ? vouchers : sortByText(vouchers, 'title');
}
