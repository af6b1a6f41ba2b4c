import { queryOptions } from '@tanstack/react-query';

import { QUERY_KEYS } from '../../config/queryKeys';
import type { LanguageCode } from '../../i18n/i18n';
import { isFilled } from '../../utils/text';
import type { CmsEvent } from '../content/edition/eventRecord';
import { filterPillarsForHome, findVisiblePartnersPillar } from '../content/programme/pillarRules';
import type { ContentPillar } from '../content/programme/pillars';
import { sanityService } from '../content/sanityService';
import { eventsService } from '../events/eventsService';

const FIVE_MINUTES = 300_000;

export interface HomeScreenData {
  mainEvent: CmsEvent | null;
  contentPillars: ContentPillar[];
  /**
   * The pillar that the footer's "Partners" link opens. The home screen may have no card for it.
   */
  partnersPillarId: string | undefined;
}

export const homeContent = (language: LanguageCode) =>
  queryOptions({
    queryKey: QUERY_KEYS.home(language),
    queryFn: async (): Promise<HomeScreenData> => {
      const [mainEvent, pillars] = await Promise.all([
        sanityService.getActiveEvent(language),
        sanityService.getAllContentPillarsComplete(language),
      ]);
      return {
        mainEvent,
        contentPillars: filterPillarsForHome(pillars),
        partnersPillarId: findVisiblePartnersPillar(pillars)?._id,
      };
    },
    // A missing event can also mean that the CMS couldn't be reached, so it is stale at once.
    staleTime: ({ state }) => (state.data?.mainEvent === null ? 0 : FIVE_MINUTES),
    refetchOnWindowFocus: true,
  });

/** The start of the event in the back end's catalogue; null if it has none. */
export const catalogueStart = (bookingId: string) =>
  queryOptions({
    queryKey: QUERY_KEYS.event(bookingId),
    queryFn: async () => {
      const { startDate } = await eventsService.getEventById(bookingId);
      return isFilled(startDate) ? startDate : null;
    },
    enabled: bookingId !== '',
    retry: 1,
    refetchOnWindowFocus: true,
  });
