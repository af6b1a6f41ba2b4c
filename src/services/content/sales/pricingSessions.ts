/*
 * Finds one name-your-price session by its back-end id and returns it in the wanted language. The
 * lookup is left to findByCode; the translation is then laid over the English document field by
 * field. The badge is merged separately, because its text is translated and its colours are not.
 */
import type { LanguageCode } from '../../../i18n/i18n';
import type { PortableTextBlock, RichTextValue } from '../cms/cmsText';
import type { CmsColor, CmsDocument, CmsImage, Maybe, Translatable } from '../cms/cmsTypes';
import { CONTENT_CACHE_STRATEGY } from '../cms/contentConfig';
import type { ContentCore } from '../cms/contentCore';
import { withTranslation } from '../cms/groq';
import { mergeEnStructureWithTranslation } from '../cms/translation';
import { findByCode } from '../edition/codeLookup';
import type { CodeScope } from '../edition/eventScope';

export interface PricingNote {
  _key?: Maybe<string>;
  text?: Maybe<PortableTextBlock[]>;
}

export interface PricingBadge {
  text?: Maybe<string>;
  backgroundColor?: Maybe<CmsColor>;
  textColor?: Maybe<CmsColor>;
}

/** The CMS content of a name-your-price session. */
export interface PricingSessionContent extends CmsDocument {
  /** The back end's id of the session. */
  sessionId?: Maybe<string>;
  sessionName?: Maybe<string>;
  inviteHeadline?: Maybe<string>;
  inviteDescription?: Maybe<RichTextValue>;
  imageUrl?: Maybe<string>;
  image?: Maybe<CmsImage>;
  descriptionTitle?: Maybe<string>;
  description?: Maybe<RichTextValue>;
  noticeTitle?: Maybe<string>;
  notice?: Maybe<PricingNote[]>;
  badge?: Maybe<PricingBadge>;
  generalInformation?: Maybe<PricingNote[]>;
  ticketPurchaseInformation?: Maybe<PricingNote[]>;
  transferNote?: Maybe<RichTextValue>;
}

/**
 * Shared by both projections below, so that a new text is fetched for the English document and the
 * translation alike. To show up translated, it must also be added to the merge list in
 * getPricingSessionById.
 */
const TEXTS = `
  _id, language, sessionName, inviteHeadline, inviteDescription,
  image, "imageUrl": image.asset->url,
  descriptionTitle, description, noticeTitle, notice[]{_key, text},
  generalInformation[]{_key, text}, ticketPurchaseInformation[]{_key, text}, transferNote`;

const SESSION = `_type, sessionId, ${TEXTS}, badge{text, backgroundColor, textColor}`;
const SESSION_COPY = `${TEXTS}, badge{text}`;

export async function getPricingSessionById(
  core: ContentCore,
  sessionId: string,
  language: LanguageCode = 'en',
  scope?: CodeScope,
): Promise<PricingSessionContent | null> {
  const found = await findByCode<Translatable<PricingSessionContent>>(
    core,
    {
      // Edition, session and language each change the result, so each is part of the key.
      key: (edition) => `pricingSession:v3:${edition}:${sessionId}:${language}`,
      filter: '_type == "pricingSession" && sessionId == $sessionId',
      projection: withTranslation(language, SESSION, SESSION_COPY),
      params: { sessionId, language },
      ttl: CONTENT_CACHE_STRATEGY.ticketType,
    },
    scope,
  );
  if (!found?.baseDoc) return null;
  const { baseDoc, translatedDoc } = found;
  const session = mergeEnStructureWithTranslation(baseDoc, translatedDoc, [
    'sessionName',
    'inviteHeadline',
    'inviteDescription',
    'image',
    'imageUrl',
    'descriptionTitle',
    'description',
    'noticeTitle',
    'notice',
    'generalInformation',
    'ticketPurchaseInformation',
    'transferNote',
  ]);
  // Only null or undefined gives way to English here; an empty translated text stays empty.
  const badgeText = translatedDoc?.badge?.text ?? baseDoc.badge?.text;
  const hasBadge = baseDoc.badge ?? translatedDoc?.badge;
  // With an English badge 'Hot' on red and the translated text '熱', the result is '熱' on red. A
  // badge that exists only in the translation has a text but no colours, and without either one
  // the field stays null or undefined.
  return session && { ...session, badge: hasBadge && { ...baseDoc.badge, text: badgeText } };
}
