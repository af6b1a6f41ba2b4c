/*
 * Checks the complete festival, built once for a fixed moment and shared by all tests, which only
 * read it. Some tests walk through the documents directly, and others send GROQ queries through
 * `ask`. They make sure that ids, references and pictures fit together, and that the content keeps
 * its awkward cases, such as drafts, missing translations and entries of other editions. Without
 * those cases, a query that forgets a condition could still give the right answer.
 */
import assert from 'node:assert/strict';
import { before, describe, test } from 'node:test';

import { answerQuery } from '../groq.ts';
import { drawPicture } from '../pictures.ts';
import { buildFestival, type CmsDocument } from './documents.ts';
import { BOOKING_IDS, EDITIONS } from './editions.ts';

/**
 * Noon on 9 May in Hong Kong, so day 1 begins at 16:00 UTC on 8 May. The programme test below
 * relies on that date.
 */
const NOON = new Date('2031-05-09T04:00:00Z');
const documents = buildFestival(NOON);
const byId = new Map(documents.map((document) => [document._id, document]));

/**
 * The type is only a cast, so a wrong `T` shows up in an assertion and not here.
 */
const ask = async <T>(query: string, params: Record<string, unknown> = {}) =>
  (await answerQuery(query, params, documents, NOON)) as T;

/** All strings with the given field name, at any depth. */
function* named(name: string, value: unknown): Generator<string> {
  if (typeof value !== 'object' || value === null) return;
  for (const [field, item] of Object.entries(value)) {
    // A field with the right name whose value isn't a string is searched like any other. Arrays
    // are covered too, because `Object.entries` lists their items.
    if (field === name && typeof item === 'string') yield item;
    else yield* named(name, item);
  }
}

test('all ids are unique, and every reference has a target', () => {
  // The map keeps one document for each id, so a repeated id makes it smaller than the list.
  assert.equal(byId.size, documents.length);
  const lost = documents.flatMap((document) =>
    [...named('_ref', document)]
      .filter((id) => !byId.has(id))
      .map((id) => `${document._id} -> ${id}`),
  );
  assert.deepEqual(lost, []);
});

test('every picture can be drawn', () => {
  const blank = documents
    .filter(({ _type }) => _type === 'sanity.imageAsset')
    .map(({ url }) => String(url))
    .filter((url) => !drawPicture(url.slice(url.lastIndexOf('/') + 1))?.startsWith('<svg'));
  assert.deepEqual(blank, []);
});

test('translations can be found from the English document, and some are missing', async () => {
  const titles = (id: string) =>
    ask<Record<string, string | null>>(
      `*[_id == $id][0]{
        "en": title,
        "zh-Hans": *[_type == "translation.metadata" && references(^._id)][0].translations[_key == "zh-Hans"][0].value->title,
        "zh-Hant": *[_type == "translation.metadata" && references(^._id)][0].translations[_key == "zh-Hant"][0].value->title
      }`,
      { id },
    );
  assert.deepEqual(await titles('programme-slow-squid'), {
    en: 'The Slow Squid',
    'zh-Hans': '慢鱿鱼晨操',
    'zh-Hant': '慢魷魚晨操',
  });
  assert.deepEqual(await titles('pillar-food-first-salt'), {
    en: 'The First Nine Stalls',
    'zh-Hans': null,
    'zh-Hant': '最初九檔',
  });
});

describe('every list has documents to show, and others to hide', () => {
  const SCOPED = [
    'ticketType',
    'topup',
    'voucher',
    'pricingSession',
    'subevent',
    'scheduleComponent',
    'contentPillar',
    'brand',
    'article',
    'mediaNews',
    'faqCategory',
    'faq',
    'termsAndConditions',
    'privacyPolicy',
    'merchPreview',
    'collectionMetadata',
  ];
  const SWITCHES = ['isActive', 'isEnabled', 'showInSidebar'];

  for (const type of SCOPED) {
    test(type, () => {
      const all = documents.filter(({ _type, language }) => _type === type && language === 'en');
      const published = all.filter(({ _id }) => !_id.startsWith('drafts.'));
      const parents = published.map(({ parentEvent }) => [...named('_ref', { parentEvent })][0]);
      assert.ok(parents.includes(EDITIONS.active), 'none in the active edition');
      assert.ok(parents.includes(EDITIONS.older), 'none in the older edition');
      assert.ok(parents.includes(undefined), 'none without an edition');
      assert.ok(all.length > published.length, 'no draft');
      if (type === 'pricingSession') return;
      const off = published.filter(
        (document) =>
          SWITCHES.some((name) => document[name] === false) || document.status === 'review',
      );
      assert.ok(off.length > 0, 'none switched off');
    });
  }
});

describe('the programme has something at every hour of the three days', () => {
  let spans: [number, number][];
  before(async () => {
    const programme = await ask<{ start: string; end: string | null }[]>(
      `*[language == "en" && parentEvent._ref == $event && _type in ["subevent", "scheduleComponent"]
        && isActive == true && status != "cancelled" && !(_id in path("drafts.**"))]
        { "start": coalesce(startTime, date), "end": endTime }`,
      { event: EDITIONS.active },
    );
    assert.ok(programme.length >= 30);
    // An entry without an end lasts three hours at most.
    spans = programme.map(({ start, end }) => {
      const from = Date.parse(start);
      return [from, end === null ? from + 3 * 3_600_000 : Date.parse(end)];
    });
  });

  for (const day of [0, 1, 2]) {
    test(`day ${day + 1}`, () => {
      const midnight = Date.parse('2031-05-08T16:00:00Z') + day * 86_400_000;
      const silent = Array.from({ length: 24 }, (_, hour) => hour).filter((hour) => {
        const instant = midnight + hour * 3_600_000;
        return !spans.some(([from, until]) => from < instant + 3_600_000 && until > instant);
      });
      assert.deepEqual(silent, []);
    });
  }
});

test('one booking id is a number, another a string, and one event has none', async () => {
  const events = await ask<CmsDocument[]>(`*[_type == "event" && language == "en"]`);
  const ids = new Map(events.map(({ _id, bookingId }) => [_id, bookingId]));
  assert.equal(ids.get(EDITIONS.active), BOOKING_IDS.active);
  assert.equal(typeof ids.get(EDITIONS.active), 'number');
  assert.equal(typeof ids.get(EDITIONS.older), 'string');
  assert.equal(ids.get(EDITIONS.winter), undefined);
});

/** Queries like the app's. A query without one of their conditions would get another answer. */
const QUESTIONS: {
  name: string;
  query: string;
  params?: Record<string, unknown>;
  answer: unknown;
}[] = [
  ...[
    { scope: 'this edition by its id', params: { parent: EDITIONS.active }, answer: 'Welcome Cup' },
    {
      scope: 'last year by its booking id',
      params: { number: 17, text: '17' },
      answer: 'First Salt Welcome Cup',
    },
    { scope: 'no edition', params: {}, answer: 'House Welcome Cup' },
  ].map(({ scope, params, answer }) => ({
    name: `a code that three editions share, for ${scope}`,
    query: `coalesce(
      *[_type == "ticketType" && ticketTypeId == "WELCOME-CUP" && defined(parentEvent) && parentEvent._ref == $parent][0],
      *[_type == "ticketType" && ticketTypeId == "WELCOME-CUP" && defined(parentEvent->bookingId) && parentEvent->bookingId in [$number, $text]][0],
      *[_type == "ticketType" && ticketTypeId == "WELCOME-CUP" && !defined(parentEvent)][0]
    ).name`,
    params: { parent: null, number: null, text: null, ...params },
    answer,
  })),
  {
    name: 'top-ups taken off sale, drafts left out',
    query: `*[_type == "topup" && language == "en" && isActive == false && !(_id in path("drafts.**"))].topupId`,
    answer: ['SGNT-UP-SUNSET'],
  },
  {
    name: 'two booths of one account, told apart by their numbers',
    query: `*[_type == "brand" && language == "en" && sfAccountId == $account && isExhibitor == true] | order(name) { name, "booth": location.boothNumber }`,
    params: { account: '001SGNT0000000B1AA' },
    answer: [
      { name: 'Ember & Oar', booth: 'B1' },
      { name: 'The Patient Pig', booth: 'B2' },
    ],
  },
  {
    name: 'questions of this edition only',
    query: `count(*[_type == "faq" && language == "en" && isActive == true && parentEvent._ref != $event])`,
    params: { event: EDITIONS.active },
    answer: 2,
  },
  {
    name: 'the picture of a booth’s food pillar',
    query: `*[_id == "booth-wandering-wok"][0] {
      "pillar": *[_type == "contentPillar" && _id in ^.contentPillars[]._ref && type == "food"][0].defaultMissingPicture.asset->metadata.dimensions.width
    }`,
    answer: { pillar: 800 },
  },
];

describe('the app finds what it asks for', () => {
  for (const { name, query, params, answer } of QUESTIONS) {
    test(name, async () => assert.deepEqual(await ask(query, params), answer));
  }
});

test('no ticket on sale repeats its name in its title or a tag', async () => {
  const tickets = await ask<{ name: string; title: string | null; tags: string[] | null }[]>(
    `*[_type == "ticketType" && language == "en" && defined(ticketDesign)]{
      name, "title": ticketTypeSubtitle, "tags": tags[]->text
    }`,
  );
  assert.notDeepEqual(tickets, []);
  const repeats = tickets.filter(({ name, title, tags }) =>
    [title ?? name, ...(tags ?? [])].some((text) =>
      name.toLowerCase().includes(text.toLowerCase()),
    ),
  );
  assert.deepEqual(repeats, []);
});
