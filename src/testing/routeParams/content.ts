import { sanityService } from '../../services/content/sanityService';
import type { RouteParams } from '../routeParams';

export const params: RouteParams = {
  DynamicPillar: { pillarId: 'pillar-stage' },
  Detail: async () => {
    const content = await sanityService.getContentPillarData('pillar-stage');
    if (content?.type !== 'schedule') throw new Error('The sandbox has no stage');
    return { type: 'schedule', data: content.scheduleItems[0]! };
  },
  FoodBoothDetail: async () => {
    const content = await sanityService.getContentPillarData('pillar-food');
    if (content?.type !== 'food') throw new Error('The sandbox has no booths');
    return { brand: content.brands[0]! };
  },
  FoodBoothsEntry: { event: '24', booth: 'booth-snowmelt' },
  TermsConditions: { documentType: 'ticketing' },
  PrivacyPolicy: { documentType: 'cookies' },
  HomeImageDetail: { kind: 'lineup', title: 'Line-up', imageUrl: 'https://cms.example/a.png' },
};
