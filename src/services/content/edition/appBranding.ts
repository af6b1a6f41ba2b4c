/*
 * Fetches the app's logos in a single cached query and turns them into image URLs. Two logos come
 * from the app configuration, two from the active event it refers to. A failure is logged and
 * answered with nulls, so callers needn't handle a rejection.
 */
import { logError } from '../../../utils/logError';
import type { CmsImage, Maybe } from '../cms/cmsTypes';
import { CACHE_CONFIG } from '../cms/contentConfig';
import type { ContentCore } from '../cms/contentCore';
import { APP_CONFIG } from '../cms/groq';

/** The logos of the CMS. For a missing one, the app shows a logo of its own. */
export interface AppBranding {
  authProfileHeaderLogoUrl: string | null;
  poweredByLogoUrl: string | null;
  homeScreenHeaderLogoUrl: string | null;
  homeScreenFooterLogoUrl: string | null;
}

/**
 * Returned as this same object after each failure, so callers must not change it.
 */
export const EMPTY_APP_BRANDING: AppBranding = {
  authProfileHeaderLogoUrl: null,
  poweredByLogoUrl: null,
  homeScreenHeaderLogoUrl: null,
  homeScreenFooterLogoUrl: null,
};

interface BrandingImages {
  app: Maybe<{ authProfileHeaderLogo?: Maybe<CmsImage>; poweredByLogo?: Maybe<CmsImage> }>;
  event: Maybe<{ homeScreenHeaderLogo?: Maybe<CmsImage>; homeScreenFooterLogo?: Maybe<CmsImage> }>;
}

/**
 * The event is reached only through the configuration's own reference; without one, "event" is
 * null and both home screen logos are missing.
 */
const BRANDING = `${APP_CONFIG}{
  "app": mobileAppBranding{authProfileHeaderLogo, poweredByLogo},
  "event": activeEvent->mobileAppBranding{homeScreenHeaderLogo, homeScreenFooterLogo}
}`;

export async function getAppBranding(core: ContentCore): Promise<AppBranding> {
  try {
    const images = await core.fetchWithCache<BrandingImages>(
      'appBranding:v2',
      BRANDING,
      {},
      CACHE_CONFIG.LONG_LIVED,
      { useCdn: false },
    );
    // With "max", a picture smaller than the width isn't enlarged.
    const logo = (image: Maybe<CmsImage>, width: number) =>
      core.getImageUrl(image, { width, fit: 'max' });
    return {
      authProfileHeaderLogoUrl: logo(images?.app?.authProfileHeaderLogo, 520),
      poweredByLogoUrl: logo(images?.app?.poweredByLogo, 230),
      homeScreenHeaderLogoUrl: logo(images?.event?.homeScreenHeaderLogo, 400),
      homeScreenFooterLogoUrl: logo(images?.event?.homeScreenFooterLogo, 220),
    };
  } catch (error) {
    logError('[Sanity] Error fetching app branding:', error);
    return EMPTY_APP_BRANDING;
  }
}
