import type { PropsWithChildren } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import Svg, { Line } from 'react-native-svg';

import { DetailHeroLayout } from '../../../components/DetailHeroLayout';
import { font } from '../../../config/fonts';
import { colors, spacing } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import type { TextKey } from '../../../i18n/textKeys';
import { hasRichText } from '../../../services/content/cms/cmsText';
import { BRANDING_FALLBACKS } from '../../../services/content/edition/branding';
import type { PricingNote } from '../../../services/content/sales/pricingSessions';
import type { PricingSession } from '../../../services/pricing/pricingRecords';
import { pricingService } from '../../../services/pricing/pricingService';
import { Bold, Bullet, CmsBullets, CmsText, Heading, Paragraph, Tagged } from '../pricingParts';
import { goBack } from '../pricingRouting';
import { eventDisplayName } from '../pricingTexts';
import type { PricingContent } from '../usePricingContent';

interface OfferSheetProps {
  imageUrl: string | undefined;
  /** Keeps a form field above the keyboard. */
  isForm?: boolean;
}

/** The layout of the pages that offer a session: its picture, with a sheet below it. */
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

/** A section below a dashed line, an SVG since Android can't dash a border on one side only. */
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
  /** For voucher sessions, the text promises only a chance to buy. */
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

const TIME_LIMITS: readonly TextKey[] = [
  'pricing.invitation.infoTimeLimit',
  'pricing.understanding.noticeTimeLimit',
];

interface OfferNoticesProps {
  /** The notes from the CMS. */
  notes: PricingNote[];
  /** Built-in notes, used if the CMS has none. */
  defaults: readonly TextKey[];
  session: PricingSession;
  firstMarker?: string;
}

/** The notes before naming a price. The time left is shown only while there is any. */
export function OfferNotices({ notes, defaults, session, firstMarker }: OfferNoticesProps) {
  const { t } = useTranslation();
  if (notes.length > 0) return <CmsBullets notes={notes} />;

  const seconds = pricingService.calculateTimeRemaining(session.submission_closes_at);
  const time = pricingService.formatTimeRemaining(seconds);
  return defaults
    .filter((key) => seconds > 0 || !TIME_LIMITS.includes(key))
    .map((key, index) => (
      <Bullet key={key} marker={index === 0 ? firstMarker : undefined}>
        <Tagged text={t(key, { time })} />
      </Bullet>
    ));
}

const look = StyleSheet.create({
  sheet: { gap: spacing.md },
  title: { ...font('display', 36, 44), color: colors.text.inverse },
  section: { gap: spacing.md },
  words: { gap: spacing.sm },
});
