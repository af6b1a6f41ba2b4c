/*
 * Maps the claim routes to their screen components and screen options, keyed by route name.
 */
import type { ClaimRoutes } from '../../routing/routes/claim';
import { TicketClaimScreen } from '../../screens/claim/TicketClaimScreen';
import { TransferTicketScreen } from '../../screens/claim/TransferTicketScreen';
import type { AreaScreens } from '../areaScreens';
import { sheetFade } from '../screenOptions';

/**
 * TransferAccept shares its screen with TicketClaim, but links give it a `ticketGuid` instead of a
 * `token`, so changes to that screen affect both routes.
 */
export const claimScreens: AreaScreens<ClaimRoutes> = {
  TicketClaim: { getComponent: () => TicketClaimScreen, options: sheetFade },
  TransferTicket: { getComponent: () => TransferTicketScreen, options: sheetFade },
  TransferAccept: { getComponent: () => TicketClaimScreen, options: sheetFade },
};
