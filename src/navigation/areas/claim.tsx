import type { ClaimRoutes } from '../../routing/routes/claim';
import { PlaceholderScreen } from '../../screens/PlaceholderScreen';
import type { AreaScreens } from '../areaScreens';
import { sheetFade } from '../screenOptions';

export const claimScreens: AreaScreens<ClaimRoutes> = {
  TicketClaim: { getComponent: () => PlaceholderScreen, options: sheetFade },
  TransferTicket: { getComponent: () => PlaceholderScreen, options: sheetFade },
  TransferAccept: { getComponent: () => PlaceholderScreen, options: sheetFade },
};
