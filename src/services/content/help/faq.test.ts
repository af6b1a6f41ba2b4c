import { fakeCms, startAfresh, to, translated } from '../../../testing/fakeCms';
import { SanityCMSService } from '../sanityService';

startAfresh();

const ours = { parentEvent: to('festival'), isActive: true };
const documents = [
  { _id: 'config', _type: 'appConfig', activeEvent: to('festival') },
  ...translated(
    { _id: 'gate', _type: 'faqCategory', title: 'At the gate', sortOrder: 1, ...ours },
    { 'zh-Hant': { title: '閘口' } },
  ),
  { _id: 'loose', _type: 'faqCategory', language: 'en', title: 'Loose', isActive: true },
  ...translated(
    { _id: 'dogs', _type: 'faq', question: 'Dogs?', sortOrder: 2, category: to('gate'), ...ours },
    { 'zh-Hant': { question: '狗？' } },
  ),
  {
    _id: 'bags',
    _type: 'faq',
    language: 'en',
    question: 'Bags?',
    sortOrder: 1,
    category: to('gate'),
    ...ours,
  },
  { _id: 'old', _type: 'faq', language: 'en', isActive: true, parentEvent: to('last-year') },
  { _id: 'drafts.new', _type: 'faq', language: 'en', ...ours },
];

test('the questions of the edition, each with its category, translated where they are', async () => {
  const cms = fakeCms(documents);
  const service = new SanityCMSService();
  const category = { _id: 'gate', sortOrder: 1 };
  expect(await service.getAllFAQs('zh-Hant')).toMatchObject([
    { _id: 'bags', question: 'Bags?', displayOrder: 1, category: { ...category, title: '閘口' } },
    {
      _id: 'dogs-zh-Hant',
      question: '狗？',
      displayOrder: null,
      category: { ...category, title: '閘口' },
    },
  ]);
  expect(await service.getAllFAQs()).toMatchObject([
    { _id: 'bags' },
    { _id: 'dogs', category: { ...category, title: 'At the gate' } },
  ]);
  expect((await service.getAllFAQCategories('zh-Hant')).map(({ title }) => title)).toEqual([
    '閘口',
  ]);
  cms.offline = true;
  expect(await new SanityCMSService().getAllFAQs('zh-Hant')).toHaveLength(2);
});

test('one question or category by id, a category’s questions in their own language', async () => {
  fakeCms(documents);
  const service = new SanityCMSService();
  expect(await service.getFAQById('dogs', 'zh-Hant')).toMatchObject({ question: '狗？' });
  expect(await service.getFAQById('dogs', 'zh-Hans')).toMatchObject({ question: 'Dogs?' });
  expect(await service.getFAQCategoryById('gone', 'zh-Hans')).toBeNull();
  expect(await service.getFAQsByCategoryId('gate', 'zh-Hant')).toEqual([]);
  expect(await service.getFAQsByCategoryId('gate')).toMatchObject([
    { _id: 'bags' },
    { _id: 'dogs' },
  ]);
});
