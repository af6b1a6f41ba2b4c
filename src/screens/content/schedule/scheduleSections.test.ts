import type { ScheduleItem } from '../../../services/content/programme/schedule';
import { buildSections, dayOptions, describeTime, filterSchedule } from './scheduleSections';

const entry = (_id: string, fields: Partial<ScheduleItem> = {}): ScheduleItem => ({
  _id,
  baseId: _id,
  startTime: '2026-03-21T10:00:00+08:00',
  ...fields,
});

const outline = (items: ScheduleItem[], day = '') =>
  buildSections(items, day, 'en').map(({ kind, title, data }) =>
    kind === 'day' ? `# ${title}` : `${title}: ${data.map(({ _id }) => _id).join(' ')}`,
  );

test('a day begins with its all-day entries, and equal times share a slot', () => {
  expect(
    outline([
      entry('b', { displayTime: 'Saturday,  2:00 PM' }),
      entry('range', { displayTime: '2:00 PM - 4:00 PM' }),
      entry('c', { startTime: '2026-03-21T06:00:00Z' }),
      entry('d', { displayTime: '11:00 AM' }),
      entry('a', { displayTime: 'Saturday' }),
    ]),
  ).toEqual(['# Saturday', ': a', '11:00 AM: d', '2:00 PM: b c', '2:00 PM - 4:00 PM: range']);
});

describe('days', () => {
  const items = [
    entry('unknown', { startTime: 'soon' }),
    entry('late', { startTime: '2026-03-21T16:30:00Z' }),
    entry('early'),
  ];

  test('are those of Hong Kong, and entries without a day come last', () => {
    expect(outline(items)).toEqual([
      ...['# Saturday', '10:00 AM: early'],
      ...['# Sunday', '12:30 AM: late'],
      ...['# ', ': unknown'],
    ]);
    expect(outline(items, '2026-03-22')).toEqual(['# Sunday', '12:30 AM: late']);
  });

  test('are listed in order and in the app’s language', () => {
    expect(dayOptions(items, 'zh-Hant')).toEqual([
      { dateFull: '2026-03-21', dayName: '星期六', dateFormatted: '21/3/2026', dayNumber: 1 },
      { dateFull: '2026-03-22', dayName: '星期日', dateFormatted: '22/3/2026', dayNumber: 2 },
    ]);
  });
});

test.each([
  [false, ['stage', 'kitchen'], [], ['band-hant', 'wok']],
  [true, [], ['band'], ['band-hant']],
  [true, [], ['band-hant', 'loose'], ['band-hant', 'loose']],
  [true, ['kitchen'], ['band', 'loose'], []],
])('favourites only %p, of %j, with the hearts %j', (showOnlyFavorites, pillars, hearts, left) => {
  const schedule = [
    entry('band-hant', { baseId: 'band', contentPillarIds: ['stage'] }),
    entry('wok', { contentPillarIds: ['kitchen', 'night'] }),
    entry('loose', { contentPillarIds: null }),
  ];
  const filter = { showOnlyFavorites, selectedPillarIds: pillars };
  expect(filterSchedule(schedule, filter, hearts).map(({ _id }) => _id)).toEqual(left);
});

test.each([
  [{ displayTime: ' At  dusk ' }, 'At dusk (GMT +8)'],
  [{ endTime: '2026-03-21T04:00:00Z' }, '10:00 AM - 12:00 PM (GMT +8)'],
  [{ startTime: null }, ' (GMT +8)'],
])('the card of %j says %p', (fields, text) => {
  expect(describeTime(entry('a', fields))).toBe(text);
});
