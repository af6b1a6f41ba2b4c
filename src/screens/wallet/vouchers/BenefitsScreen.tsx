import { type ReactElement, useMemo, useState } from 'react';
import { ActivityIndicator, FlatList, StyleSheet, Text, View } from 'react-native';

import { EmptyState } from '../../../components/EmptyState';
import { LoadError } from '../../../components/LoadError';
import { Loading } from '../../../components/Loading';
import { Touchable } from '../../../components/Touchable';
import { useRefresh } from '../../../components/useRefresh';
import { font } from '../../../config/fonts';
import { colors, TAB_BAR_SPACE } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import type { TextKey } from '../../../i18n/textKeys';
import { STATUS } from '../../../platform/liveRegions';
import { navigate } from '../../../routing/navigationRef';
import {
  voucherGroup,
  type VoucherGroup,
  type WalletVoucher,
} from '../../../services/wallet/walletVoucher';
import { useBenefits } from './useBenefits';
import { VoucherItem } from './VoucherItem';

const WHEN_EMPTY: Record<VoucherGroup, TextKey> = {
  available: 'wallet.noAvailableVouchers',
  used: 'wallet.noUsedVouchers',
  expired: 'wallet.noExpiredVouchers',
};
const GROUPS = Object.keys(WHEN_EMPTY) as VoucherGroup[];

const handleVoucherPress = (voucher: WalletVoucher) =>
  navigate(voucher.kind === 'monetary' ? 'MonetaryVoucherDetail' : 'VoucherDetail', { voucher });

/** The wallet's benefits tab, with points cards and coupons. */
export function BenefitsScreen() {
  const { t } = useTranslation();
  const { benefits, isLoading, error, isIssuing, reload } = useBenefits();
  const { refreshControl } = useRefresh(reload, { cms: true });
  const [group, setGroup] = useState<VoucherGroup>('available');
  const groups = useMemo(() => Object.groupBy(benefits, voucherGroup), [benefits]);

  /** An empty list only says so once nothing is missing. */
  const whenEmpty = (emptyState: ReactElement) => {
    if (isLoading) return <Loading />;
    if (!error) return emptyState;
    return (
      <LoadError
        error={error}
        title={t('wallet.failedToLoadBenefits')}
        retryLabel={t('wallet.tryAgain')}
        onRetry={reload}
        style={look.aboveTabBar}
      />
    );
  };

  if (benefits.length === 0) {
    return whenEmpty(
      <>
        {isIssuing && <IssuingBanner />}
        <EmptyState
          iconName="diamond-outline"
          title={t('wallet.noVouchersYet')}
          description={t('wallet.noVouchersDescription')}
          actionLabel={t('topUp.pointsTitle')}
          onAction={() => navigate('TopUpList', { mode: 'points' })}
          contentPosition="top"
          style={look.aboveTabBar}
        />
      </>,
    );
  }
  return (
    <>
      {isIssuing && <IssuingBanner />}
      <View style={look.groups} role="tablist">
        {GROUPS.map((name) => (
          <GroupTab
            key={name}
            label={t(`wallet.${name}`)}
            count={groups[name]?.length ?? 0}
            isSelected={name === group}
            onPress={() => setGroup(name)}
          />
        ))}
      </View>
      {groups[group] ? (
        <FlatList
          key={group}
          data={groups[group]}
          keyExtractor={({ id }) => id}
          renderItem={({ item }) => <VoucherItem voucher={item} onPress={handleVoucherPress} />}
          refreshControl={refreshControl}
          contentContainerStyle={[look.list, look.aboveTabBar]}
          showsVerticalScrollIndicator={false}
        />
      ) : (
        whenEmpty(
          <EmptyState
            iconName="diamond-outline"
            title={t(WHEN_EMPTY[group])}
            contentPosition="top"
            style={look.aboveTabBar}
          />,
        )
      )}
    </>
  );
}

interface GroupTabProps {
  label: string;
  count: number;
  isSelected: boolean;
  onPress: () => void;
}

const GroupTab = ({ label, count, isSelected, onPress }: GroupTabProps) => (
  <Touchable style={look.group} onPress={onPress} role="tab" aria-selected={isSelected}>
    <Text style={[look.groupLabel, isSelected && look.selectedLabel]}>
      {count > 0 ? `(${count}) ${label}` : label}
    </Text>
    {isSelected && <View style={look.underline} />}
  </Touchable>
);

function IssuingBanner() {
  const { t } = useTranslation();
  return (
    <View style={look.banner} {...STATUS}>
      <ActivityIndicator size="small" color={colors.text.dark} aria-hidden />
      <Text style={look.bannerText}>
        {t('wallet.voucherIssuing', 'Your voucher is being issued…')}
      </Text>
    </View>
  );
}

const look = StyleSheet.create({
  aboveTabBar: { paddingBottom: TAB_BAR_SPACE },
  list: { gap: 12, paddingTop: 16, paddingHorizontal: 20 },
  groups: { flexDirection: 'row', marginHorizontal: 20 },
  group: { flex: 1, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  groupLabel: { ...font('regular', 14, 20), color: colors.text.subtle, textAlign: 'center' },
  selectedLabel: { ...font('semibold', 14, 20), color: colors.text.inverse },
  underline: {
    position: 'absolute',
    bottom: 0,
    width: '50%',
    height: 2,
    backgroundColor: colors.background.card,
  },
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    marginTop: 8,
    marginHorizontal: 20,
    padding: 12,
    borderRadius: 12,
    backgroundColor: colors.gray[200],
  },
  bannerText: { ...font('medium', 14, 20), flexShrink: 1, color: colors.text.dark },
});
