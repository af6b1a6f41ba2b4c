import { getCurrentRouteName, navigate } from '../../routing/navigationRef';
import { currentSession, isCurrentSession } from '../../services/session/storedSession';
import { ticketsService } from '../../services/tickets/ticketsService';
import { upgradeCandidates } from '../../services/topup/upgradeCandidates';
import { useAuthStore, useRequireAuth } from '../../stores/AuthStore';
import { useTopUpCart } from '../../stores/TopUpCartStore';
import { useOneAtATime } from '../useOneAtATime';

/** Opens the upgrades. Users with several tickets choose one first. Never rejects. */
export function useOpenUpgrades(): () => Promise<void> {
  const hasAccount = useRequireAuth();
  const { user } = useAuthStore();
  const { chooseTicket } = useTopUpCart();
  const { run } = useOneAtATime();

  const readActiveTickets = () =>
    ticketsService.getMyTickets().then(
      ({ data }) => upgradeCandidates(data.items, user).filter(({ status }) => status === 'active'),
      () => [],
    );

  return () =>
    run(async () => {
      const session = currentSession();
      const startRoute = getCurrentRouteName();
      const [ticket, another] = hasAccount ? await readActiveTickets() : [];
      // On a slow network the user may have moved on meanwhile, for example to show a ticket at the
      // gate.
      if (!isCurrentSession(session) || getCurrentRouteName() !== startRoute) return;
      if (another) return navigate('TopUpTicketSelect');
      if (ticket) chooseTicket(ticket.ticketGuid);
      navigate('TopUpList', ticket && { selectedTicket: ticket });
    });
}
