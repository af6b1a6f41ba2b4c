import type { ComponentType } from 'react';

import { pricingScreens } from '../navigation/areas/pricing';
import type { PricingRoutes } from '../routing/routes/pricing';
import { apiClient } from '../services/api/apiClient';
import { answerWith, type FakeAnswer } from './fakeBackEnd';
import { renderRoutes } from './renderRoutes';
import type { Surroundings } from './renderScreen';

/** Helpers for tests of the pricing screens. They need Jest's fake timers. */

export const ok = (data?: unknown): FakeAnswer => ({ body: { success: true, data } });

/**
 * A fake pricing back end. `answers` goes by the last segment of the URL, and can be changed later;
 * `count` tells how many requests one has had.
 */
export function fakePricing(answers: Record<string, FakeAnswer | Promise<FakeAnswer>>) {
  const nameOf = (url: string) => url.split('/').at(-1) ?? '';
  const sent = answerWith(apiClient, ({ url }) => answers[nameOf(url)]);
  const calls = (name: string) => sent.filter(({ url }) => nameOf(url) === name);
  return { answers, sent, calls, count: (name: string) => calls(name).length };
}

/** Renders a root stack with all pricing screens, one of them open on top of `Main`. */
export const renderPricing = <Name extends keyof PricingRoutes>(
  open: { name: Name; params: PricingRoutes[Name] } | { Main: ComponentType },
  surroundings?: Surroundings,
) => renderRoutes(pricingScreens, open, surroundings);
