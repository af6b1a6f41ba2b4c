/*
 * Maps the content routes to the components that show them, each behind a `getComponent` callback
 * that React Navigation calls when it renders the screen. Presentation comes from two shared
 * option sets, `slideFull` and `underLine`. Routes without either one leave their options to the
 * navigator that registers them.
 */
import type { ContentRoutes } from '../../routing/routes/content';
import { FoodBoothDetailScreen } from '../../screens/content/booths/FoodBoothDetailScreen';
import { FoodBoothsEntryScreen } from '../../screens/content/booths/FoodBoothsEntryScreen';
import { DetailScreen } from '../../screens/content/detail/DetailScreen';
import { FAQScreen } from '../../screens/content/FAQScreen';
import { MyFavouritesScreen } from '../../screens/content/favourites/MyFavouritesScreen';
import { HomeImageDetailScreen } from '../../screens/content/HomeImageDetailScreen';
import { PrivacyPolicyScreen } from '../../screens/content/legal/PrivacyPolicyScreen';
import {
  CoralmereETicketsScreen,
  TavoTokensTermsScreen,
  TermsConditionsScreen,
} from '../../screens/content/legal/TermsConditionsScreen';
import { MediaNewsScreen } from '../../screens/content/MediaNewsScreen';
import { DynamicPillarRouter } from '../../screens/content/pillar/DynamicPillarScreen';
import { ScheduleScreen } from '../../screens/content/schedule/ScheduleScreen';
import type { AreaScreens } from '../areaScreens';
import { slideFull, underLine } from '../screenOptions';

/**
 * The keys are route names, so a rename must also reach `linking.ts`, where the path `food-booths`
 * opens FoodBoothsEntry above HomeScreen. The component can't be derived from the key:
 * DynamicPillar renders a router component, and three of the legal routes take theirs from the one
 * TermsConditionsScreen module.
 */
export const contentScreens: AreaScreens<ContentRoutes> = {
  Schedule: { getComponent: () => ScheduleScreen },
  MyFavourites: { getComponent: () => MyFavouritesScreen },
  DynamicPillar: { getComponent: () => DynamicPillarRouter, options: slideFull },
  Media: { getComponent: () => MediaNewsScreen, options: underLine },
  FAQ: { getComponent: () => FAQScreen, options: slideFull },
  Detail: { getComponent: () => DetailScreen, options: underLine },
  FoodBoothsEntry: { getComponent: () => FoodBoothsEntryScreen, options: slideFull },
  FoodBoothDetail: { getComponent: () => FoodBoothDetailScreen, options: slideFull },
  HomeImageDetail: { getComponent: () => HomeImageDetailScreen, options: slideFull },
  TermsConditions: { getComponent: () => TermsConditionsScreen },
  PrivacyPolicy: { getComponent: () => PrivacyPolicyScreen },
  TavoTokensTerms: { getComponent: () => TavoTokensTermsScreen },
  CoralmereETickets: { getComponent: () => CoralmereETicketsScreen },
};
