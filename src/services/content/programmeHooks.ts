import { useQueryClient } from '@tanstack/react-query';

import type { LanguageCode } from '../../i18n/i18n';
import { logError } from '../../utils/logError';
import { hasText, isFilled, textOf } from '../../utils/text';
import { ALWAYS_ASKED } from './cms/contentConfig';
import { CONTENT_ROOT, useContent } from './contentHooks';
import { filterPillarsVisibleInApp } from './programme/pillarRules';
import type { ScheduleItem } from './programme/schedule';
import { sanityService } from './sanityService';

/**
 * What a page of the programme shows. It is asked for whenever the page opens, since the service
 * keeps what is fresh; and only once, since the service has then tried its stored copy too.
 */
const usePageContent = <T>(key: readonly unknown[], failure: string, read: () => Promise<T>) =>
  useContent(
    key,
    () =>
      read().catch((error: unknown) => {
        logError(failure, error);
        throw error;
      }),
    ALWAYS_ASKED,
    true,
    { retry: false },
  );

/** The programme of the main event, by start. */
export async function getMainSchedule(language: LanguageCode): Promise<ScheduleItem[]> {
  const eventId = await sanityService.getMainEventId();
  return eventId === null ? [] : sanityService.getScheduleItems(eventId, language);
}

export const useSchedule = (language: LanguageCode) =>
  usePageContent(['schedule', language], '[ScheduleScreen] Fetch error:', () =>
    getMainSchedule(language),
  );

/** The categories by which the programme can be filtered. */
export const useSchedulePillars = (language: LanguageCode) =>
  usePageContent(['schedulePillars', language], '[ScheduleScreen] Fetch error:', async () =>
    (await sanityService.getMainEventId()) === null
      ? []
      : filterPillarsVisibleInApp(
          await sanityService.getAllContentPillarsComplete(language, 'schedule'),
        ),
  );

/** A pillar with what it lists; null when there is none. `tag` tells the log who asked. */
export function usePillarContent(pillarId: unknown, language: LanguageCode, tag: string) {
  const queryClient = useQueryClient();
  const key = ['pillar', pillarId, language];
  const read = async (fresh: boolean) =>
    isFilled(pillarId)
      ? sanityService.getContentPillarData(pillarId, language, { by: 'id', fresh })
      : null;
  return {
    lookup: usePageContent(key, `${tag} Failed to load the pillar:`, () => read(false)),
    /** Past the CMS's CDN, which may lag behind the editors. */
    reloadFresh: async () => queryClient.setQueryData([CONTENT_ROOT, ...key], await read(true)),
  };
}

/** A sign may first be scanned where there is no network: what home has stored then tells the pillar. */
async function findFoodPillarId(event: string | undefined, language: LanguageCode) {
  try {
    return await sanityService.getFoodPillarId(event);
  } catch (error) {
    const active = await sanityService.getActiveEvent(language);
    if (hasText(event) && event.trim() !== textOf(active?.bookingId)) throw error;
    const pillars = await sanityService.getAllContentPillarsComplete(language);
    return pillars.find(({ type }) => type === 'food')?._id ?? null;
  }
}

/** The booths of the event with this booking id, else of the active one; null without any. */
export const useFoodBooths = (event: string | undefined, language: LanguageCode) =>
  usePageContent(
    ['foodBooths', event, language],
    '[FoodBoothsEntry] Failed to load the booths:',
    async () => {
      const pillarId = await findFoodPillarId(event, language);
      if (pillarId === null) return null;
      const content = await sanityService.getContentPillarData(pillarId, language, { by: 'id' });
      return content?.type === 'food' ? content : null;
    },
  );

export const useMediaNews = (language: LanguageCode) =>
  usePageContent(['mediaNews', language], 'Failed to load Media News', () =>
    sanityService.getMediaNews(language),
  );
