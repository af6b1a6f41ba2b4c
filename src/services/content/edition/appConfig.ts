/*
 * Reads the app's configuration document, together with the event it points to, through the cached
 * fetch. The language goes into both the cache key and the query parameters, so each language has
 * an entry of its own. A failure is logged and answered with null, so callers must be ready to
 * work without a configuration.
 */
import type { LanguageCode } from '../../../i18n/i18n';
import { logError } from '../../../utils/logError';
import type { CmsDocument, Maybe } from '../cms/cmsTypes';
import { CACHE_CONFIG } from '../cms/contentConfig';
import type { ContentCore } from '../cms/contentCore';
import { APP_CONFIG } from '../cms/groq';
import { EVENT, type CmsEvent } from './eventRecord';

export interface CmsAppConfig extends CmsDocument {
  title?: Maybe<string>;
  discoverEnabled?: Maybe<boolean>;
  /** Whether items of other editions can be bought. */
  allowSecondaryPurchase?: Maybe<boolean>;
  votingSessionId?: Maybe<string>;
  /**
   * The raw reference. It stays filled when the event it points to can't be resolved, while
   * activeEvent is null then.
   */
  activeEventId: Maybe<string>;
  /** The English event. Only its venue and location are translated. */
  activeEvent: Maybe<CmsEvent>;
}

const CONFIGURATION = `${APP_CONFIG}{
  _id, _type, title, discoverEnabled, allowSecondaryPurchase, votingSessionId,
  "activeEventId": activeEvent._ref,
  "activeEvent": activeEvent->{${EVENT}}
}`;

export async function getAppConfig(
  core: ContentCore,
  language: LanguageCode = 'en',
): Promise<CmsAppConfig | null> {
  try {
    return await core.fetchWithCache<CmsAppConfig>(
      `appConfig:mobile:v4:${language}`,
      CONFIGURATION,
      { language },
      CACHE_CONFIG.SHORT_LIVED,
      { useCdn: false },
    );
  } catch (error) {
    logError('[Sanity] Error fetching appConfig:', error);
    return null;
  }
}
