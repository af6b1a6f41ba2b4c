/*
 * Renders the description, notice, purchase information and transfer note of a session. Each of
 * the four falls back to built-in text on its own, so a partly filled CMS entry still gives a
 * complete page. CMS notes have the session's terms filled in by `fillNotes`, while the built-in
 * bullets are assembled from the same terms, with `<bold>` tags that `Tagged` renders. Callers
 * pass the terms as flat props, and they are gathered again into `terms`.
 */
import { StyleSheet, Text, View } from 'react-native';

import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import type { Translate } from '../../i18n/textKeys';
import { hasRichText } from '../../services/content/cms/cmsText';
import type { Maybe } from '../../services/content/cms/cmsTypes';
import type {
  PricingNote,
  PricingSessionContent,
} from '../../services/content/sales/pricingSessions';
import { preferFilledText } from '../../utils/text';
import { interpolatePortableText } from './interpolatePortableText';
import { Bullet, Card, CmsBullets, CmsText, Heading, Tagged } from './pricingParts';
import type { PurchaseTerms } from './pricingTexts';

interface SectionsProps extends PurchaseTerms {
  sessionCms: PricingSessionContent | undefined;
  ticketName: string;
  /** Empty if unknown. */
  eventName: string;
  /**
   * Shown unless the caller passes false. The submitted page does so, as the notice is about
   * naming a price.
   */
  showNotice?: boolean;
}

/** The description and terms of a session, from the CMS or else the built-in texts. */
export function PricingSessionInfoSections({
  sessionCms: cms,
  ticketName: ticket,
  eventName: event,
  showNotice = true,
  ...terms
}: SectionsProps) {
  const { t } = useTranslation();
  // The CMS may give null, which is turned into undefined so that one comparison below covers
  // both.
  const description = cms?.description ?? undefined;
  // A separate sentence is used without an event name, because filling in an empty one would leave
  // a hole in the text.
  const lead =
    event === ''
      ? t('pricing.purchaseOrder.fallbackDescriptionLeadNoEvent', { ticket })
      : t('pricing.purchaseOrder.fallbackDescriptionLead', { ticket, event });
  return (
    <>
      <Card>
        <Heading>{t('pricing.purchaseOrder.descriptionHeading')}</Heading>
        {description === undefined ? <Tagged text={lead} /> : <CmsText value={description} />}
      </Card>
      {showNotice && (
        <BulletCard
          title={preferFilledText(cms?.noticeTitle) ?? t('pricing.purchaseOrder.noticeTitle')}
          notes={fillNotes(cms?.notice, terms)}
          fallback={noticeBullets(terms, t)}
        />
      )}
      <BulletCard
        title={t('pricing.purchaseOrder.ticketPurchaseInfo')}
        notes={fillNotes(cms?.ticketPurchaseInformation, terms)}
        fallback={purchaseBullets(terms, t)}
      />
      <View style={look.note}>
        <Text style={look.noteLabel}>{t('pricing.purchaseOrder.transferNoteLabel')} </Text>
        <View style={look.noteText}>
          <CmsText
            color={colors.status.cancelled}
            value={
              hasRichText(cms?.transferNote)
                ? cms?.transferNote
                : t('pricing.purchaseOrder.transferNoteText')
            }
          />
        </View>
      </View>
    </>
  );
}

interface BulletCardProps {
  title: string;
  notes: PricingNote[];
  fallback: string[];
}

/**
 * The built-in bullets appear only if no CMS note is left after filtering; the two are never
 * mixed. The text serves as the key, so the fallback texts of one card must differ from each
 * other.
 */
const BulletCard = ({ title, notes, fallback }: BulletCardProps) => (
  <Card>
    <Heading>{title}</Heading>
    <CmsBullets notes={notes} />
    {notes.length === 0 &&
      fallback.map((text) => (
        <Bullet key={text}>
          <Tagged text={text} />
        </Bullet>
      ))}
  </Card>
);

/** Fills the session's values into the notes, and removes empty ones. */
function fillNotes(notes: Maybe<PricingNote[]>, terms: PurchaseTerms): PricingNote[] {
  // The keys are the placeholder names that CMS editors can use, so renaming one leaves its
  // placeholder unfilled in existing texts. A missing limit or payment window becomes an empty
  // string, which removes the placeholder instead of showing it to the user.
  const values = {
    ticketLimit: terms.purchaseLimit ?? '',
    ticketLabel: terms.ticketLabel,
    paymentHours: terms.paymentWindow?.count ?? '',
    hoursLabel: terms.windowLabel,
    serviceFee: terms.serviceFeePercent,
  };
  // Every name is also passed as a bold name. With a purchase limit of 4, "Up to {{ticketLimit}}
  // each" becomes "Up to ", a bold "4" and " each". Notes without text are removed first, so a
  // list of blank notes counts as empty and brings up the built-in bullets.
  return (notes ?? [])
    .filter(({ text }) => hasRichText(text))
    .map(({ _key, text }) => ({
      _key,
      text: interpolatePortableText(text, values, Object.keys(values)),
    }));
}

/**
 * These are stems of translation keys. Each needs both a `Prefix` and a `Suffix` entry, and a new
 * name here must have the two.
 */
type BoldSentence =
  'noticeTimeLimit' | 'noticeAverage' | 'bulletPurchaseLimit' | 'bulletPaymentMethod';

/** Joins a sentence whose translation is stored in two parts, before and after its bold words. */
const withBoldWords = (name: BoldSentence, bold: string, t: Translate) =>
  `${t(`pricing.purchaseOrder.${name}Prefix`)}<bold>${bold}</bold>${t(`pricing.purchaseOrder.${name}Suffix`)}`;

/**
 * The time window is put in capitals before it goes into the phrase, and the whole phrase is then
 * bold.
 */
function noticeBullets({ windowLabel }: PurchaseTerms, t: Translate): string[] {
  const window = windowLabel.toUpperCase();
  return [
    t('pricing.purchaseOrder.noticePerson'),
    t('pricing.purchaseOrder.noticeSubmit'),
    withBoldWords(
      'noticeTimeLimit',
      t('pricing.purchaseOrder.noticeTimeLimitPhrase', { window }),
      t,
    ),
    withBoldWords('noticeAverage', t('pricing.purchaseOrder.noticeAverageBold'), t),
    t('pricing.purchaseOrder.noticeConfirmation'),
  ];
}

/**
 * The bullets on the purchase limit and the payment window are left out if the session doesn't
 * state them, so there are three to five bullets.
 */
const purchaseBullets = (terms: PurchaseTerms, t: Translate): string[] => [
  t('pricing.purchaseOrder.bulletOnePerPerson'),
  ...(terms.purchaseLimit === undefined
    ? []
    : [withBoldWords('bulletPurchaseLimit', terms.ticketLabel, t)]),
  ...(terms.paymentWindow ? [withBoldWords('bulletPaymentMethod', terms.windowLabel, t)] : []),
  t('pricing.purchaseOrder.bulletPaymentTypes'),
  t('pricing.purchaseOrder.bulletServiceFee', { percent: terms.serviceFeePercent }),
];

const look = StyleSheet.create({
  note: { flexDirection: 'row', paddingHorizontal: 4 },
  noteLabel: { ...font('semibold', 15, 22), color: colors.status.cancelled },
  noteText: { flex: 1 },
});
