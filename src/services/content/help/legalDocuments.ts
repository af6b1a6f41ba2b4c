import type { LanguageCode } from '../../../i18n/i18n';
import { logError } from '../../../utils/logError';
import type { QueryParams } from '../cms/cmsClient';
import type { PortableTextBlock } from '../cms/cmsText';
import type { CmsDocument, Maybe } from '../cms/cmsTypes';
import { NEVER_FRESH, CONTENT_CACHE_STRATEGY } from '../cms/contentConfig';
import type { ContentCore } from '../cms/contentCore';
import { NOT_A_DRAFT, translatedCopyOfId } from '../cms/groq';
import { getFlagshipEventId, getMainEventId } from '../edition/activeEvent';
import {
  isEditionSpecificLegalType,
  legalDocumentHasBody,
  legalFallbackScopeClause,
  strictEventScopeClause,
} from '../edition/eventScope';

/**
 * Terms are "general", "ticketing", "merch", "tavoTokens", "coralmereETickets" or "custom"; privacy
 * policies are "general" or "cookies". The CMS can have other types too.
 */
export type LegalDocumentType = string;
export type LegalKind = 'termsAndConditions' | 'privacyPolicy';

export interface LegalDocument extends CmsDocument {
  documentType?: Maybe<LegalDocumentType>;
  title?: Maybe<string>;
  content?: Maybe<PortableTextBlock[]>;
  version?: Maybe<string>;
  effectiveDate?: Maybe<string>;
  lastUpdated?: Maybe<string>;
  isActive?: Maybe<boolean>;
}

const DOCUMENT = `
  _id, _type, language, documentType, title, content, version, effectiveDate, lastUpdated,
  isActive`;

const LIVE = { useCdn: false };

const KINDS = {
  termsAndConditions: {
    key: 'termsConditions',
    ttl: CONTENT_CACHE_STRATEGY.termsConditions,
    fallback: 'fallbackTerms',
  },
  privacyPolicy: {
    key: 'privacyPolicy',
    ttl: CONTENT_CACHE_STRATEGY.privacyPolicy,
    fallback: 'fallbackPrivacy',
  },
} as const;

/** The translation of an English document, if there is one. */
async function inLanguage(
  core: ContentCore,
  kind: LegalKind,
  document: LegalDocument | null,
  language: LanguageCode,
): Promise<LegalDocument | null> {
  if (document?.language !== 'en' || language === 'en') return document;
  const translated = await core.fetchWithCache<LegalDocument>(
    `${KINDS[kind].key}:translated:${document._id}:${language}`,
    translatedCopyOfId(DOCUMENT),
    { id: document._id, language },
    NEVER_FRESH,
    LIVE,
  );
  return translated ?? document;
}

/** The editions in which a document is searched. */
interface LegalScope {
  clause: string;
  tag: string;
  params: QueryParams;
}

async function findInScope(
  core: ContentCore,
  kind: LegalKind,
  language: LanguageCode,
  documentType: LegalDocumentType,
  scope: LegalScope,
): Promise<LegalDocument | null> {
  const { key, ttl } = KINDS[kind];
  const newest = (code: LanguageCode) =>
    core.fetchWithCache<LegalDocument>(
      `${key}:v3:${scope.tag}:${code}:${documentType}`,
      `*[
        _type == $type && language == $language && documentType == $documentType
        && isActive == true${NOT_A_DRAFT}${scope.clause}
      ] | order(effectiveDate desc)[0]{${DOCUMENT}}`,
      { type: kind, language: code, documentType, ...scope.params },
      ttl,
      LIVE,
    );
  const found = (await newest(language)) ?? (language === 'en' ? null : await newest('en'));
  return inLanguage(core, kind, found, language);
}

/**
 * Finds the document of the active edition. Terms that only apply to one edition have no fallback.
 * For the others it is the flagship edition, then the document that the app's configuration names.
 */
export async function resolveLegalDocument(
  core: ContentCore,
  kind: LegalKind,
  language: LanguageCode,
  documentType: LegalDocumentType,
): Promise<LegalDocument | null> {
  const find = (scope: LegalScope) => findInScope(core, kind, language, documentType, scope);
  const activeEventId = await getMainEventId(core);
  if (activeEventId !== null) {
    const document = await find({
      clause: strictEventScopeClause(activeEventId),
      tag: `active:${activeEventId}`,
      params: { activeEventId },
    });
    if (legalDocumentHasBody(document)) return document;
    if (isEditionSpecificLegalType(documentType)) return null;
  }
  const flagshipEventId = await getFlagshipEventId(core);
  const document = await find({
    clause: legalFallbackScopeClause(flagshipEventId),
    tag: `flagship:${flagshipEventId ?? 'none'}`,
    params: { flagshipEventId },
  });
  return document ?? fetchAppConfigLegalFallback(core, kind, language, documentType);
}

/** The document that the app's configuration names, for when no edition has one. */
export async function fetchAppConfigLegalFallback(
  core: ContentCore,
  kind: LegalKind,
  language: LanguageCode,
  documentType: LegalDocumentType,
): Promise<LegalDocument | null> {
  const { key, fallback } = KINDS[kind];
  const configured = (filter: string) => `*[_type == "appConfig" && ${filter}][0].${fallback}`;
  try {
    const document = await core.fetchWithCache<LegalDocument>(
      `${key}:fallback`,
      `coalesce(
        ${configured('_id == "mobileAppConfig"')},
        ${configured(`defined(${fallback})`)}
      )->{${DOCUMENT}}`,
      {},
      NEVER_FRESH,
      LIVE,
    );
    if (document?._type !== kind || document.isActive !== true) return null;
    // A document without a type can be used for all types.
    if ((document.documentType ?? documentType) !== documentType) return null;
    return await inLanguage(core, kind, document, language);
  } catch (error) {
    logError(`[Sanity] Error fetching ${fallback}:`, error);
    return null;
  }
}

const legalGetter =
  (kind: LegalKind, name: string) =>
  async (
    core: ContentCore,
    language: LanguageCode = 'en',
    documentType: LegalDocumentType = 'general',
  ): Promise<LegalDocument | null> => {
    try {
      return await resolveLegalDocument(core, kind, language, documentType);
    } catch (error) {
      logError(`[Sanity] Error fetching ${name}:`, error);
      return null;
    }
  };

export const getTermsConditions = legalGetter('termsAndConditions', 'Terms & Conditions');
export const getPrivacyPolicy = legalGetter('privacyPolicy', 'Privacy Policy');

/** Finds terms by their id. The translation is only used if it is active and not empty. */
export async function getTermsConditionsById(
  core: ContentCore,
  id: string,
  language: LanguageCode = 'en',
): Promise<LegalDocument | null> {
  const { ttl } = KINDS.termsAndConditions;
  try {
    const document = await core.fetchWithCache<LegalDocument>(
      `termsConditions:id:v2:${id}`,
      `*[_type == "termsAndConditions" && _id == $id && isActive == true${NOT_A_DRAFT}][0]{${DOCUMENT}}`,
      { id },
      ttl,
      LIVE,
    );
    if (!document || language === 'en' || document.language === language) return document;
    const translated = await core.fetchWithCache<LegalDocument>(
      `termsConditions:id:v2:${document._id}:${language}`,
      translatedCopyOfId(DOCUMENT),
      { id: document._id, language },
      ttl,
      LIVE,
    );
    const isInForce = translated?.isActive !== false && legalDocumentHasBody(translated);
    return isInForce ? translated : document;
  } catch (error) {
    logError('[Sanity] Error fetching Terms by id:', error);
    return null;
  }
}

export const getPrivacyPolicyById = (
  core: ContentCore,
  id: string,
): Promise<LegalDocument | null> =>
  core.fetchWithCache(
    `privacyPolicy:id:${id}`,
    `*[_type == "privacyPolicy" && _id == $id][0]{${DOCUMENT}}`,
    { id },
    KINDS.privacyPolicy.ttl,
  );
