import { i18n, type LanguageCode } from '../i18n/i18n';
import { discoverService } from '../services/discover/discoverService';
import { logError } from '../utils/logError';
import { getCurrentRouteName, navigate } from './navigationRef';

/** Opens the first event that is on sale, or the list of events if there is none. */
export async function navigateToBuyTickets(language: LanguageCode = i18n.language): Promise<void> {
  const startRoute = getCurrentRouteName();
  const feed = await discoverService.getDiscoverFeed(language).catch((error) => {
    logError('[navigateToBuyTickets]', error);
    return [];
  });
  // The user has opened another screen while the request ran, so they are left there.
  if (getCurrentRouteName() !== startRoute) return;

  const item = feed.find(({ canPurchase }) => canPurchase);
  if (item) navigate('DiscoverDetail', { item });
  else navigate('DiscoverEvents');
}
