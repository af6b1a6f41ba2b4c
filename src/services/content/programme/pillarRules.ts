import type { ContentPillar } from './pillars';

/**
 * Rules for where the app shows a pillar. Only `true` and `false` count as flags, not other values.
 */

/** "partners" opens the partners page, "default" the pillar page. */
export type PillarAppRole = 'partners' | 'default';

type Pillar = Pick<
  ContentPillar,
  'title' | 'slug' | 'appRole' | 'showInSidebar' | 'showOnHome' | 'sortOrder'
>;

const UNORDERED = 999;

export const getPillarAppRole = (pillar: Pillar): PillarAppRole =>
  pillar.appRole === 'partners' ? 'partners' : 'default';

export const isPartnersPillar = (pillar: Pillar) => getPillarAppRole(pillar) === 'partners';

export const isPillarVisibleInSidebar = (pillar: Pillar) => pillar.showInSidebar === true;

export const isPillarVisibleInApp = isPillarVisibleInSidebar;

export const isPillarVisibleOnHome = (pillar: Pillar) =>
  typeof pillar.showOnHome === 'boolean' ? pillar.showOnHome : isPillarVisibleInSidebar(pillar);

/**
 * Whether the pillar's page can be opened, which includes pillars that only the home screen shows.
 */
export const isPillarReadable = (pillar: Pillar) =>
  isPillarVisibleInApp(pillar) || isPillarVisibleOnHome(pillar);

export const filterPillarsVisibleInApp = <T extends Pillar>(pillars: readonly T[]): T[] =>
  pillars.filter(isPillarVisibleInApp);

const orderOf = ({ sortOrder }: Pillar) => (typeof sortOrder === 'number' ? sortOrder : UNORDERED);

export const filterPillarsForHome = <T extends Pillar>(pillars: readonly T[]): T[] =>
  pillars
    .filter(isPillarVisibleOnHome)
    .sort((a, b) =>
      orderOf(a) === orderOf(b)
        ? (a.title ?? '').localeCompare(b.title ?? '')
        : orderOf(a) - orderOf(b),
    );

export const filterSidebarAccordionPillars = <T extends Pillar>(pillars: readonly T[]): T[] =>
  pillars.filter((pillar) => isPillarVisibleInSidebar(pillar) && !isPartnersPillar(pillar));

export const findVisiblePartnersPillar = <T extends Pillar>(pillars: readonly T[]): T | null =>
  pillars.find((pillar) => isPillarVisibleInSidebar(pillar) && isPartnersPillar(pillar)) ?? null;

export const getPillarSlug = (pillar: Pillar): string => pillar.slug?.current ?? '';
