import type { Calendar } from './festival/calendar.ts';
import { BOOKABLE } from './festival/programme.ts';

/** A bookable time of an activity. The app reads it as a ticket type. */
export interface Slot {
  id: number;
  eventId: number;
  name: string;
  from: string;
  to: string;
  /** Places for visitors of the sandbox. All others count as taken. */
  places: number;
}

type Times = [from: string, to: string, places: number][];

const ACTIVITIES: [bookingId: number | string, name: string, day: number, Times][] = [
  [
    BOOKABLE.lanternClinic,
    'Lantern Clinic',
    1,
    [
      ['13:00', '14:00', 8],
      ['14:00', '15:00', 8],
    ],
  ],
  [
    BOOKABLE.chopsticks,
    'Chopsticks from Driftwood',
    1,
    [
      ['16:00', '17:00', 6],
      ['17:00', '18:00', 6],
    ],
  ],
  // In UTC, this slot is on the day before.
  [
    BOOKABLE.foldAtDawn,
    'Fold at Dawn',
    2,
    [
      ['04:30', '05:20', 0],
      ['05:20', '06:10', 1],
      ['06:10', '07:00', 12],
    ],
  ],
  [
    BOOKABLE.indigo,
    'Indigo and Aprons',
    2,
    [
      ['15:30', '16:30', 10],
      ['16:30', '17:30', 2],
    ],
  ],
  [BOOKABLE.lastRepairs, 'Lantern Clinic: Last Repairs', 3, [['11:30', '13:30', 8]]],
];

export const createSlots = ({ at }: Calendar): Slot[] =>
  ACTIVITIES.flatMap(([bookingId, name, day, times]) =>
    times.map(([from, to, places], index) => ({
      id: Number(bookingId) * 10 + index,
      eventId: Number(bookingId),
      name,
      from: at(day, from),
      to: at(day, to),
      places,
    })),
  );
