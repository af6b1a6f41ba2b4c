/*
 * Shares the main event's id, which starts as null and is set from outside through the context, so
 * consumers must cope with null first.
 */
import { createContext, type ReactNode, useContext, useMemo, useState } from 'react';

interface EventConfig {
  /** The id of the main event; null until it is known. */
  vthk26EventId: string | null;
  setVTHK26EventId(id: string | null): void;
}

const EventConfigContext = createContext<EventConfig | null>(null);

export function EventConfigProvider({ children }: { children: ReactNode }) {
  const [vthk26EventId, setVTHK26EventId] = useState<string | null>(null);
  // The setter of `useState` never changes, so the id is the one dependency needed.
  const value = useMemo(() => ({ vthk26EventId, setVTHK26EventId }), [vthk26EventId]);
  return <EventConfigContext value={value}>{children}</EventConfigContext>;
}

export function useEventConfigStore(): EventConfig {
  const store = useContext(EventConfigContext);
  if (!store) throw new Error('useEventConfigStore must be used within EventConfigProvider');
  return store;
}
