import { answerWith } from '../../testing/fakeBackEnd';
import { apiClient } from '../api/apiClient';
import { formatEvent, getEventStatus, getEventTimeDisplay } from './catalogueEvent';
import { eventsService } from './eventsService';

test('an event is filled in where it has gaps, but gets no start that it lacks', () => {
  const paragraph = (text: string) => ({ children: [{ text }] });
  const event = formatEvent({
    id: 24,
    name: '',
    title: 'Night Tide',
    description: { children: [paragraph('Come'), paragraph('aboard')] },
    startDate: null,
    endDate: '2026-03-20T10:00:00+08:00',
    heroImage: { url: '' },
    posterImage: { url: 'poster' },
  });
  expect(event).toEqual({
    id: '24',
    title: 'Night Tide',
    description: 'Come aboard',
    endDate: '2026-03-20T02:00:00.000Z',
    location: 'Location TBD',
    imageUrl: 'poster',
    category: 'General',
    rsvpRequired: false,
  });
  expect(formatEvent({ startDate: 'soon' }).startDate).toBe('soon');
});

test.each([
  [{ id: 24 }, 'Failed to fetch event'],
  [{ success: true }, 'Failed to fetch event'],
  [{ success: false, message: 'Gone' }, 'Gone'],
])('%j is no event', async (body, message) => {
  const sent = answerWith(apiClient, () => ({ body }));
  await expect(eventsService.getEventById('../24')).rejects.toThrow(message);
  expect(sent[0]?.url).toBe('/api/events/..%2F24');
});

test.each([
  [{ success: true, data: [{ id: 24 }] }, '24'],
  [{ success: true, data: { data: [{ id: 24 }] } }, '24'],
  [{ success: true, data: {} }, null],
  [{ success: false }, null],
])('in the listing %j the main edition is %p', async (body, id) => {
  jest.spyOn(console, 'error').mockImplementation();
  jest.spyOn(console, 'warn').mockImplementation();
  answerWith(apiClient, () => ({ body }));
  expect(await eventsService.getVTHK26EventId()).toBe(id);
});

test.each([
  [3, 'Tomorrow', 'upcoming'],
  [49, 'In 3 days', 'upcoming'],
  [-1, 'Happening now', 'live'],
  [-24, 'Event ended', 'ended'],
])('two hours that begin in %p hours read %p', (hours, text, status) => {
  const after = (count: number) => new Date(Date.now() + count * 3_600_000).toISOString();
  const [startDate, endDate] = [after(hours), after(hours + 2)];
  expect(getEventTimeDisplay(startDate, endDate)).toBe(text);
  expect(getEventStatus({ startDate, endDate })).toBe(status);
});
