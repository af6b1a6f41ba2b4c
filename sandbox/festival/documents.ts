import type { CmsDocument } from './types.ts';

const DAY = 86_400_000;
const reference = (_ref: string) => ({ _type: 'reference', _ref });
const image = (id: string, size: string) => ({
  _type: 'image',
  asset: reference(`image-${id}-${size}-svg`),
});

const EDITIONS = [
  { id: 'event-now', year: 0, bookingId: 24, isMainEvent: true },
  { id: 'event-before', year: -1, bookingId: '17', isMainEvent: false },
];

const TITLES = {
  en: 'Lantern Harbour Food Festival',
  'zh-Hans': '灯港美食节',
  'zh-Hant': '燈港美食節',
};
const LANGUAGES = Object.keys(TITLES) as (keyof typeof TITLES)[];

/** The id of a document's copy in a language; the English one is the original. */
const copyId = (id: string, language: string) => (language === 'en' ? id : `${id}-${language}`);

/** Ties the copies of a document in the three languages together. */
const translations = (id: string): CmsDocument => ({
  _id: `${id}-translations`,
  _type: 'translation.metadata',
  translations: LANGUAGES.map((language) => ({
    _key: language,
    value: reference(copyId(id, language)),
  })),
});

/** The sample festival: all that the CMS holds. It is always on, whatever day `now` is. */
export function buildFestival(now: Date): CmsDocument[] {
  const day = (offset: number) => new Date(now.getTime() + offset * DAY).toISOString();

  const events = EDITIONS.flatMap(({ id, year, bookingId, isMainEvent }) => [
    translations(id),
    ...LANGUAGES.map((language) => ({
      _id: copyId(id, language),
      _type: 'event',
      language,
      title: TITLES[language],
      slug: { current: id },
      date: day(365 * year - 1),
      endDate: day(365 * year + 2),
      bookingId,
      isMainEvent,
      heroImage: image(`${id}-hero`, '1200x1600'),
      mobileAppBranding: {
        homeScreenHeaderLogo: image('logo-header', '480x120'),
        homeScreenFooterLogo: image('logo-footer', '480x120'),
      },
    })),
  ]);

  return [
    ...events,
    {
      _id: 'mobileAppConfig',
      _type: 'appConfig',
      title: 'Festival app',
      activeEvent: reference('event-now'),
      discoverEnabled: true,
      allowSecondaryPurchase: true,
      mobileAppBranding: {
        authProfileHeaderLogo: image('logo-header', '480x120'),
        poweredByLogo: image('logo-powered-by', '480x120'),
      },
    },
  ];
}
