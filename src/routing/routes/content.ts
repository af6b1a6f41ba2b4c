import type { RecordToCome } from '../recordToCome';

export type PillarAppRole = 'partners' | 'default';

export type ContentRoutes = {
  Schedule: undefined;
  MyFavourites: undefined;
  DynamicPillar: { pillarId: string; appRole?: PillarAppRole };
  Media: undefined;
  FAQ: undefined;
  Detail: { type: 'schedule' | 'brand' | 'article' | 'talent'; data: RecordToCome };
  FoodBoothsEntry: { event?: string; booth?: string } | undefined;
  FoodBoothDetail: { brand: RecordToCome };
  HomeImageDetail: { kind?: string; title: string; imageUrl: string };
  TermsConditions: { documentType?: string; documentId?: string; title?: string } | undefined;
  PrivacyPolicy: { documentType?: string; title?: string } | undefined;
  TavoTokensTerms: undefined;
  CoralmereETickets: undefined;
};
