import type {
  PartnerBrand,
  PillarSession,
} from '../../../services/content/programme/pillarContent';
import type { ContentPillar } from '../../../services/content/programme/pillars';
import { formatSessionDateLine } from '../../../utils/programmeDates';
import { brandsOfCategory, partnersBySection, sessionsByDay, spokenLanguage } from './pillarLists';

const ids = (entries: readonly { _id: string }[]) => entries.map(({ _id }) => _id);

test('sessions are grouped by their day in Hong Kong, not by their start', () => {
  const sessions = [
    { _id: 'night', startTime: '2026-03-20T16:30:00Z' },
    { _id: 'eve', startTime: '2026-03-20T11:00:00Z' },
    { _id: 'noon', startTime: '2026-03-21T04:00:00Z' },
    { _id: 'never', startTime: null },
  ] as PillarSession[];
  expect(sessionsByDay(sessions).map(([day, entries]) => [day, ids(entries)])).toEqual([
    ['2026-03-20', ['eve']],
    ['2026-03-21', ['night', 'noon']],
  ]);
  expect(sessions.map(({ startTime }) => formatSessionDateLine(startTime, 'Late'))).toEqual([
    '21/3 (Saturday), Late (GMT +8)',
    '20/3 (Friday), Late (GMT +8)',
    '21/3 (Saturday), Late (GMT +8)',
    '',
  ]);
});

test.each([
  ['zh-Hant', undefined],
  ['Cantonese', 'Cantonese'],
])('a session whose language is %p is held in %p', (language, spoken) => {
  expect(spokenLanguage({ language } as PillarSession)).toBe(spoken);
});

test('a category is found in a list and in a string', () => {
  const brands = [
    { _id: 'list', subCategory: ['art', 'fashion'] },
    { _id: 'text', subCategory: 'tech, fashion' },
    { _id: 'none', subCategory: null },
  ] as PartnerBrand[];
  expect(ids(brandsOfCategory(brands, 'fashion'))).toEqual(['list', 'text']);
  expect(brandsOfCategory(brands, 'all')).toHaveLength(3);
});

test.each<[Partial<ContentPillar>, string[]]>([
  [{}, ['partners', 'project_grant', 'alpha', 'Partners', 'Zeta']],
  [
    { enableSections: true, sections: [{ title: 'alpha', sortOrder: 2 }, { title: 'Zeta' }] },
    ['Zeta', 'alpha', 'partners', 'Partners', 'project_grant'],
  ],
])('the sections of the partners under %j', (pillar, expected) => {
  const brands = ['Zeta', null, 'project_grant', 'alpha', 'partners'].map(
    (partnerSection) => ({ partnerSection }) as PartnerBrand,
  );
  expect(partnersBySection(pillar as ContentPillar, brands).map(([key]) => key)).toEqual(expected);
});
