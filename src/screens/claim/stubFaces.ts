import { i18n } from '../../i18n/i18n';
import { fullName, type SessionUser } from '../../services/session/sessionUser';
import type { WalletTicket } from '../../services/tickets/ticketRecord';
import { getSeatLine, joinTypeAndSeat } from '../../services/tickets/ticketSeat';
import { ticketIdText } from '../../services/tickets/ticketTexts';
import { displayLabel } from '../../utils/displayLabel';
import { formatInstant } from '../../utils/instant';
import { firstText } from '../../utils/text';
import type { StubFace } from './TicketStub';

/** The texts on a `TicketStub`, for each of the three places where it is shown. */

const dated = ({ showDateOnTicket, eventTitle }: WalletTicket, date: string) =>
  showDateOnTicket ? `${date.toUpperCase()} ${eventTitle}`.trim() : eventTitle;

/** For the transfer screen. */
export function transferFace(ticket: WalletTicket): StubFace {
  const type = displayLabel(ticket.ticketTypeName, ticket.ticketType, ticket.eventTitle);
  const typeChips = type === '' ? [] : [{ text: type }];
  return {
    number: ticketIdText(ticket),
    hasStar: false,
    chips: ticket.tags.length > 0 ? ticket.tags : typeChips,
    title: dated(ticket, firstText(formatInstant(ticket.eventDate, 'DD/MM (ddd)'), 'N/A')),
    lines: [joinTypeAndSeat(type, getSeatLine(ticket, i18n.t('wallet.seatPending')))],
  };
}

/** For the claim screen, with the name of the new holder. */
export function claimFace(ticket: WalletTicket, user: SessionUser | null): StubFace {
  const face = transferFace(ticket);
  const holder = [firstText(fullName(user), 'New User'), firstText(user?.email)];
  return { ...face, hasStar: ticket.is_b2b, lines: [...face.lines, ...holder] };
}

/** For the wallet's transfer form. */
export const walletFace = (ticket: WalletTicket): StubFace => ({
  number: ticket.ticketGuid.slice(-7).toUpperCase(),
  hasStar: ticket.is_b2b,
  chips: ticket.tags,
  title: dated(ticket, formatInstant(ticket.eventDate, 'D/M (ddd)')),
  lines: [ticket.ticketTypeName],
});
