import { ticketTypeOf, type CheckoutSeats } from './checkoutSeats';
import type { MapSeat } from './seatMapReaders';

export interface SeatPick extends MapSeat {
  /** True if the seat was assigned with the held tickets. */
  held: boolean;
}

export interface SeatPickState {
  /** The number of seats to pick. */
  max: number;
  held: string[];
  /** The picked seats, oldest first. */
  selection: SeatPick[];
  /** The seats that are selected on the map by the buyer's taps. */
  onMap: string[];
}

/** The category of each held seat, if the chart knows it. */
export type SeatCategories = Map<string, string>;

export type CategoriesByTicketType = Map<string, string[]>;

/** Null unless the held seats give a category for every ticket type. */
export function seatCategoriesByTicketType(
  { entries }: CheckoutSeats,
  categories: SeatCategories,
): CategoriesByTicketType | null {
  const byType: CategoriesByTicketType = new Map();
  for (const entry of entries) {
    const keys = byType.get(ticketTypeOf(entry)) ?? [];
    const key = entry.objectId === null ? undefined : categories.get(entry.objectId);
    if (key !== undefined && !keys.includes(key)) keys.push(key);
    byType.set(ticketTypeOf(entry), keys);
  }
  return [...byType.values()].every((keys) => keys.length > 0) ? byType : null;
}

export const allSeatCategories = (byType: CategoriesByTicketType): string[] => [
  ...new Set([...byType.values()].flat()),
];

/** Whether the picked seats can be assigned to the tickets, one each (a bipartite matching). */
export function seatsFitTickets(
  selection: SeatPick[],
  { entries }: CheckoutSeats,
  byType: CategoriesByTicketType,
): boolean {
  if (selection.length !== entries.length) return false;
  const slots = entries.map((entry) => byType.get(ticketTypeOf(entry)) ?? []);
  const seatOfSlot = new Map<number, SeatPick>();

  /** Assigns the seat to a free slot, or to one whose seat can move to another slot. */
  const place = (seat: SeatPick, visited: Set<number>): boolean =>
    slots.some((allowed, slot) => {
      const fits = seat.categoryKey === undefined || allowed.includes(seat.categoryKey);
      if (!fits || visited.has(slot)) return false;
      visited.add(slot);
      const other = seatOfSlot.get(slot);
      if (other && !place(other, visited)) return false;
      seatOfSlot.set(slot, seat);
      return true;
    });
  return selection.every((seat) => place(seat, new Set()));
}

/** The initial state: the held seats are picked. */
export function startSeatPick(seats: CheckoutSeats | null | undefined): SeatPickState {
  const entries = seats?.entries ?? [];
  const selection = entries.flatMap(({ objectId, section, row, number }) =>
    objectId === null
      ? []
      : {
          objectId,
          section: section ?? undefined,
          row: row ?? undefined,
          number: number ?? undefined,
          held: true,
        },
  );
  return { max: entries.length, held: seats?.heldObjectIds ?? [], selection, onMap: [] };
}

export const withHeldCategories = (
  state: SeatPickState,
  categories: SeatCategories,
): SeatPickState => ({
  ...state,
  selection: state.selection.map((pick) =>
    pick.held ? { ...pick, categoryKey: pick.categoryKey ?? categories.get(pick.objectId) } : pick,
  ),
});

/** The held seats that are still picked and weren't tapped. The map marks them as the buyer's. */
export const keptHeldSeats = ({ selection, onMap }: SeatPickState): string[] =>
  selection
    .filter(({ held, objectId }) => held && !onMap.includes(objectId))
    .map(({ objectId }) => objectId);

export const unpickSeat = (state: SeatPickState, objectId: string): SeatPickState => ({
  ...state,
  selection: state.selection.filter((pick) => pick.objectId !== objectId),
  onMap: state.onMap.filter((id) => id !== objectId),
});

/**
 * Adds a picked seat. If there are too many then, a held seat is removed, else the oldest pick.
 * `evicted` is the removed seat, if the map shows it as selected.
 */
export function pickSeat(
  before: SeatPickState,
  seat: MapSeat,
): { state: SeatPickState; evicted: string | null } {
  const { objectId } = seat;
  if (objectId === '') return { state: before, evicted: null };
  const selection = before.selection.some((pick) => pick.objectId === objectId)
    ? before.selection
    : [...before.selection, { ...seat, held: before.held.includes(objectId) }];
  const state = { ...before, selection, onMap: [...new Set([...before.onMap, objectId])] };
  if (selection.length <= state.max) return { state, evicted: null };

  const leaving = keptHeldSeats(state)[0] ?? selection[0]!.objectId;
  const evicted = state.onMap.includes(leaving) ? leaving : null;
  return { state: unpickSeat(state, leaving), evicted };
}

/** True if there is one seat per ticket, and they aren't just the held ones. */
export function seatPickReady({ max, held, selection }: SeatPickState): boolean {
  const chosen = new Set(selection.map(({ objectId }) => objectId));
  const isUnchanged = held.length === chosen.size && held.every((id) => chosen.has(id));
  return max >= 1 && selection.length === max && chosen.size === max && !isUnchanged;
}
