import { discoverService } from '../../services/discover/discoverService';
import type { RouteParams } from '../routeParams';

const firstItem = async () => (await discoverService.getDiscoverFeed())[0]!;

export const params: RouteParams = {
  DiscoverDetail: async () => ({ item: await firstItem() }),
  DiscoverCart: async () => {
    const ticketTypeId = (await firstItem()).availableTicketTypeIds[0]!;
    const cart = [{ ticketTypeId, quantity: 3 }];
    return { purchase: await discoverService.startPurchase({ cart, discountCode: 'TIDE10' }) };
  },
  DiscoverSuccess: { outcome: 'delayed' },
};
