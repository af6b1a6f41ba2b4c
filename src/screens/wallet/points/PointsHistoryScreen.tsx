import { memo } from 'react';
import { FlatList, StyleSheet, Text, View } from 'react-native';

import { BaseScreen } from '../../../components/BaseScreen';
import { Loading } from '../../../components/Loading';
import { PointsAmount } from '../../../components/points/PointsAmount';
import { ScreenHeader } from '../../../components/ScreenHeader';
import { Spinner } from '../../../components/Spinner';
import { Touchable } from '../../../components/Touchable';
import { useRefresh } from '../../../components/useRefresh';
import { font } from '../../../config/fonts';
import { colors } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import { STATUS } from '../../../platform/liveRegions';
import { longList } from '../../../platform/longList';
import { navigate } from '../../../routing/navigationRef';
import { formatHistoryListTime } from '../walletTexts';
import { describeMovement } from './movement';
import { ExhibitorLogo, VoucherCardThumb } from './thumbs';
import { type HistoryRow, usePointsHistory } from './usePointsHistory';

/** The history of paid and received points, newest first. */
export function PointsHistoryScreen() {
  const { t } = useTranslation();
  const { pages, rows, isLoading, isError, reload } = usePointsHistory();
  const { refreshControl } = useRefresh(reload);

  return (
    <BaseScreen withPadding={false}>
      <ScreenHeader title={t('payByPoints.historyTitle')} />
      {isLoading ? (
        <Loading />
      ) : (
        <FlatList
          data={rows}
          keyExtractor={({ entry }) => entry.id}
          renderItem={({ item }) => <Movement {...item} />}
          ListEmptyComponent={
            <Text style={look.nothing} {...STATUS}>
              {t(isError ? 'payByPoints.historyLoadFailed' : 'payByPoints.historyEmpty')}
            </Text>
          }
          ListFooterComponent={
            pages.isFetchingNextPage ? <Spinner size="small" style={look.more} /> : undefined
          }
          onEndReached={() => {
            if (pages.hasNextPage) void pages.fetchNextPage({ cancelRefetch: false });
          }}
          onEndReachedThreshold={0.4}
          refreshControl={refreshControl}
          contentContainerStyle={rows.length === 0 ? look.centre : longList.content}
          initialNumToRender={12}
          // Larger batches would make scrolling a long list stutter.
          maxToRenderPerBatch={3}
          updateCellsBatchingPeriod={30}
          windowSize={5}
        />
      )}
    </BaseScreen>
  );
}

const Movement = memo(function Movement({ entry, name, pictureUrl }: HistoryRow) {
  const { t } = useTranslation();
  const { isPayment, points, prefix, color, shortId } = describeMovement(entry);
  return (
    <Touchable
      style={look.row}
      onPress={() => navigate('PointsHistoryDetail', { item: entry, merchantName: name })}
      testID="history-row"
    >
      {isPayment ? (
        <ExhibitorLogo uri={pictureUrl} fallback={name} size={52} />
      ) : (
        <VoucherCardThumb uri={pictureUrl} fallback={name} size={52} circular />
      )}
      <View style={look.words}>
        <Text style={look.name} numberOfLines={1}>
          {name}
        </Text>
        <Text style={look.fact} numberOfLines={1}>
          {`${t('payByPoints.transactionId')} ${shortId}`}
        </Text>
        <Text style={look.fact} numberOfLines={1}>
          {formatHistoryListTime(entry.created_at, t)}
        </Text>
      </View>
      <PointsAmount
        amount={points}
        prefix={prefix}
        iconSize={16}
        gap={3}
        textStyle={[look.points, { color }]}
      />
    </Touchable>
  );
});

const look = StyleSheet.create({
  centre: { flexGrow: 1, justifyContent: 'center' },
  nothing: {
    ...font('regular', 15, 22),
    padding: 32,
    color: colors.text.subtle,
    textAlign: 'center',
  },
  more: { padding: 20 },
  row: {
    ...longList.row,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginHorizontal: 20,
    paddingVertical: 14,
    borderBottomWidth: 1,
    borderBottomColor: '#252525',
  },
  words: { flex: 1, gap: 1 },
  name: { ...font('semibold', 15, 21), color: colors.text.inverse },
  fact: { ...font('regular', 12, 16), color: colors.text.tertiary },
  points: font('displaySemibold', 24, 28),
});
