import { useQueryClient } from '@tanstack/react-query';

import { QUERY_KEYS } from '../../config/queryKeys';
import type { LanguageCode } from '../../i18n/i18n';
import { logError } from '../../utils/logError';
import { hasText, isFilled, textOf } from '../../utils/text';
import { NEVER_FRESH } from './cms/contentConfig';
import { useContent } from './contentHooks';
import { filterPillarsVisibleInApp } from './programme/pillarRules';
import type { ScheduleItem } from './programme/schedule';
import { sanityService } from './sanityService';

/**
 * A query for a page of the programme. It runs each time the page opens, since the service caches
 * fresh content. It isn't retried, since the service has already tried its stored copy.
 */
const usePageContent = <T>(key: readonly unknown[], failure: string, read: () => Promise<T>) =>
  useContent(
    key,
    () =>
      read().catch((error: unknown) => {
        logError(failure, error);
        throw error;
      }),
    NEVER_FRESH,
    true,
    { retry: false },
  );

/** The programme of the main event, sorted by start time. */
export async function getMainSchedule(language: LanguageCode): Promise<ScheduleItem[]> {
  const eventId = await sanityService.getMainEventId();
  return eventId === null ? [] : sanityService.getScheduleItems(eventId, language);
}

export const useSchedule = (language: LanguageCode) =>
  usePageContent(['schedule', language], '[ScheduleScreen] Fetch error:', () =>
    getMainSchedule(language),
  );

/** The categories to filter the programme by. */
export const useSchedulePillars = (language: LanguageCode) =>
  usePageContent(['schedulePillars', language], '[ScheduleScreen] Fetch error:', async () =>
    (await sanityService.getMainEventId()) === null
      ? []
      : filterPillarsVisibleInApp(
          await sanityService.getAllContentPillarsComplete(language, 'schedule'),
        ),
  );

/** A pillar with its items; null if there is none. `tag` names the screen in the log. */
export function usePillarContent(pillarId: unknown, language: LanguageCode, tag: string) {
  const queryClient = useQueryClient();
  const key = ['pillar', pillarId, language];
  const read = async (fresh: boolean) =>
    isFilled(pillarId)
      ? sanityService.getContentPillarData(pillarId, language, { by: 'id', fresh })
      : null;
  return {
    lookup: usePageContent(key, `${tag} Failed to load the pillar:`, () => read(false)),
    /** Bypasses the CMS's CDN, whose copy can be some minutes old. */
    reloadFresh: async () =>
      queryClient.setQueryData([...QUERY_KEYS.contentRoot, ...key], await read(true)),
  };
}

/**
 * Finds the food pillar. Offline, it is taken from the content that the home screen has cached, so
 * that a booth's sign can be scanned there too.
 */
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

/**
 * The food booths of the event with this booking id, else of the active event; null if there is no
 * food pillar.
 */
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
