import { useQuery } from '@tanstack/react-query';
import { FlatList, StyleSheet, Text } from 'react-native';

import { BaseScreen } from '../../components/BaseScreen';
import { DiscoverEventCard } from '../../components/commerce/DiscoverEventCard';
import { Loading } from '../../components/Loading';
import { PurchaseHeader } from '../../components/payments/PurchaseHeader';
import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { navigate } from '../../routing/navigationRef';
import { useActiveEvent } from '../../services/content/contentHooks';
import type { DiscoverFeedItem } from '../../services/discover/discoverFeed';
import { discoverFeed } from '../../services/discover/discoverQueries';
import { preferFilledText } from '../../utils/text';

const open = (item: DiscoverFeedItem) => navigate('DiscoverDetail', { item });

/** The list of events on sale. */
export function DiscoverEventsScreen() {
  const { t, i18n } = useTranslation();
  const { language } = i18n;
  const feed = useQuery(discoverFeed('list', language));
  const event = useActiveEvent(language);

  return (
    <BaseScreen withPadding={false}>
      <PurchaseHeader
        title={preferFilledText(event.data?.homeDiscover?.title) ?? t('discover.title')}
      />
      {feed.isLoading ? (
        <Loading color={colors.text.inverse} />
      ) : (
        <FlatList
          data={feed.data}
          keyExtractor={({ _id }) => _id}
          renderItem={({ item }) => <DiscoverEventCard item={item} onPress={open} />}
          ListEmptyComponent={<Text style={look.empty}>{t('discover.empty')}</Text>}
          contentContainerStyle={look.list}
          showsVerticalScrollIndicator={false}
        />
      )}
    </BaseScreen>
  );
}

const look = StyleSheet.create({
  list: { flexGrow: 1, gap: 20, padding: 16, paddingTop: 8 },
  empty: {
    ...font('regular', 16, 22),
    marginVertical: 'auto',
    color: colors.text.tertiary,
    textAlign: 'center',
  },
});
