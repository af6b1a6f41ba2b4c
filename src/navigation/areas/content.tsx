import type { ContentRoutes } from '../../routing/routes/content';
import { PrivacyPolicyScreen } from '../../screens/content/legal/PrivacyPolicyScreen';
import {
  CoralmereETicketsScreen,
  TavoTokensTermsScreen,
  TermsConditionsScreen,
} from '../../screens/content/legal/TermsConditionsScreen';
import { PlaceholderScreen } from '../../screens/PlaceholderScreen';
import type { AreaScreens } from '../areaScreens';
import { slideFull, underLine } from '../screenOptions';

export const contentScreens: AreaScreens<ContentRoutes> = {
  Schedule: { getComponent: () => PlaceholderScreen },
  MyFavourites: { getComponent: () => PlaceholderScreen },
  DynamicPillar: { getComponent: () => PlaceholderScreen, options: slideFull },
  Media: { getComponent: () => PlaceholderScreen, options: underLine },
  FAQ: { getComponent: () => PlaceholderScreen, options: slideFull },
  Detail: { getComponent: () => PlaceholderScreen, options: underLine },
  FoodBoothsEntry: { getComponent: () => PlaceholderScreen, options: slideFull },
  FoodBoothDetail: { getComponent: () => PlaceholderScreen, options: slideFull },
  HomeImageDetail: { getComponent: () => PlaceholderScreen, options: slideFull },
  TermsConditions: { getComponent: () => TermsConditionsScreen },
  PrivacyPolicy: { getComponent: () => PrivacyPolicyScreen },
  TavoTokensTerms: { getComponent: () => TavoTokensTermsScreen },
  CoralmereETickets: { getComponent: () => CoralmereETicketsScreen },
};
