import { topUpService } from '../../services/topup/topUpService';
import type { RouteParams } from '../routeParams';

export const params: RouteParams = {
  TopUpDetail: async () => {
    const topUps = await topUpService.fetchTopUps();
    return { topUp: topUps.find(({ floorMap }) => floorMap?.coords)! };
  },
  TopUpSuccess: { mode: 'upgrade' },
};
