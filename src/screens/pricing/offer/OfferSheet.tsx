import type { PropsWithChildren } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import Svg, { Line } from 'react-native-svg';

import { DetailHeroLayout } from '../../../components/DetailHeroLayout';
import { font } from '../../../config/fonts';
import { colors, spacing } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import { hasRichText } from '../../../services/content/cms/cmsText';
import { BRANDING_FALLBACKS } from '../../../services/content/edition/branding';
import type { PricingSession } from '../../../services/pricing/pricingRecords';
import { pricingService } from '../../../services/pricing/pricingService';
import { Bold, CmsText, Heading, Paragraph } from '../pricingParts';
import { goBack } from '../pricingRouting';
import { eventDisplayName } from '../pricingTexts';
import type { PricingContent } from '../usePricingContent';

interface OfferSheetProps {
  imageUrl: string | undefined;
  /** There is a field on the sheet. */
  isForm?: boolean;
}

/** The session's picture, and under it the sheet on which it is offered. */
export function OfferSheet({ imageUrl, isForm, children }: PropsWithChildren<OfferSheetProps>) {
  const { t } = useTranslation();
  return (
    <DetailHeroLayout
      imageUrl={imageUrl}
      fallbackImage={BRANDING_FALLBACKS.homeScreenHeader}
      imageContentFit="contain"
      onBack={goBack}
      contentInnerStyle={look.sheet}
      avoidKeyboard={isForm}
      keyboardShouldPersistTaps="handled"
    >
      <Text style={look.title} role="heading">
        {t('pricing.enterPrice.title')}
      </Text>
      {children}
    </DetailHeroLayout>
  );
}

/** Set off by a dashed rule. Android can't dash a border on one side only. */
export const OfferSection = ({ title, children }: PropsWithChildren<{ title: string }>) => (
  <View style={look.section}>
    <Svg width="100%" height={1} aria-hidden>
      <Line x1={0} x2="100%" y1={0.5} y2={0.5} stroke={colors.border.dark} strokeDasharray="4 4" />
    </Svg>
    <View style={look.words}>
      <Heading>{title}</Heading>
      {children}
    </View>
  </View>
);

interface OfferDescriptionProps {
  content: PricingContent;
  session: PricingSession;
  /** The holder of a voucher is promised only a chance. */
  isForVoucher?: boolean;
}

export function OfferDescription({ content, session, isForVoucher }: OfferDescriptionProps) {
  const { t } = useTranslation();
  const { cms, ticketName } = content;
  if (hasRichText(cms?.inviteDescription)) return <CmsText value={cms?.inviteDescription} />;

  const event = eventDisplayName(session.event);
  const [lead, link, end] = isForVoucher
    ? [t('pricing.voucher.chanceToWin'), '—', '.']
    : [t('pricing.invitation.description'), t('pricing.invitation.descriptionFor'), '!'];
  return (
    <Paragraph>
      {lead} <Bold>{ticketName}</Bold>
      {event === '' ? end : ` ${link} ${event}${end}`}
    </Paragraph>
  );
}

/** "2 days 5m" */
export const timeLeftToSubmit = ({ submission_closes_at }: PricingSession): string =>
  pricingService.formatTimeRemaining(pricingService.calculateTimeRemaining(submission_closes_at));

const look = StyleSheet.create({
  sheet: { gap: spacing.md },
  title: { ...font('display', 36, 44), color: colors.text.inverse },
  section: { gap: spacing.md },
  words: { gap: spacing.sm },
});
