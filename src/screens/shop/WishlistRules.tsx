/*
 * Draws the heading, the rules and a closing note above the product list. The rules passed in
 * replace the built-in ones as a whole; the two are not mixed. Only null selects the built-in
 * ones, since an empty array also counts as rules.
 */
import { StyleSheet, Text, View } from 'react-native';

import { CmsPortableText } from '../../components/cms/CmsPortableText';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import type { PortableTextBlock } from '../../services/content/cms/cmsText';
import { useWishlist } from '../../stores/WishlistStore';
import { openLegalHref } from '../../utils/legalLinks';
import { shopLook, WarningLine } from './shopParts';

/** The wishlist rules from the CMS, or else the built-in ones. */
export function WishlistRules({ rules }: { rules: PortableTextBlock[] | null }) {
  const { t } = useTranslation();
  return (
    <View style={look.block}>
      <Text style={shopLook.title} role="heading">
        {t('shop.createYourWishlist')}
      </Text>
      {rules ? (
        <View>
          <CmsPortableText value={rules} color={colors.text.inverse} onOpenHref={openLegalHref} />
        </View>
      ) : (
        <BuiltInRules />
      )}
      <Text style={shopLook.note}>{t('shop.crowdControlDisclaimer')}</Text>
    </View>
  );
}

function BuiltInRules() {
  const { t } = useTranslation();
  // Read from the store, not passed in, so the line about the limit appears once the product list
  // has recorded it there.
  const { collectionLimit: count } = useWishlist();
  // Without a limit there are three rules, with a limit of 4 there are four. The comparison with
  // null keeps a limit of 0 in the list.
  const rules = [
    t('shop.refreshForLatest'),
    t('shop.pleaseSubmitCloser'),
    t('shop.oneUnitPerItem'),
    ...(count === null ? [] : [t('shop.maxItemsPerCustomer', { count })]),
  ];
  // The text of a rule is its key, so no two rules may read the same. The bullet is hidden from
  // screen readers.
  return (
    <>
      {rules.map((rule) => (
        <View key={rule} style={look.rule}>
          <Text style={shopLook.body} aria-hidden>
            •
          </Text>
          <Text style={[shopLook.body, look.ruleText]}>{rule}</Text>
        </View>
      ))}
      <WarningLine text={t('shop.importantNotReserved')} />
    </>
  );
}

const look = StyleSheet.create({
  block: { gap: 8, paddingHorizontal: 16, paddingTop: 12 },
  rule: { flexDirection: 'row', gap: 8 },
  ruleText: { flex: 1 },
});
