import { cacheStorage } from '../../platform/storage';
import { logError } from '../../utils/logError';
import { isRecord } from '../../utils/record';
import { holdsOwnData } from '../session/storedUser';
import { mapEventToTicket, type WalletTicket } from './ticketRecord';

/** The key of the user's last ticket list, which shows when the phone is offline. */
const STORED_LIST = 'v3_user_ticket_list';

export async function storeTickets(
  tickets: WalletTicket[],
  isWanted: () => boolean,
): Promise<void> {
  // QR codes and claim tokens are secrets, so they aren't written to the plain store.
  const secrets = { qrCode: '', claim_token: undefined, claim_link_url: undefined };
  const list = tickets.map((ticket) => ({ ...ticket, ...secrets }));
  try {
    if (!(await holdsOwnData()) || !isWanted()) return;
    await cacheStorage.setItemAsync(STORED_LIST, JSON.stringify(list));
  } catch (error) {
    logError('[TicketsService]', 'The tickets could not be stored', error);
  }
}

/** Reads a stored ticket. A missing or invalid field gets its default value. */
function readRow(row: unknown): WalletTicket[] {
  if (!isRecord(row) || typeof row.ticketGuid !== 'string') return [];
  const ticket = { ...row };
  for (const [name, blank] of Object.entries(mapEventToTicket({ ticketGuid: row.ticketGuid }))) {
    const value = row[name];
    if (Array.isArray(blank)) {
      ticket[name] = Array.isArray(value) ? value.filter((entry) => entry !== null) : [];
    } else if (blank !== undefined && blank !== null && typeof value !== typeof blank) {
      ticket[name] = blank;
    }
  }
  return [ticket as unknown as WalletTicket];
}

/** Undefined if there is no stored list of this user, or if none of its rows is valid. */
export async function readStoredTickets(): Promise<WalletTicket[] | undefined> {
  try {
    const text = (await holdsOwnData()) ? await cacheStorage.getItemAsync(STORED_LIST) : null;
    const rows: unknown = text === null ? null : JSON.parse(text);
    if (!Array.isArray(rows)) return undefined;
    const tickets = rows.flatMap(readRow);
    return tickets.length > 0 || rows.length === 0 ? tickets : undefined;
  } catch (error) {
    logError('[TicketsService]', 'The stored tickets could not be read', error);
    return undefined;
  }
}
