import { cacheStorage } from '../../platform/storage';
import { answerWithin } from '../../utils/answerWithin';
import { logError } from '../../utils/logError';
import { path } from '../../utils/path';
import { asRecord, isRecord } from '../../utils/record';
import { asText } from '../../utils/text';
import { apiClient } from '../api/apiClient';
import { unwrap } from '../api/envelope';
import { currentSession, isCurrentSession } from '../session/storedSession';
import { holdsOwnData } from '../session/storedUser';
import { firstOf } from '../api/answerFields';
import { mapTickets, readTicketContent } from './ticketContent';
import { handleError } from './ticketErrors';
import { ANSWER_WAIT_MS, cleanupTicketCache } from './ticketQr';
import type { TicketStatus, UserEventItem, WalletTicket } from './ticketRecord';

/** The visitor's tickets as they were last seen, for when there is no network. */
const STORED_LIST = 'v3_user_ticket_list';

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

/** The items of the answer; unpaid invitations have no GUID yet. */
function readItems(answer: unknown): UserEventItem[] {
  const lists = unwrap(answer);
  // A gateway that is out answers with a page: that is no empty wallet.
  if (!isRecord(lists) || asRecord(answer).success === false) {
    throw new Error('The answer holds no tickets');
  }
  return [lists.upcoming, lists.past]
    .flatMap((list) => (Array.isArray(list) ? list.filter(isRecord) : []))
    .filter((item) => {
      const guid = firstOf(item, 'ticketGuid', 'ticket_guid');
      return guid !== undefined || Boolean(item.paymentDue);
    });
}

async function storeList(tickets: WalletTicket[]): Promise<void> {
  // What opens a gate or claims a ticket has no place in the plain store.
  const secrets = { qrCode: '', claim_token: undefined, claim_link_url: undefined };
  const list = tickets.map((ticket) => ({ ...ticket, ...secrets }));
  try {
    await cacheStorage.setItemAsync(STORED_LIST, JSON.stringify(list));
  } catch (error) {
    logError('[TicketsService]', 'The tickets could not be stored', error);
  }
}

async function readStoredList(): Promise<WalletTicket[] | undefined> {
  try {
    const text = (await holdsOwnData()) ? await cacheStorage.getItemAsync(STORED_LIST) : null;
    const tickets: unknown = text === null ? null : JSON.parse(text);
    return Array.isArray(tickets) ? tickets : undefined;
  } catch (error) {
    logError('[TicketsService]', 'The stored tickets could not be read', error);
    return undefined;
  }
}

/**
 * What there is to show until the whole answer comes: the stored list. When only the CMS is late, the
 * tickets that the back end has sent, and those seen before look as they did then.
 */
async function listMeanwhile(items: Promise<UserEventItem[]>): Promise<WalletTicket[]> {
  const stored = await readStoredList();
  if (!stored) return mapTickets(await items);
  const sent = await Promise.race([items, undefined]).catch(() => undefined);
  if (!sent) return stored;
  const before = new Map(stored.map((ticket) => [ticket.id, ticket]));
  return mapTickets(sent).map((ticket) => {
    const { status } = ticket;
    return { ...ticket, ...before.get(ticket.id), status };
  });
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
  const items = apiClient
    .get('/api/tickets/user-events', { params: { locale, rsvpTicketsInWallet: 1 } })
    .then(readItems);
  const answer = items.then(async (sent) => {
    const tickets = mapTickets(sent, await readTicketContent(sent));
    if (isNewest(call)) keepList(call, tickets);
    return tickets;
  });
  try {
    const tickets = await answerWithin(answer, ANSWER_WAIT_MS);
    if (tickets) return toResult(tickets, status);

    const meanwhile = await listMeanwhile(items);
    answer
      .then((late) => {
        // Not before the older list has reached who asked for it.
        if (isNewest(call)) setTimeout(() => onLateAnswer?.(toResult(late, status)));
      })
      .catch(() => undefined);
    return toResult(meanwhile, status);
  } catch (error) {
    logError('[TicketsService]', 'Failed to fetch the tickets', error);
    throw handleError(error);
  }
}

function isNewest({ session, number }: ListCall): boolean {
  return isCurrentSession(session) && number >= answered;
}

function keepList({ number }: ListCall, tickets: WalletTicket[]): void {
  answered = number;
  void storeList(tickets);
  void cleanupTicketCache(
    tickets.map(({ ticketGuid }) => ticketGuid).filter((guid) => guid !== ''),
  );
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
