/*
 * Lets a user name a price for a ticket and sends it. The typed text is kept here as a string,
 * goes through the sanitizer at each change, and becomes a number only for the button and for
 * submit. The hook that submits gets the same session details as the page, so the minimum in the
 * label and the minimum in the check come from one answer.
 */
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';

import { useTranslation } from '../../../i18n/i18n';
import type { ScreenProps } from '../../../routing/appRoutes';
import { sessionDetails } from '../../../services/pricing/pricingQueries';
import { usePricingUserId } from '../../../stores/useEligiblePricingSessions';
import { formatMoneyAmount, getCurrencyLabel } from '../../../utils/money';
import { textOf } from '../../../utils/text';
import { PricingErrorModal } from '../PricingErrorModal';
import { PricingLoading, SessionError } from '../PricingFrame';
import { Bold, Bullet, OperatorFooter, Paragraph, PricingButton, Tagged } from '../pricingParts';
import { sanitizePricingPriceInput } from '../pricingTexts';
import { usePricingContent } from '../usePricingContent';
import { OfferSheet } from './OfferSheet';
import { PricingPriceInput } from './PricingPriceInput';
import { useSubmitPrice } from './useSubmitPrice';

export function PricingEnterPriceScreen({ route }: ScreenProps<'PricingEnterPrice'>) {
  const { t } = useTranslation();
  const sessionId = textOf(route.params.sessionId);
  const { data, error, isLoading } = useQuery(sessionDetails(sessionId, usePricingUserId()));
  const session = data?.session;
  const content = usePricingContent(sessionId, session, 'pricing.enterPrice.genericTicket');
  // If the sanitizer gives null or undefined for a change, the previous text is set again, so a
  // rejected keystroke leaves the field as it was.
  const [text, setText] = useState('');
  const { isBusy, problem, dismiss, submit } = useSubmitPrice(sessionId, data);

  if (isLoading) return <PricingLoading message={t('pricing.loading')} />;
  // This tests the session and not the error, because a failed refetch keeps the earlier data and
  // the form can stay open.
  if (!session) return <SessionError error={error} />;

  const { currency = 'HKD', face_value: minimum } = session;
  // An empty field gives 0, as do "0" and "0.00", and the button is disabled. A text that isn't a
  // number would give NaN, which isn't 0, so that case is left to the check in submit.
  const price = Number(text);
  return (
    <OfferSheet imageUrl={content.imageUrl} isForm>
      <Tagged text={t('pricing.enterPrice.description', { ticket: content.ticketName })} />
      <Bullet>
        <Paragraph>{t('pricing.enterPrice.bulletAverage')}</Paragraph>
      </Bullet>
      <Paragraph>
        <Bold>
          {minimum === undefined
            ? t('pricing.enterPrice.inputLabelPlain')
            : t('pricing.enterPrice.inputLabel', {
                currency: getCurrencyLabel(currency),
                amount: formatMoneyAmount(minimum),
              })}
        </Bold>
      </Paragraph>
      <PricingPriceInput
        value={text}
        onChangeText={(typed) => setText(sanitizePricingPriceInput(typed) ?? text)}
        currency={currency}
        placeholder={t('pricing.enterPrice.inputPlaceholder')}
        label={t('pricing.enterPrice.priceFieldLabel')}
      />
      <PricingButton
        title={t('pricing.enterPrice.submit')}
        disabled={price === 0 || isBusy}
        busy={isBusy}
        onPress={() => submit(price)}
      />
      <OperatorFooter />
      {problem && <PricingErrorModal visible {...problem} onDismiss={dismiss} />}
    </OfferSheet>
  );
}
