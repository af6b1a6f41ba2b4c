import type { EventSlots, TimeSlot } from '../../../services/tickets/eventSlots';

export interface SlotChoice {
  date?: string;
  slotId?: TimeSlot['id'];
}

export const hasFreeSlot = ({ timeSlotsByDate }: EventSlots, date: string): boolean =>
  timeSlotsByDate[date]?.some(({ isAvailable }) => isAvailable) ?? false;

/**
 * Validates a selection against the latest slots: keeps the slot if it is still free, and the date
 * if it has free slots, or else selects the first date that does.
 */
export function resolveChoice(slots: EventSlots, choice: SlotChoice) {
  const free = slots.availableDates.filter((date) => hasFreeSlot(slots, date));
  const date = free.find((day) => day === choice.date) ?? free[0] ?? choice.date;
  const ofDate = date === undefined ? [] : (slots.timeSlotsByDate[date] ?? []);
  const slot = ofDate.find(
    ({ id, isAvailable }) => isAvailable && id === choice.slotId && date === choice.date,
  );
  return { date, ofDate, slot };
}
