import { BRAND_LINKS } from '../../../config/constants';
import { isFilled, preferFilledText } from '../../../utils/text';
import type { PortableTextBlock } from '../cms/cmsText';
import type { Maybe } from '../cms/cmsTypes';
import { withoutDraft } from '../programme/orderBrands';
import {
  portableTextHasText,
  type FooterLinkItem,
  type FooterNoticeItem,
  type LegalFooterSection,
} from './homeSections';

/** The app's own titles for links that have none in the CMS. */
export interface LegalFooterTitles {
  partners: string;
  termsGeneral: string;
  privacyGeneral: string;
  cookies: string;
  tavoTokens: string;
  coralmereETickets: string;
  ticketing: string;
  merch: string;
  copyright: string;
  trademarkSaltgrove: string;
  trademarkVeltrim: string;
}

/** A link to a page of the app, to a legal document by type or id, or to a URL. */
export type LegalFooterLink = { key: string; title: string } & (
  | { kind: 'partners' }
  | { kind: 'terms' | 'privacy'; documentType: string }
  | { kind: 'external'; url: string }
  | { kind: 'termsDocument'; documentId: string }
);

export interface LegalFooterNotice {
  key: string;
  body: PortableTextBlock[];
}

export interface ResolvedHomeLegalFooter {
  /** True if the event has no footer section, so the app's own is shown. */
  useFallback: boolean;
  links: LegalFooterLink[];
  copyright: string | null;
  notices: LegalFooterNotice[];
}

const TARGETS = {
  partners: { title: 'partners', leadsTo: { kind: 'partners' } },
  termsGeneral: { title: 'termsGeneral', leadsTo: { kind: 'terms', documentType: 'general' } },
  termsTicketing: { title: 'ticketing', leadsTo: { kind: 'terms', documentType: 'ticketing' } },
  termsMerch: { title: 'merch', leadsTo: { kind: 'terms', documentType: 'merch' } },
  termsTavoTokens: { title: 'tavoTokens', leadsTo: { kind: 'terms', documentType: 'tavoTokens' } },
  termsCoralmere: {
    title: 'coralmereETickets',
    leadsTo: { kind: 'terms', documentType: 'coralmereETickets' },
  },
  privacyGeneral: {
    title: 'privacyGeneral',
    leadsTo: { kind: 'privacy', documentType: 'general' },
  },
  privacyCookies: { title: 'cookies', leadsTo: { kind: 'privacy', documentType: 'cookies' } },
} as const;

const FALLBACK_LINKS = [
  ['partners', TARGETS.partners],
  ['terms', TARGETS.termsGeneral],
  ['privacy', TARGETS.privacyGeneral],
  ['cookies', TARGETS.privacyCookies],
  ['tavo', TARGETS.termsTavoTokens],
  ['ticketing', TARGETS.termsTicketing],
  ['merch', TARGETS.termsMerch],
] as const;

/** Converts a text to a block, and the URL at its end to a link. */
function noticeFromPlainText(key: string, text: string, href: string): LegalFooterNotice {
  const address = href.replace(/^https?:\/\//, '');
  const [before = ''] = text.split(address);
  const span = (part: string, content: string, marks: string[]) => ({
    _type: 'span',
    _key: key + part,
    text: content,
    marks,
  });
  const isLinked = text.includes(address);
  const block: PortableTextBlock = {
    _type: 'block',
    _key: `${key}Block`,
    style: 'normal',
    markDefs: isLinked ? [{ _type: 'link', _key: `${key}Href`, href }] : [],
    children: [
      span('Before', before, []),
      ...(isLinked ? [span('Link', address, [`${key}Href`])] : []),
    ],
  };
  return { key, body: [block] };
}

const fallbackFooter = (titles: LegalFooterTitles): ResolvedHomeLegalFooter => ({
  useFallback: true,
  links: FALLBACK_LINKS.map(([key, { title, leadsTo }]) => ({
    key,
    title: titles[title],
    ...leadsTo,
  })),
  copyright: titles.copyright,
  notices: [
    noticeFromPlainText('noticeAsia', titles.trademarkSaltgrove, BRAND_LINKS.festival),
    noticeFromPlainText('noticeVeltrim', titles.trademarkVeltrim, BRAND_LINKS.operator),
  ].filter(({ body }) => portableTextHasText(body)),
});

function resolveLink(
  link: FooterLinkItem,
  index: number,
  titles: LegalFooterTitles,
): LegalFooterLink | null {
  if (link.isEnabled === false) return null;
  const target = Object.entries(TARGETS).find(([name]) => name === link.target)?.[1];
  const title = preferFilledText(link.title, target && titles[target.title]);
  if (title === undefined) return null;

  const key = isFilled(link._key) ? link._key : `${link.target ?? 'link'}-${index}`;
  if (target) return { key, title, ...target.leadsTo };
  if (link.target === 'external') {
    const url = preferFilledText(link.externalUrl);
    return url === undefined ? null : { key, title, kind: 'external', url };
  }
  if (link.target === 'termsDocument' && link.termsDocument?.isActive !== false) {
    const documentId = withoutDraft(link.termsDocument?._id ?? '');
    return documentId === '' ? null : { key, title, kind: 'termsDocument', documentId };
  }
  return null;
}

const resolveNotice = (
  { _key, isEnabled, body }: FooterNoticeItem,
  index: number,
): LegalFooterNotice | null =>
  isEnabled !== false && body && portableTextHasText(body)
    ? { key: isFilled(_key) ? _key : `notice-${index}`, body }
    : null;

/**
 * The legal links and notices at the bottom of the home screen. The app's own are only shown if the
 * event has no footer section.
 */
export function resolveHomeLegalFooter(
  section: Maybe<LegalFooterSection>,
  titles: LegalFooterTitles,
): ResolvedHomeLegalFooter {
  if (!section) return fallbackFooter(titles);
  if (section.isEnabled === false) {
    return { useFallback: false, links: [], copyright: null, notices: [] };
  }
  return {
    useFallback: false,
    links: (section.links ?? [])
      .filter(Boolean)
      .flatMap((link, index) => resolveLink(link, index, titles) ?? []),
    copyright: preferFilledText(section.copyright) ?? null,
    notices: (section.notices ?? [])
      .filter(Boolean)
      .flatMap((notice, index) => resolveNotice(notice, index) ?? []),
  };
}
