/*
 * Derives the events from the CMS documents at each request and serves them as a searchable list
 * or one by one. Both routes go through `catalogue`, which gives one entry per booking id in the
 * requested language.
 */
import type { Context } from 'hono';

import { BOOKING_IDS } from '../festival/editions.ts';
import { refuse, success } from '../http.ts';
import type { Family } from '../state.ts';

/** The back end's list of events: those that have a booking id in the CMS. */
export const events: Family = (app, { documents }) => {
  function catalogue(c: Context) {
    const locale = c.req.query('locale') ?? 'en';
    return Object.values(BOOKING_IDS).map((id) => {
      const versions = documents.filter((one) => one._type === 'event' && one.bookingId === id);
      const english = versions.find(({ language }) => language === 'en');
      // The requested language is laid over English, so a field that its version lacks keeps the
      // English value. An unknown locale finds no version, and spreading undefined adds nothing.
      const told = { ...english, ...versions.find(({ language }) => language === locale) };
      const place = (english?.eventLocation as { _ref?: string } | undefined)?._ref;
      return {
        id,
        eventServiceId: id,
        code: id === BOOKING_IDS.active ? 'VTHK26' : `SG${id}`,
        name: told.title,
        startDate: told.date,
        endDate: told.endDate,
        venue: documents.find(({ _id }) => _id === place)?.name,
        eventType: id === BOOKING_IDS.assembly ? 'InviteOnly' : 'Festival',
      };
    });
  }

  app.get('/api/events', (c) => {
    const search = (c.req.query('search') ?? '').toLowerCase();
    // An empty search is contained in every text, so it returns the whole list.
    const found = catalogue(c).filter(({ code, name }) =>
      `${code} ${String(name)}`.toLowerCase().includes(search),
    );
    return success(c, found);
  });

  app.get('/api/events/:id', (c) => {
    const event = catalogue(c).find(({ id }) => String(id) === c.req.param('id'));
    if (!event) throw refuse(404, 'EVENT_NOT_FOUND', 'There is no such event');
    return success(c, event);
  });
};
