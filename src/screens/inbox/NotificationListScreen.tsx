/*
 * Lists the inbox with paging, pull to refresh and a header button that marks everything as read.
 * `useInbox` owns the items and the loading flags; the screen passes its functions on to the list,
 * the rows and the header. The header is set through navigation options, because it is drawn
 * outside this component. Pressing a row opens the detail screen with the notification itself and
 * tells the inbox that it was opened.
 */
import { useNavigation } from '@react-navigation/native';
import { useEffectEvent, useLayoutEffect } from 'react';
import { ActivityIndicator, FlatList, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Loading } from '../../components/Loading';
import { Touchable } from '../../components/Touchable';
import { useRefresh } from '../../components/useRefresh';
import { font } from '../../config/fonts';
import { colors, spacing } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { navigate } from '../../routing/navigationRef';
import type { InboxNotification } from '../../services/inbox/notificationInboxService';
import { getRelativeTime } from '../../utils/relativeTime';
import { useInbox } from './useInbox';

export function NotificationListScreen() {
  const inbox = useInbox();
  const { refreshControl } = useRefresh(inbox.reload);
  const { bottom } = useSafeAreaInsets();
  // Must stay above the early return: hooks have to run in the same order in each render, and the
  // title is needed during loading too.
  useHeader(inbox);

  if (inbox.isLoading) return <Loading color={colors.text.inverse} />;

  // The whole notification is passed on, because the detail screen displays it without loading it.
  // Its `isRead` there decides whether that screen sends the read request.
  const open = (notification: InboxNotification) => {
    navigate('NotificationDetail', { notification });
    inbox.markOpened(notification);
  };
  // The bottom inset is padding of the content, not of the list, so rows scroll through that area
  // but the last one can be moved clear of it. With a threshold of 0.3, a list 800 high asks for
  // more once the end is within 240 of the visible part.
  return (
    <FlatList
      testID="inbox-list"
      contentContainerStyle={[look.list, { paddingBottom: bottom }]}
      data={inbox.items}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => <Row item={item} onPress={() => open(item)} />}
      ListEmptyComponent={Empty}
      ListFooterComponent={
        inbox.isLoadingMore ? (
          <ActivityIndicator style={look.footer} color={colors.text.inverse} aria-hidden />
        ) : undefined
      }
      onEndReached={() => void inbox.loadMore()}
      onEndReachedThreshold={0.3}
      refreshControl={refreshControl}
    />
  );
}

/**
 * Takes the result of `useInbox` from the screen instead of calling the hook again, so the button
 * and the rows work on the same state.
 */
function useHeader({ hasUnread, isMarking, markAllRead }: ReturnType<typeof useInbox>) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  // Calls the `markAllRead` of the latest render. As an effect event it isn't a dependency below,
  // so a new function doesn't set the header options again.
  const press = useEffectEvent(() => void markAllRead());

  useLayoutEffect(() => {
    const label = t('notifications.markAllRead');
    // The spinner replaces the text while marking, so the `aria-label` is what still names the
    // button. It is disabled then, which prevents a second request.
    const button = (
      <Touchable
        style={look.markAll}
        aria-label={label}
        disabled={isMarking}
        onPress={() => press()}
      >
        {isMarking ? (
          <ActivityIndicator color={colors.text.inverse} aria-hidden />
        ) : (
          <Text style={look.markAllLabel} maxFontSizeMultiplier={1.2}>
            {label}
          </Text>
        )}
      </Touchable>
    );
    navigation.setOptions({
      title: t('notifications.title'),
      headerBackTitle: t('common.back'),
      // `isMarking` is tested too, so that the spinner stays if the unread state clears before the
      // request ends.
      headerRight: () => (hasUnread || isMarking ? button : null),
    });
  }, [navigation, t, hasUnread, isMarking]);
}

/**
 * Both dots have the same size, so the texts line up whether or not an item is read. Only the
 * unread dot has a role and a label; the outlined one is plain decoration. Titles are cut to one
 * line and bodies to two, since the full text is on the detail screen.
 */
function Row({ item, onPress }: { item: InboxNotification; onPress: () => void }) {
  const { t } = useTranslation();
  return (
    <Touchable style={look.row} onPress={onPress} testID="inbox-row">
      {item.isRead ? (
        <View style={[look.dot, look.readDot]} />
      ) : (
        <View
          style={[look.dot, look.unreadDot]}
          role="img"
          aria-label={t('notifications.unread')}
        />
      )}
      <View style={look.words}>
        <Text style={look.title} numberOfLines={1}>
          {item.title}
        </Text>
        <Text style={look.body} numberOfLines={2}>
          {item.body}
        </Text>
        <Text style={look.age}>{getRelativeTime(item.createdAt, t)}</Text>
      </View>
    </Touchable>
  );
}

/**
 * Can centre its texts in the window only because the list's content has `flexGrow: 1`; without
 * it, the content would be just as high as the texts.
 */
function Empty() {
  const { t } = useTranslation();
  return (
    <View style={look.empty}>
      <Text style={look.emptyTitle} role="heading">
        {t('notifications.empty')}
      </Text>
      <Text style={[look.body, look.centred]}>{t('notifications.emptyDescription')}</Text>
    </View>
  );
}

/**
 * `body` is shared by the rows and the empty state, which adds `centred` to it, so a change
 * affects both. In `words`, `flex: 1` limits the texts to the width left beside the dot, which
 * makes them wrap or be cut there.
 */
const look = StyleSheet.create({
  list: { flexGrow: 1 },
  markAll: { minHeight: 44, paddingHorizontal: spacing.md, justifyContent: 'center' },
  markAllLabel: { ...font('medium', 13), color: colors.text.primary },
  row: {
    flexDirection: 'row',
    gap: 12,
    paddingHorizontal: 20,
    paddingVertical: spacing.md,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border.line,
  },
  dot: { width: 10, height: 10, marginTop: 6, borderRadius: 5 },
  unreadDot: { backgroundColor: colors.text.inverse },
  readDot: { borderWidth: 1, borderColor: colors.text.secondary },
  words: { flex: 1, gap: spacing.xs },
  title: { ...font('semibold', 16, 22), color: colors.text.inverse },
  body: { ...font('regular', 14, 20), color: colors.text.subtle },
  age: { ...font('regular', 12, 16), color: colors.text.tertiary },
  footer: { paddingVertical: spacing.md },
  empty: {
    flex: 1,
    gap: spacing.sm,
    padding: spacing.xl,
    alignItems: 'center',
    justifyContent: 'center',
  },
  emptyTitle: { ...font('semibold', 18, 24), color: colors.text.inverse },
  centred: { textAlign: 'center' },
});
