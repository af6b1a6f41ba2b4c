import { i18n, type LanguageCode } from '../i18n/i18n';
import { discoverService } from '../services/discover/discoverService';
import { logError } from '../utils/logError';
import { getCurrentRouteName, navigate } from './navigationRef';

/** The shortest way to a ticket: the first event that is on sale, else the list of all. */
export async function navigateToBuyTickets(language: LanguageCode = i18n.language): Promise<void> {
  const askedFrom = getCurrentRouteName();
  const feed = await discoverService.getDiscoverFeed(language).catch((error) => {
    logError('[navigateToBuyTickets]', error);
    return [];
  });
  // On a slow network the visitor may be showing a ticket at the gate by now.
  if (getCurrentRouteName() !== askedFrom) return;

  const item = feed.find(({ canPurchase }) => canPurchase);
  if (item) navigate('DiscoverDetail', { item });
  else navigate('DiscoverEvents');
}
