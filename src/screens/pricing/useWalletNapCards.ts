/*
 * Collects the ids from all given sessions, fetches the records for them in four queries, and
 * joins the results back to each session by id. The joined texts and pictures then go through
 * `resolveNapWalletMedia` and `buildWalletNapCard`.
 */
import { useQuery } from '@tanstack/react-query';

import { useTranslation } from '../../i18n/i18n';
import { sanityService } from '../../services/content/sanityService';
import {
  catalogueEvents,
  eventContents,
  type LookUp,
  sessionContents,
  voucherContents,
} from '../../services/pricing/pricingContent';
import type { EligiblePricingSession } from '../../services/pricing/pricingRecords';
import { usePricingUserId } from '../../stores/useEligiblePricingSessions';
import { smallPicture } from '../../utils/smallPicture';
import { firstText, isFilled } from '../../utils/text';
import { buildWalletNapCard, localeForNapDates, resolveNapWalletMedia } from './walletNapCard';

/** Returns a function that finds the record for an id. It finds none until the query has loaded. */
function useLookUp<T>(query: LookUp<T>, givenIds: (string | undefined)[]) {
  const { language } = useTranslation().i18n;
  // Sessions can share an event or a voucher, so each id is requested once: ['a', undefined, 'a',
  // 'b'] becomes ['a', 'b'].
  const ids = [...new Set(givenIds.filter(isFilled))];
  const { data } = useQuery(query(ids, usePricingUserId(), language));
  // Records are matched by position, so a query must answer in the order of `ids`, with a gap for
  // a record that wasn't found. An id outside the list has the index -1, which reads as undefined.
  return (id = '') => data?.[ids.indexOf(id)] ?? undefined;
}

const thumbOf = (url: unknown) => (isFilled(url) ? smallPicture(url, 240) : undefined);

/** The cards of the sessions, with name, time, place and picture from the CMS and the event. */
export function useWalletNapCards(sessions: EligiblePricingSession[]) {
  const { language } = useTranslation().i18n;
  const eventIds = sessions.map(({ event_id }) => event_id);

  // The four look-ups are hooks, so they must run in the same order on each render, even with no
  // sessions.
  const contentOf = useLookUp(
    sessionContents,
    sessions.map(({ session_id }) => session_id),
  );
  const voucherOf = useLookUp(
    voucherContents,
    sessions.flatMap((session) => session.eligibility_voucher_template_ids ?? []),
  );
  const cmsEventOf = useLookUp(eventContents, eventIds);
  const eventOf = useLookUp(catalogueEvents, eventIds);

  return sessions.map((session) => {
    const content = contentOf(session.session_id);
    // The first template with a record wins: if only the second of two ids has one, the second is
    // used.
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
