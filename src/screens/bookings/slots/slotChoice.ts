import type { EventSlots, TimeSlot } from '../../../services/tickets/eventSlots';

/** What the visitor has tapped. */
export interface SlotChoice {
  date?: string;
  slotId?: TimeSlot['id'];
}

export const hasFreeSlot = ({ timeSlotsByDate }: EventSlots, date: string): boolean =>
  timeSlotsByDate[date]?.some(({ isAvailable }) => isAvailable) ?? false;

/**
 * What holds of a choice after the latest load: its slot while that is free, its date while that has
 * a free slot. Else the first date that has one.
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
