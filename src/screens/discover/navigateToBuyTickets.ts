import { i18n, type LanguageCode } from '../../i18n/i18n';
import { navigate } from '../../routing/navigationRef';
import { discoverService } from '../../services/discover/discoverService';
import { logError } from '../../utils/logError';

/** The shortest way to a ticket: the first event that is on sale, else the list of all. */
export async function navigateToBuyTickets(language: LanguageCode = i18n.language): Promise<void> {
  try {
    const item = (await discoverService.getDiscoverFeed(language)).find((one) => one.canPurchase);
    if (item) return navigate('DiscoverDetail', { item });
  } catch (error) {
    logError('[navigateToBuyTickets]', error);
  }
  navigate('DiscoverEvents');
}
