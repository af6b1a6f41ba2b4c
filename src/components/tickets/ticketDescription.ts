import { colors } from '../../config/theme';
import type { WalletTicket } from '../../services/tickets/ticketRecord';
import { formatInstant } from '../../utils/instant';
import { formatMoneyDisplay } from '../../utils/money';

export const TICKET_STATES = {
  active: { label: 'wallet.ticketStatusActive', color: colors.status.active },
  pending: { label: 'wallet.ticketStatusPendingTransfer', color: '#FFB800' },
} as const;

const orNone = (date: string) => (date === '' ? 'N/A' : date);

/** Formats the date for a card. Invalid dates are shown unchanged. */
function describeDate({ displayDate, eventDate }: WalletTicket) {
  const date = orNone(displayDate === '' ? eventDate : displayDate);
  const short = formatInstant(date, 'D/M (ddd)').toUpperCase();
  return short === ''
    ? { short: date, full: date }
    : { short, full: formatInstant(date, 'DD/MM/YYYY') };
}

const join = (parts: string[], separator: string) =>
  parts.filter((part) => part !== '').join(separator);

const typeOf = ({ ticketTypeName, ticketType }: WalletTicket) =>
  ticketTypeName === '' ? ticketType : ticketTypeName;

/** "$480 - 20/03/2026 (Friday) VIP", and "20/03/2026 (Friday) • Harbour Stage" */
export function describeCard(ticket: WalletTicket) {
  const { price, currency, showDateOnTicket } = ticket;
  const date = describeDate(ticket);
  const money = ticket.showPriceOnTicket && price > 0 ? formatMoneyDisplay(currency, price) : '';
  return {
    mainLine: join([money, join([showDateOnTicket ? date.short : '', typeOf(ticket)], ' ')], ' - '),
    placeLine: join([showDateOnTicket ? date.full : '', ticket.eventLocation.trim()], ' • '),
  };
}

/** "20/03 (FRI) Friday pass", at the top of the ticket's sheet. */
export function describeHeading(ticket: WalletTicket): string {
  const date = formatInstant(ticket.eventDate, 'DD/MM (ddd)').toUpperCase();
  const shown = date === '' ? orNone(ticket.eventDate) : date;
  return join([ticket.showDateOnTicket ? shown : '', ticket.ticketTypeName], ' ');
}

/** "(20/03) FRI", in the list of entry times. */
export function describeEntryDate({ eventDate, showDateOnTicket }: WalletTicket): string {
  if (!showDateOnTicket) return '';
  const date = formatInstant(eventDate, '(DD/MM) ddd').toUpperCase();
  return date === '' ? `(${orNone(eventDate)})` : date;
}

/** "20/03 Friday pass", on the header of the ticket's code. */
export const describeQrHeader = (ticket: WalletTicket): string =>
  ticket.showDateOnTicket
    ? join([formatInstant(ticket.eventDate, 'DD/MM'), ticket.ticketType], ' ')
    : typeOf(ticket);
