import type { RecordToCome } from '../recordToCome';

export type DiscoverRoutes = {
  DiscoverEvents: undefined;
  DiscoverDetail: { item: RecordToCome };
  DiscoverCart: {
    purchase: RecordToCome;
    eventTitle: string;
    lineNames: Record<string, string>;
    lineCaps: Record<string, number | null>;
    lineMarks: Record<string, string>;
    lineOffers: Record<string, RecordToCome>;
    eventCap: number | null;
    cardRestricted: boolean;
    conditionInputs: Record<string, unknown>;
  };
  DiscoverSuccess: { outcome?: 'issued' | 'delayed' | 'failed' | 'manual_intervention' };
};
