import { useQuery } from '@tanstack/react-query';

import poweredBy from '../../../../assets/images/powered-by-tzy.png';
import authProfileHeader from '../../../../assets/images/rezodovido-asia-long.png';
import homeScreenHeader from '../../../../assets/images/sghk26-home-screen.png';
import { QUERY_KEYS } from '../../../config/queryKeys';
import { CACHE_CONFIG } from '../cms/contentConfig';
import { sanityService } from '../sanityService';
import { EMPTY_APP_BRANDING, type AppBranding } from './appBranding';

/** Shown where the CMS has no logo. */
export const BRANDING_FALLBACKS = { authProfileHeader, poweredBy, homeScreenHeader };

export function useAppBranding(): AppBranding {
  const branding = useQuery({
    queryKey: QUERY_KEYS.appBranding,
    queryFn: () => sanityService.getAppBranding(),
    // The empty result can also mean that the CMS couldn't be reached, so it is stale at once.
    staleTime: ({ state }) => (state.data === EMPTY_APP_BRANDING ? 0 : CACHE_CONFIG.LONG_LIVED),
    refetchOnWindowFocus: true,
  });
  return branding.data ?? EMPTY_APP_BRANDING;
}
