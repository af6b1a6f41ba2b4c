/*
 * Shows the points card that is selected and the sheet for choosing another. Both draw their cards
 * with `CardRow`, and differ in the mark at its right end: a chevron on the selected card, a
 * checkmark in the sheet. Neither keeps the selection: the sheet reports a voucher id through
 * `onSelect` and then asks to be closed, and the parent passes the new card back in.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { BottomSheet } from '../../../components/dialogs/BottomSheet';
import { Icon } from '../../../components/icons';
import { PointsAmount } from '../../../components/points/PointsAmount';
import { Touchable } from '../../../components/Touchable';
import { font } from '../../../config/fonts';
import { colors } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import { shortCardId } from '../../../services/wallet/pointsCards';
import { formatPts } from '../../../utils/money';
import { canCardPay, inactiveHintForCard } from './payByPointsRules';
import { VoucherCardThumb } from './thumbs';
import type { NamedCard } from './usePayableCards';

interface CardRowProps {
  /**
   * Only the fields that the row draws, so that it can also be used where no complete `NamedCard`
   * is at hand.
   */
  card: Pick<NamedCard, 'voucher_id' | 'cached_balance' | 'currency' | 'name' | 'logoUrl'>;
  showName?: boolean;
  /**
   * Left out if undefined. An empty text would still take up a line.
   */
  hint?: string;
  /** An icon at the right end. */
  mark?: ReactNode;
}

/** A points card as a row, with picture, short id and balance. */
export const CardRow = ({ card, showName = true, hint, mark }: CardRowProps) => (
  <View style={look.row}>
    <VoucherCardThumb uri={card.logoUrl} fallback={card.name} />
    <View style={look.words}>
      <Text style={look.id}>{shortCardId(card.voucher_id)}</Text>
      {showName && (
        <Text style={look.name} numberOfLines={1}>
          {card.name}
        </Text>
      )}
      {hint !== undefined && (
        <Text style={look.hint} numberOfLines={2}>
          {hint}
        </Text>
      )}
    </View>
    <PointsAmount amount={formatPts(card.cached_balance, card.currency)} textStyle={look.points} />
    {mark}
  </View>
);

/**
 * Separate from `BalanceCard`, so that the heading can also be shown without a card below it.
 */
export function BalanceHeading() {
  const { t } = useTranslation();
  return (
    <Text style={look.heading} role="heading">
      {t('payByPoints.yourPointsBalance')}
    </Text>
  );
}

interface BalanceCardProps {
  /**
   * Null shows a text in place of the row, in the same box.
   */
  card: NamedCard | null;
  /**
   * Controls the chevron only, while `onPress` decides whether a tap works. The parent must keep
   * the two in step, or the row would show a chevron without reacting.
   */
  hasOthers: boolean;
  /** Undefined if there is no other card to choose. */
  onPress?: () => void;
}

/** Shows the selected card. */
export function BalanceCard({ card, hasOthers, onPress }: BalanceCardProps) {
  const { t } = useTranslation();
  const chevron = <Icon name="chevron-down" size={20} color={colors.text.primary} />;
  return (
    <>
      <BalanceHeading />
      <Touchable onPress={onPress} disabled={!onPress} testID="balance-card">
        {card ? (
          <CardRow card={card} mark={hasOthers && chevron} />
        ) : (
          <Text style={[look.row, look.name]}>{t('payByPoints.noSpendableCards')}</Text>
        )}
      </Touchable>
    </>
  );
}

interface CardSheetProps {
  visible: boolean;
  /**
   * Shown in the given order, without sorting or filtering.
   */
  cards: NamedCard[];
  /**
   * Undefined leaves all the cards unchecked.
   */
  selectedId: string | undefined;
  onSelect: (voucherId: string) => void;
  onClose: () => void;
}

/** The cards to choose from. Those that can't pay are selectable too, and show the reason. */
export function CardSheet({ visible, cards, selectedId, onSelect, onClose }: CardSheetProps) {
  const { t } = useTranslation();
  // The list's end is padded by the bottom inset plus 24, so that the last card can be scrolled
  // clear of the system's bar. An inset of 34 gives 58.
  const insets = useSafeAreaInsets();
  const title = t('payByPoints.selectBalance');
  return (
    <BottomSheet visible={visible} label={title} onClose={onClose} closeButton style={look.sheet}>
      <Text style={look.title} role="heading">
        {title}
      </Text>
      <ScrollView
        contentContainerStyle={[look.list, { paddingBottom: insets.bottom + 24 }]}
        role="radiogroup"
      >
        {cards.map((card) => {
          // Compared by id, so the selection holds even if the cards were loaded again as new
          // objects.
          const isSelected = card.voucher_id === selectedId;
          // The other rows get a transparent checkmark instead of none. It takes the same width,
          // so the balances stay aligned and don't jump when the selection changes.
          const color = isSelected ? colors.text.inverse : 'transparent';
          // Dimming only changes the look, and the row isn't disabled. Its hint gives the reason
          // why the card can't pay.
          return (
            <Touchable
              key={card.voucher_id}
              style={!canCardPay(card) && look.dimmed}
              onPress={() => {
                // A tap selects and closes in one step, without a confirmation. A tap on the card
                // already selected does the same, so `onSelect` must accept an unchanged id.
                onSelect(card.voucher_id);
                onClose();
              }}
              role="radio"
              aria-checked={isSelected}
            >
              <CardRow
                card={card}
                hint={inactiveHintForCard(card, t)}
                mark={<Icon name="checkmark" size={20} color={color} />}
              />
            </Touchable>
          );
        })}
      </ScrollView>
    </BottomSheet>
  );
}

/**
 * `words` takes the free width, which pushes the balance and the mark to the right end. A long
 * name is therefore cut to one line, and a hint wraps to two, before either reaches the balance.
 * `row` also frames the text shown when there is no card.
 */
const look = StyleSheet.create({
  heading: { ...font('semibold', 14, 20), color: colors.text.primary },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: 10,
    borderWidth: 1,
    borderColor: colors.border.control,
    borderRadius: 12,
    backgroundColor: colors.background.secondary,
  },
  words: { flex: 1, gap: 1 },
  id: { ...font('semibold', 14, 20), color: colors.text.inverse },
  name: { ...font('regular', 13, 18), color: colors.text.subtle },
  hint: { ...font('regular', 11, 15), color: colors.status.pending },
  points: { ...font('displaySemibold', 26, 30), color: colors.text.inverse },
  sheet: { backgroundColor: colors.background.panel },
  title: {
    ...font('semibold', 16, 22),
    paddingVertical: 25,
    paddingLeft: 20,
    paddingRight: 68,
    color: colors.text.inverse,
  },
  list: { gap: 10, paddingHorizontal: 20 },
  dimmed: { opacity: 0.75 },
});
