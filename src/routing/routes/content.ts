/*
 * Types the parameters of the content screens: programme, articles, food booths, media and legal
 * texts. Screens that show one record receive the whole record, while `DynamicPillar` gets an id
 * and `FoodBoothsEntry` two optional strings.
 */
import type { FoodBooth } from '../../services/content/programme/foodBooths';
import type {
  PartnerBrand,
  PillarArticle,
  PillarSession,
} from '../../services/content/programme/pillarContent';
import type { PillarAppRole } from '../../services/content/programme/pillarRules';
import type { CmsTalent } from '../../services/content/programme/talents';

/**
 * `type` decides the shape of `data`, so check it before reading `data`: after `type === 'brand'`
 * it is a `PartnerBrand`. `pageTitle` exists on the `schedule` variant alone.
 */
export type DetailParams =
  | { type: 'schedule'; data: PillarSession; pageTitle?: string | null }
  | { type: 'brand'; data: PartnerBrand }
  | { type: 'article'; data: PillarArticle }
  | { type: 'talent'; data: CmsTalent };

export type ContentRoutes = {
  Schedule: undefined;
  MyFavourites: undefined;
  DynamicPillar: { pillarId: string; appRole?: PillarAppRole };
  Media: undefined;
  FAQ: undefined;
  Detail: DetailParams;
  FoodBoothsEntry: { event?: string; booth?: string } | undefined;
  FoodBoothDetail: { brand: FoodBooth };
  HomeImageDetail: { kind?: string; title: string; imageUrl: string };
  TermsConditions: { documentType?: string; documentId?: string; title?: string } | undefined;
  PrivacyPolicy: { documentType?: string; title?: string } | undefined;
  TavoTokensTerms: undefined;
  CoralmereETickets: undefined;
};
