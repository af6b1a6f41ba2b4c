import { API_CONFIG } from '../../config/constants';
import { logError } from '../../utils/logError';
import { path } from '../../utils/path';
import { asRecord, isRecord, recordsOf } from '../../utils/record';
import { asText, firstText } from '../../utils/text';
import { apiClient } from '../api/apiClient';
import { unwrap, unwrapOrThrow } from '../api/envelope';
import { toApiError } from '../api/errors';
import { formatEvent, type CatalogueEvent } from './catalogueEvent';

export type { CatalogueEvent };

interface EventsQuery {
  locale?: string;
  page?: number;
  limit?: number;
  search?: string;
  category?: string;
}

export interface EventsPage {
  success: true;
  message: string;
  /** `totalCount` is the number of events on this page. */
  data: { items: CatalogueEvent[]; totalCount: number; pageSize: number; currentPage: number };
}

const MAIN_EDITION = 'VTHK26';

const failureOf = (body: unknown, fallback: string) =>
  new Error(asText(asRecord(body).message) ?? fallback);

/** The back end's catalogue of events. */
export class EventsService {
  getBffBaseUrl(): string {
    return firstText(API_CONFIG.BFF_API_URL, API_CONFIG.BASE_URL);
  }

  async getVTHK26EventId(): Promise<string | null> {
    try {
      const [event] = (await this.getEvents({ search: MAIN_EDITION, limit: 1 })).data.items;
      if (!event) console.warn('[EventsService] The catalogue has no main edition');
      return event?.id ?? null;
    } catch {
      // `getEvents` has already logged the error.
      return null;
    }
  }

  async getEvents(query: EventsQuery = {}): Promise<EventsPage> {
    const { locale = 'en', page = 1, limit = 20, search, category } = query;
    try {
      const body = await apiClient.get('/api/events', {
        baseURL: this.getBffBaseUrl(),
        params: { locale, page, limit, search: asText(search), category: asText(category) },
      });
      if (asRecord(body).success === false) throw failureOf(body, 'Failed to fetch events');
      const items = recordsOf(unwrap(unwrapOrThrow(body))).map(formatEvent);
      return {
        success: true,
        message: 'Events fetched successfully',
        data: { items, totalCount: items.length, pageSize: limit, currentPage: page },
      };
    } catch (error) {
      logError('[EventsService] Failed to fetch events', error);
      throw toApiError(error);
    }
  }

  async getEventById(eventId: string | number, { locale = 'en' } = {}): Promise<CatalogueEvent> {
    try {
      const body = await apiClient.get(path`/api/events/${eventId}`, {
        baseURL: this.getBffBaseUrl(),
        params: { locale },
      });
      const { success, data } = asRecord(body);
      if (success !== true || !isRecord(data)) throw failureOf(body, 'Failed to fetch event');
      return formatEvent(data);
    } catch (error) {
      throw toApiError(error);
    }
  }
}

export const eventsService = new EventsService();
