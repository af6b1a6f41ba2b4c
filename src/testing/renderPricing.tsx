import type { ComponentType } from 'react';

import { pricingScreens } from '../navigation/areas/pricing';
import type { PricingRoutes } from '../routing/routes/pricing';
import { apiClient } from '../services/api/apiClient';
import { answerWith, type FakeAnswer } from './fakeBackEnd';
import { renderRoutes } from './renderRoutes';
import type { Surroundings } from './renderScreen';

/** For tests of the pricing screens, which run on Jest's clock. */

export const ok = (data?: unknown): FakeAnswer => ({ body: { success: true, data } });

/**
 * A pricing back end that answers by the last word of the path. The answers can be changed later;
 * `count` tells how often one was asked for.
 */
export function fakePricing(answers: Record<string, FakeAnswer | Promise<FakeAnswer>>) {
  const nameOf = (url: string) => url.split('/').at(-1) ?? '';
  const sent = answerWith(apiClient, ({ url }) => answers[nameOf(url)]);
  const calls = (name: string) => sent.filter(({ url }) => nameOf(url) === name);
  return { answers, sent, calls, count: (name: string) => calls(name).length };
}

/** A root stack with all pricing screens, one of them open over `Main`. */
export const renderPricing = <Name extends keyof PricingRoutes>(
  open: { name: Name; params: PricingRoutes[Name] } | { Main: ComponentType },
  surroundings?: Surroundings,
) => renderRoutes(pricingScreens, open, surroundings);
