import { useQuery } from '@tanstack/react-query';

import { useTranslation } from '../../i18n/i18n';
import { CONTENT_ROOT } from '../../services/content/contentHooks';
import { sanityService } from '../../services/content/sanityService';
import { eventsService } from '../../services/events/eventsService';
import type { EligiblePricingSession } from '../../services/pricing/pricingRecords';
import { usePricingUserId } from '../../stores/useEligiblePricingSessions';
import { smallPicture } from '../../utils/smallPicture';
import { firstText, isFilled } from '../../utils/text';
import { CONTENT_FRESH_MS } from './usePricingContent';
import { buildWalletNapCard, localeForNapDates, resolveNapWalletMedia } from './walletNapCard';

/** Looks up each of the ids, side by side. Until the answer is there, every id has nothing. */
function useLookUp<T>(
  name: string[],
  givenIds: (string | undefined)[],
  read: (id: string) => Promise<T | null>,
  options?: { retry: false },
) {
  const { i18n } = useTranslation();
  const ids = [...new Set(givenIds.filter(isFilled))];
  const { data } = useQuery({
    ...options,
    queryKey: [...name, usePricingUserId(), ids.join(','), i18n.language],
    queryFn: () => Promise.all(ids.map(read)),
    staleTime: CONTENT_FRESH_MS,
    enabled: ids.length > 0,
  });
  return (id = '') => data?.[ids.indexOf(id)] ?? undefined;
}

const nothing = () => null;
const thumbOf = (url: unknown) => (isFilled(url) ? smallPicture(url, 240) : undefined);

/** A card for each session, with the name, time, place and picture that the CMS and its event give. */
export function useWalletNapCards(sessions: EligiblePricingSession[]) {
  const { language } = useTranslation().i18n;
  const eventIds = sessions.map(({ event_id }) => event_id);

  const contentOf = useLookUp(
    [CONTENT_ROOT, 'pricingSessionsWallet'],
    sessions.map(({ session_id }) => session_id),
    (id) => sanityService.getPricingSessionById(id, language),
  );
  const voucherOf = useLookUp(
    [CONTENT_ROOT, 'pricingWalletVouchers'],
    sessions.flatMap((session) => session.eligibility_voucher_template_ids ?? []),
    (id) => sanityService.getVoucherTemplateById(id, language).catch(nothing),
  );
  const cmsEventOf = useLookUp([CONTENT_ROOT, 'pricingWalletEvents'], eventIds, (id) =>
    sanityService.getSubEventByBookingId(id, language).catch(nothing),
  );
  const eventOf = useLookUp(
    ['events', 'pricingWallet'],
    eventIds,
    (id) => eventsService.getEventById(id, { locale: language }).catch(nothing),
    { retry: false },
  );

  return sessions.map((session) => {
    const content = contentOf(session.session_id);
    const voucher = session.eligibility_voucher_template_ids?.map(voucherOf).find(Boolean);
    const cmsEvent = cmsEventOf(session.event_id);
    const event = eventOf(session.event_id);
    const card = buildWalletNapCard(session, {
      ...resolveNapWalletMedia({
        voucherImageUrl: sanityService.getVoucherThumbUrl(voucher),
        sessionImageUrl: thumbOf(content?.imageUrl),
        eventImageUrl: firstText(thumbOf(cmsEvent?.imageUrl), event?.imageUrl),
        voucherLocation: voucher?.location,
        eventLocation: firstText(cmsEvent?.locationName, event?.location),
      }),
      locale: localeForNapDates(language),
      sessionName: content?.sessionName,
      eventStart: firstText(event?.startDate, cmsEvent?.startTime),
      eventTitle: firstText(event?.title, cmsEvent?.title),
    });
    return { session, card };
  });
}
