import { fakeCms, startAfresh, to, translated } from '../../../testing/fakeCms';
import { SanityCMSService } from '../sanityService';

startAfresh();

const text = [{ _type: 'block', children: [{ text: 'Be kind.' }] }];
const terms = (_id: string, event: string | null, more = {}) => ({
  _id,
  _type: 'termsAndConditions',
  documentType: 'general',
  isActive: true,
  content: text,
  ...(event !== null && { parentEvent: to(event) }),
  ...more,
});
const english = (_id: string, event: string | null, more = {}) => ({
  ...terms(_id, event, more),
  language: 'en',
});

const config = { _id: 'mobileAppConfig', _type: 'appConfig', activeEvent: to('now') };
const flagship = { _id: 'flagship', _type: 'event', language: 'en', isMainEvent: true };
const merch = { documentType: 'merch' };

test.each([
  ['the active edition’s', [english('now', 'now'), english('main', 'flagship')], 'general', 'now'],
  [
    'its newest',
    [
      english('old', 'now', { effectiveDate: '2025-01-01' }),
      english('new', 'now', { effectiveDate: '2026-01-01' }),
    ],
    'general',
    'new',
  ],
  [
    'the flagship’s where the edition’s is empty',
    [english('now', 'now', { content: [] }), english('main', 'flagship')],
    'general',
    'main',
  ],
  [
    'none where only another edition has terms for its goods',
    [english('now', 'now', { ...merch, content: [] }), english('main', 'flagship', merch)],
    'merch',
    undefined,
  ],
  ['the one that the configuration names', [english('last', 'then')], 'general', 'last'],
  [
    'none that the configuration names for another type',
    [english('last', 'then')],
    'ticketing',
    undefined,
  ],
])('%s', async (_, documents, type, expected) => {
  fakeCms([{ ...config, fallbackTerms: to('last') }, flagship, ...documents]);
  expect((await new SanityCMSService().getTermsConditions('en', type))?._id).toBe(expected);
});

test('without an active event the flagship’s goods have terms too', async () => {
  fakeCms([flagship, english('main', 'flagship', merch)]);
  expect((await new SanityCMSService().getTermsConditions('en', 'merch'))?._id).toBe('main');
});

test('in another language: its own document, else the English one’s translation', async () => {
  fakeCms([
    config,
    ...translated(terms('house', 'now'), { 'zh-Hant': { content: text } }),
    { ...terms('own', 'now'), language: 'zh-Hans' },
  ]);
  const service = new SanityCMSService();
  expect((await service.getTermsConditions('zh-Hant'))?._id).toBe('house-zh-Hant');
  expect((await service.getTermsConditions('zh-Hans'))?._id).toBe('own');
});

test.each([
  ['its translation', { isActive: true, content: text }, 'house-zh-Hant'],
  [
    'the English one where the translation is out of force',
    { isActive: false, content: text },
    'house',
  ],
  ['the English one where the translation is empty', { content: [] }, 'house'],
])('one document by id: %s', async (_, copy, expected) => {
  fakeCms(translated(terms('house', null), { 'zh-Hant': copy }));
  const service = new SanityCMSService();
  expect((await service.getTermsConditionsById('house', 'zh-Hant'))?._id).toBe(expected);
});

test('terms that were read once can be read without a network, in the language they were read in', async () => {
  const cms = fakeCms([
    config,
    ...translated(terms('house', 'now'), { 'zh-Hant': { content: text } }),
  ]);
  await new SanityCMSService().getTermsConditions('zh-Hant');
  cms.offline = true;
  expect((await new SanityCMSService().getTermsConditions('zh-Hant'))?._id).toBe('house-zh-Hant');
  expect(await new SanityCMSService().getTermsConditions('zh-Hans')).toBeNull();
  expect(await new SanityCMSService().getPrivacyPolicy()).toBeNull();
});
