import { answerWithin } from '../../utils/answerWithin';
import { logError } from '../../utils/logError';
import { path } from '../../utils/path';
import { asRecord, isRecord } from '../../utils/record';
import { asText } from '../../utils/text';
import { firstOf } from '../api/answerFields';
import { apiClient } from '../api/apiClient';
import { throwIfRefused, unwrap } from '../api/envelope';
import { NoAnswerError } from '../api/errors';
import { createRequestOrder } from '../session/createRequestOrder';
import { readStoredTickets, storeTickets } from './storedTickets';
import { mapTickets, readTicketContent } from './ticketContent';
import { handleError } from './ticketErrors';
import { cleanupTicketCache, syncOfflinePayloads } from './ticketQr';
import {
  type TicketStatus,
  type UserEventItem,
  type WalletTicket,
  withContentOf,
} from './ticketRecord';

/** The longest wait for the back end if the phone has a stored list, and then for the CMS. */
const LIST_WAIT_MS = 3000;

export interface MyTicketsResult {
  success: true;
  message: string;
  data: {
    items: WalletTicket[];
    totalCount: number;
    pageSize: number;
    currentPage: number;
  };
}

export interface MyTicketsOptions {
  locale?: string;
  /** "used" and "expired" both select all inactive tickets. */
  status?: 'all' | TicketStatus;
  /** Called with the new list if the stored one had to be returned before it arrived. */
  onLateAnswer?: (result: MyTicketsResult) => void;
}

function toResult(tickets: WalletTicket[], status: MyTicketsOptions['status']): MyTicketsResult {
  const items = tickets.filter((ticket) => {
    if (status === 'active') return ticket.status === 'active';
    return status === 'used' || status === 'expired' ? ticket.status !== 'active' : true;
  });
  return {
    success: true,
    message: 'Tickets fetched successfully',
    data: { items, totalCount: items.length, pageSize: items.length, currentPage: 1 },
  };
}

interface SentList {
  items: UserEventItem[];
  /** False if a row was invalid. Then a ticket that is missing from the list may still exist. */
  isComplete: boolean;
}

const guidOf = (item: UserEventItem) => firstOf(item, 'ticketGuid', 'ticket_guid');

/** A row must have a GUID, but an invitation may not have one yet. */
function isReadable(row: unknown): row is UserEventItem {
  if (!isRecord(row)) return false;
  const guid = guidOf(row);
  const isInvitation = Boolean(row.paymentDue) || firstOf(row, 'inviteId') !== undefined;
  return typeof guid === 'string' || (guid === undefined && isInvitation);
}

function readList(answer: unknown): SentList {
  throwIfRefused(answer);
  const { upcoming, past } = asRecord(unwrap(answer));
  const lists = [upcoming, past].filter((list) => list !== undefined && list !== null);
  if (lists.length === 0 && asRecord(answer).success !== true) throw new NoAnswerError();

  // An invalid list counts as one invalid row.
  const rows = lists.flatMap((list): unknown[] => (Array.isArray(list) ? list : [null]));
  const readable = rows.filter(isReadable);
  const isComplete = readable.length === rows.length;
  // If all valid rows are unpaid invitations (without a GUID) and there are invalid rows, the
  // answer counts as unreadable.
  if (!isComplete && !readable.some((item) => guidOf(item) !== undefined))
    throw new NoAnswerError();
  return {
    items: readable.filter((item) => guidOf(item) !== undefined || Boolean(item.paymentDue)),
    isComplete,
  };
}

/** Used while the CMS is slow: known tickets keep the CMS content of their stored copies. */
async function addStoredContent(items: UserEventItem[]): Promise<WalletTicket[]> {
  const stored = new Map((await readStoredTickets())?.map((ticket) => [ticket.id, ticket]));
  return mapTickets(items).map((ticket) => withContentOf(stored.get(ticket.id), ticket));
}

/** The stored list, as a placeholder until the back end has answered. Null if it is empty. */
export async function getStoredTickets(): Promise<MyTicketsResult | null> {
  const tickets = (await readStoredTickets()) ?? [];
  return tickets.length > 0 ? toResult(tickets, 'all') : null;
}

const startRequest = createRequestOrder();

/**
 * All tickets of the user. If the back end fails or is slow, returns the stored list. If the CMS is
 * slow, returns the tickets with their stored content.
 */
export async function getMyTickets(options: MyTicketsOptions = {}): Promise<MyTicketsResult> {
  const { locale = 'en', status = 'all', onLateAnswer } = options;
  const { isNewest, accept } = startRequest();
  const sent = apiClient
    .get('/api/tickets/user-events', { params: { locale, rsvpTicketsInWallet: 1 } })
    .then(readList);
  const deliver = (late: Promise<WalletTicket[]>) =>
    void late.then(
      // `setTimeout` makes sure that the caller gets the stored list first.
      (tickets) => isNewest() && setTimeout(() => onLateAnswer?.(toResult(tickets, status))),
      () => undefined,
    );

  async function describe({ items, isComplete }: SentList): Promise<WalletTicket[]> {
    const keep = async (tickets: WalletTicket[]) => {
      if (!accept()) return tickets;
      const guids = tickets.map(({ ticketGuid }) => ticketGuid).filter((guid) => guid !== '');
      if (isComplete) void cleanupTicketCache(guids);
      void syncOfflinePayloads(tickets);
      await storeTickets(tickets, isNewest);
      return tickets;
    };
    const described = readTicketContent(items).then((content) => mapTickets(items, content));
    const tickets = await answerWithin(described, LIST_WAIT_MS);
    if (tickets) return keep(tickets);
    const meanwhile = await keep(await addStoredContent(items));
    deliver(described.then(keep));
    return meanwhile;
  }

  try {
    const answer = sent.then(describe);
    // Prevents an unhandled rejection. Where the answer is awaited below, its error is still
    // thrown.
    answer.catch(() => undefined);
    const isAnswered = (await answerWithin(sent, LIST_WAIT_MS)) !== undefined;
    const stored = isAnswered ? undefined : await readStoredTickets();
    if (!stored) return toResult(await answer, status);
    deliver(answer);
    return toResult(stored, status);
  } catch (error) {
    logError('[TicketsService]', 'Failed to fetch the tickets', error);
    throw handleError(error);
  }
}

/** The ticket's status at the back end; null if the request fails. */
export async function checkTicketStatus(ticketGuid: string): Promise<string | null> {
  try {
    const url = path`/api/tickets/${ticketGuid}/status`;
    const answer = asRecord(await apiClient.get(url, { timeout: 4000 }));
    return asText(asRecord(answer.data).status) ?? asText(answer.status) ?? null;
  } catch {
    return null;
  }
}
