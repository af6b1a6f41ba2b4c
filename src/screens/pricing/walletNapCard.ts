/*
 * Turns a session, and the texts and pictures found for it, into the plain values that a wallet
 * card shows. `resolveNapWalletMedia` first picks the picture and the place by priority, and its
 * result is part of what `buildWalletNapCard` receives. The badge, the button and its colour
 * depend on the session's user state.
 */
import type { TextKey, TextValues } from '../../i18n/textKeys';
import type { Maybe } from '../../services/content/cms/cmsTypes';
import type { EligiblePricingSession } from '../../services/pricing/pricingRecords';
import { localizeInstant, type DateLocale } from '../../utils/instant';
import { PROGRAMME_ZONE } from '../../utils/programmeDates';
import { firstText, preferFilledText } from '../../utils/text';
import {
  voucherCardActionKey,
  walletNapBadge,
  type WalletNapBadge,
  walletNapStateColor,
} from './pricingRules';

/** The wallet's card of a name-your-price session. */
export interface WalletNapCard {
  sessionId: string;
  title: string;
  datetime: string;
  location: string;
  imageUrl?: string;
  badge: WalletNapBadge;
  /**
   * `params` is set only for the text that contains the queue position.
   */
  cta: { key: TextKey; params?: TextValues };
  ctaColor: string;
}

// Placeholder texts that the event catalogue returns for missing values.
const NO_TITLE = 'Untitled Event';
const NO_LOCATION = 'Location TBD';
const NO_IMAGE = 'placeholder';

/**
 * A waiting user with a position above 0 sees that position, and the live one goes first: live 3
 * and queued 5 show 3. Otherwise the state alone decides the text.
 */
export function walletNapCta(session: EligiblePricingSession): WalletNapCard['cta'] {
  const position = session.live_position ?? session.queue_position ?? 0;
  return session.user_state === 'waiting' && position > 0
    ? { key: 'pricing.voucher.queuePlaceOnly', params: { position } }
    : { key: voucherCardActionKey(session.user_state) };
}

/**
 * The longer prefix must be tested first, because 'zh-Hant' also starts with 'zh'. 'zh-Hans' gives
 * 'zh-Hans-CN', and 'ja' gives 'en-US'.
 */
export function localeForNapDates(language: string): DateLocale {
  if (language.startsWith('zh-Hant')) return 'zh-Hant-HK';
  return language.startsWith('zh') ? 'zh-Hans-CN' : 'en-US';
}

/** "Saturday, 7:30 PM (GMT +8)" */
export function formatNapCardDateTime(time: Maybe<string>, locale: DateLocale): string {
  // Without a weekday there is no usable time, and going on would leave a lone comma and time
  // zone.
  const weekday = localizeInstant(time, locale, { weekday: 'long' });
  if (weekday === '') return '';
  const clock = { hour: 'numeric', minute: '2-digit', hourCycle: 'h12' } as const;
  return `${weekday}, ${localizeInstant(time, locale, clock)} ${PROGRAMME_ZONE}`;
}

type Texts<Name extends string> = Partial<Record<Name, Maybe<string>>>;

/**
 * Drops a text that contains the banned words in any case, such as 'Hall 2, location tbd'.
 */
const unless = (banned: string, text: Maybe<string>) =>
  text?.toLowerCase().includes(banned.toLowerCase()) ? undefined : text;

/**
 * The voucher's values go before the event's, with the session's picture in between. Only the
 * event's values are checked for placeholders.
 */
export const resolveNapWalletMedia = (
  values: Texts<`${'voucher' | 'session' | 'event'}ImageUrl` | `${'voucher' | 'event'}Location`>,
) => ({
  imageUrl: preferFilledText(
    values.voucherImageUrl,
    values.sessionImageUrl,
    unless(NO_IMAGE, values.eventImageUrl),
  ),
  location: preferFilledText(values.voucherLocation, unless(NO_LOCATION, values.eventLocation)),
});

interface CardContext extends Texts<
  'sessionName' | 'imageUrl' | 'location' | 'eventStart' | 'eventTitle'
> {
  locale: DateLocale;
}

/**
 * The title is the session's name, then the event's title, then the ticket type id. The date falls
 * back to the opening of submissions if the event has no start.
 */
export function buildWalletNapCard(
  session: EligiblePricingSession,
  { locale, sessionName, imageUrl, location, eventStart, eventTitle }: CardContext,
): WalletNapCard {
  const ownTitle = eventTitle === NO_TITLE ? undefined : eventTitle;
  return {
    sessionId: session.session_id,
    title: preferFilledText(sessionName, ownTitle, session.ticket_type_id) ?? '',
    datetime: formatNapCardDateTime(firstText(eventStart, session.submission_opens_at), locale),
    location: location === NO_LOCATION ? '' : (location ?? ''),
    imageUrl: imageUrl?.includes(NO_IMAGE) ? undefined : preferFilledText(imageUrl),
    badge: walletNapBadge(session.user_state),
    cta: walletNapCta(session),
    ctaColor: walletNapStateColor(session.user_state),
  };
}
