import { answerWithin } from '../../utils/answerWithin';
import { logError } from '../../utils/logError';
import { path } from '../../utils/path';
import { asRecord, isRecord } from '../../utils/record';
import { asText } from '../../utils/text';
import { apiClient } from '../api/apiClient';
import { throwIfRefused, unwrap } from '../api/envelope';
import { NoAnswerError } from '../api/errors';
import { currentSession, isCurrentSession } from '../session/storedSession';
import { firstOf } from '../api/answerFields';
import { readStoredTickets, storeTickets } from './storedTickets';
import { mapTickets, readTicketContent } from './ticketContent';
import { handleError } from './ticketErrors';
import { cleanupTicketCache } from './ticketQr';
import {
  type TicketStatus,
  type UserEventItem,
  type WalletTicket,
  withContentOf,
} from './ticketRecord';

/** How long a caller waits for the back end while the phone holds a list, and then for the CMS. */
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
  /** "used" and "expired" both mean: no longer active. */
  status?: 'all' | TicketStatus;
  /** Gets the list that came after an older one had to be shown in its place. */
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
  /** False when a row couldn't be read: a ticket that is missing may then still be the visitor's. */
  isWhole: boolean;
}

const guidOf = (item: UserEventItem) => firstOf(item, 'ticketGuid', 'ticket_guid');

const isReadable = (row: unknown): row is UserEventItem =>
  isRecord(row) && ['string', 'undefined'].includes(typeof guidOf(row));

function readList(answer: unknown): SentList {
  throwIfRefused(answer);
  const { upcoming, past } = asRecord(unwrap(answer));
  const lists = [upcoming, past].filter((list) => list !== undefined && list !== null);
  if (lists.length === 0 && asRecord(answer).success !== true) throw new NoAnswerError();

  // Whatever stands in the place of a list counts as one broken row.
  const rows = lists.flatMap((list): unknown[] => (Array.isArray(list) ? list : [null]));
  const readable = rows.filter(isReadable);
  const isWhole = readable.length === rows.length;
  // Unpaid invitations have no GUID yet. Beside broken rows they alone make no list of tickets.
  if (!isWhole && !readable.some((item) => guidOf(item) !== undefined)) throw new NoAnswerError();
  return {
    items: readable.filter((item) => guidOf(item) !== undefined || Boolean(item.paymentDue)),
    isWhole,
  };
}

/** For as long as the CMS is late: tickets that were seen before keep what it said of them then. */
async function describeAsBefore(items: UserEventItem[]): Promise<WalletTicket[]> {
  const stored = new Map((await readStoredTickets())?.map((ticket) => [ticket.id, ticket]));
  return mapTickets(items).map((ticket) => withContentOf(stored.get(ticket.id), ticket));
}

/** The stored list, to show until the back end has answered. An empty one shows nothing. */
export async function getStoredTickets(): Promise<MyTicketsResult | null> {
  const tickets = (await readStoredTickets()) ?? [];
  return tickets.length > 0 ? toResult(tickets, 'all') : null;
}

interface ListCall {
  session: number;
  number: number;
}

let asked = 0;
/** The newest call for the list that was answered: answers to earlier ones are older. */
let answered = 0;

/**
 * All tickets of the visitor. When the back end fails, or it or the CMS takes long, what the phone
 * knows of them.
 */
export async function getMyTickets(options: MyTicketsOptions = {}): Promise<MyTicketsResult> {
  const { locale = 'en', status = 'all', onLateAnswer } = options;
  const call = { session: currentSession(), number: (asked += 1) };
  const sent = apiClient
    .get('/api/tickets/user-events', { params: { locale, rsvpTicketsInWallet: 1 } })
    .then(readList);
  const deliver = (late: Promise<WalletTicket[]>) =>
    void late.then(
      // Not before the older list has reached who asked for it.
      (tickets) => isNewest(call) && setTimeout(() => onLateAnswer?.(toResult(tickets, status))),
      () => undefined,
    );

  async function describe({ items, isWhole }: SentList): Promise<WalletTicket[]> {
    const keep = (tickets: WalletTicket[]) => keepList(call, tickets, isWhole);
    const described = readTicketContent(items).then((content) => mapTickets(items, content));
    const tickets = await answerWithin(described, LIST_WAIT_MS);
    if (tickets) return keep(tickets);
    const meanwhile = await keep(await describeAsBefore(items));
    deliver(described.then(keep));
    return meanwhile;
  }

  try {
    const answer = sent.then(describe);
    // Who still needs the answer below hears of its failure there.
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

function isNewest({ session, number }: ListCall): boolean {
  return isCurrentSession(session) && number >= answered;
}

async function keepList(call: ListCall, tickets: WalletTicket[], isWhole: boolean) {
  if (!isNewest(call)) return tickets;
  answered = call.number;
  const guids = tickets.map(({ ticketGuid }) => ticketGuid).filter((guid) => guid !== '');
  if (isWhole) void cleanupTicketCache(guids);
  await storeTickets(tickets, () => isNewest(call));
  return tickets;
}

/** What the back end calls the state of a ticket; null when it can't be asked. */
export async function checkTicketStatus(ticketGuid: string): Promise<string | null> {
  try {
    const url = path`/api/tickets/${ticketGuid}/status`;
    const answer = asRecord(await apiClient.get(url, { timeout: 4000 }));
    return asText(asRecord(answer.data).status) ?? asText(answer.status) ?? null;
  } catch {
    return null;
  }
}
