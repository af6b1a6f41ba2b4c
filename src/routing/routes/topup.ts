import type { RecordToCome } from '../recordToCome';

export type TopUpRoutes = {
  TopUpTicketSelect: { fromSuccessScreen?: boolean } | undefined;
  TopUpList: { selectedTicket?: RecordToCome; mode?: string } | undefined;
  TopUpDetail: { topUp: RecordToCome };
  TopUpCheckout: { originTicketGuid?: string } | undefined;
  TopUpSuccess: { mode: 'points' | 'upgrade' };
};
