import type { LanguageCode } from '../../../i18n/i18n';
import type { CmsDocument, CmsImage, Maybe, Translatable } from '../cms/cmsTypes';
import type { ContentCore } from '../cms/contentCore';
import { withTranslation } from '../cms/groq';
import { readRows } from '../cms/reading';

/** A performer, speaker or host. */
export interface CmsTalent extends CmsDocument {
  name?: Maybe<string>;
  /** The talent's role. */
  subtitle?: Maybe<string>;
  description?: Maybe<string>;
  socialMedia?: unknown;
  image?: string;
}

export type TalentRow = Translatable<Omit<CmsTalent, 'image'> & { photo?: Maybe<CmsImage> }>;

export const talentsOf = (field: string, language: LanguageCode) =>
  `"talents": ${field}[]->${withTranslation(
    language,
    '_id, name, "subtitle": role, description, socialMedia, language, photo',
  )}`;

/**
 * Returns each talent in the requested language, or fully in English if there is no translation.
 */
export const readTalents = (core: ContentCore, rows: Maybe<Maybe<TalentRow>[]>): CmsTalent[] =>
  readRows(rows, ({ baseDoc, translatedDoc }) => {
    const { photo, ...talent } = translatedDoc ?? baseDoc;
    return { ...talent, image: core.getImageUrl(photo) ?? undefined };
  });
