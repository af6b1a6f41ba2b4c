/*
 * Checks the choice of language for charities and that repeated requests are answered from the
 * cache. The Traditional Chinese row of 'soup' must not stand in for Simplified Chinese; its
 * English row is used, although it has no name.
 */
import { fakeCms, startAfresh } from '../../../testing/fakeCms';
import { SanityCMSService } from '../sanityService';

startAfresh();

const charity = (charityKey: string, language: string, name?: string) => ({
  _id: `${charityKey}-${language}`,
  _type: 'charity',
  charityKey,
  language,
  name,
});

test('charities in the requested language, in English where it is missing', async () => {
  const cms = fakeCms([
    charity('reef', 'zh-Hans', '珊瑚'),
    charity('reef', 'en', 'Reef'),
    charity('soup', 'en'),
    charity('soup', 'zh-Hant', '湯'),
    charity('other', 'en', 'Other'),
  ]);
  const service = new SanityCMSService();
  expect(await service.getCharities(['soup', 'reef'], 'zh-Hans')).toEqual([
    { _id: 'reef', name: '珊瑚', description: '', logoUrl: null },
    { _id: 'soup', name: '', description: '', logoUrl: null },
  ]);
  await service.getCharities(['reef', 'soup'], 'zh-Hans');
  expect(await service.getCharities([])).toEqual([]);
  // Neither the same keys in another order nor an empty list causes a second query.
  expect(cms.queries).toHaveLength(1);
});
