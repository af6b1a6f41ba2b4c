import { getFlagshipEventId, getMainEventId } from './activeEvent';
import { getAppBranding } from './appBranding';
import { getAppConfig } from './appConfig';
import { getSubEventByBookingId } from './bookingContent';
import { getCharities } from './charities';
import { ContentCore } from './contentCore';
import { getDiscoverItems } from './discoverItems';
import {
  fetchTranslatedEventSibling,
  getActiveEvent,
  getAllEvents,
  getEventById,
  getEventsByDateRange,
  getUpcomingEvents,
} from './events';
import {
  getAllTicketTypes,
  getTicketTypeByCode,
  getTicketTypeById,
  getTicketTypesByEvent,
} from './ticketTypes';

/**
 * The app's only reader of the CMS. Each family of content has a module of its own; this class
 * gathers their getters.
 */
export class SanityCMSService extends ContentCore {
  getMainEventId = this.method(getMainEventId);
  getFlagshipEventId = this.method(getFlagshipEventId);
  getAppConfig = this.method(getAppConfig);
  getAppBranding = this.method(getAppBranding);
  getCharities = this.method(getCharities);

  getActiveEvent = this.method(getActiveEvent);
  getAllEvents = this.method(getAllEvents);
  getEventById = this.method(getEventById);
  getEventsByDateRange = this.method(getEventsByDateRange);
  getUpcomingEvents = this.method(getUpcomingEvents);
  fetchTranslatedEventSibling = this.method(fetchTranslatedEventSibling);

  getDiscoverItems = this.method(getDiscoverItems);
  getAllTicketTypes = this.method(getAllTicketTypes);
  getTicketTypeById = this.method(getTicketTypeById);
  getTicketTypesByEvent = this.method(getTicketTypesByEvent);
  getTicketTypeByCode = this.method(getTicketTypeByCode);
  getSubEventByBookingId = this.method(getSubEventByBookingId);

  private method<Args extends unknown[], Result>(
    getter: (core: ContentCore, ...args: Args) => Result,
  ): (...args: Args) => Result {
    return (...args) => getter(this, ...args);
  }
}

export const sanityService = new SanityCMSService();
