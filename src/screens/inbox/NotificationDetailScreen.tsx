/*
 * Shows one notification, taken whole from the route parameters, so nothing is loaded before it
 * can be displayed. Opening an unread one reports it as read. The picture, the formatted pieces,
 * the web link and the button are all derived from `metadata`, and each is left out if its data is
 * lacking, with the plain `body` standing in for the pieces.
 */
import { useEffect, useLayoutEffect, useState } from 'react';
import { ScrollView, StyleSheet, Text } from 'react-native';

import { BaseScreen } from '../../components/BaseScreen';
import { Button } from '../../components/Button';
import { ImageViewer } from '../../components/photos/ImageViewer';
import { RemoteImage } from '../../components/RemoteImage';
import { Touchable } from '../../components/Touchable';
import { font } from '../../config/fonts';
import { colors, spacing } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import type { ScreenProps } from '../../routing/appRoutes';
import { notificationInboxService } from '../../services/inbox/notificationInboxService';
import { logError } from '../../utils/logError';
import { getRelativeTime } from '../../utils/relativeTime';
import { zoomPicture } from '../../utils/smallPicture';
import { isFilled } from '../../utils/text';
import { followNotice } from './followNotice';
import { inboxImageUrl, inboxWebLink } from './noticeLinks';
import { noticePieces } from './noticePieces';
import { noticeBody, NotificationBlocks, openNoticeLink } from './NotificationBlocks';

const TAG = '📬 [NotificationDetail]';

export function NotificationDetailScreen({ route, navigation }: ScreenProps<'NotificationDetail'>) {
  const { t, i18n } = useTranslation();
  // The default applies only when `metadata` is undefined; the helpers below then get an empty
  // object.
  const { id, title, body, createdAt, isRead, metadata = {} } = route.params.notification;
  const [isLeaving, setLeaving] = useState(false);

  // A layout effect, so the header gets its title before the screen is painted. It runs again when
  // `t` changes, which keeps the header in the current language.
  useLayoutEffect(() => {
    navigation.setOptions({
      title: t('notifications.titleSingular'),
      headerBackTitle: t('common.back'),
    });
  }, [navigation, t]);

  useEffect(() => {
    // `isRead` is the value from the route parameters, and it doesn't change when the request
    // succeeds. The effect runs again only for another `id` or `isRead`, so a failed request is
    // logged and not repeated here.
    if (isRead) return;
    notificationInboxService
      .markAsRead(id)
      .catch((error: unknown) => logError(`${TAG} Mark read failed:`, error));
  }, [id, isRead]);

  const viewDetails = async () => {
    // Keeps the button in its loading state until `followNotice` has finished.
    setLeaving(true);
    // Passes the function and not its result, so that focus can be checked at a later moment, when
    // the user may already have left this screen.
    await followNotice(metadata, navigation.isFocused);
    setLeaving(false);
  };

  const picture = inboxImageUrl(metadata);
  // Depends on the language as well as on the metadata, so it is worked out again in each render.
  const pieces = noticePieces(metadata, i18n.language);
  const link = inboxWebLink(metadata);
  // The screen's own padding is off because the scrolled column and the button bring their own 20.
  // The button is outside the `ScrollView`, so it stays visible below a long notice.
  return (
    <BaseScreen withPadding={false} edges={['bottom']}>
      <ScrollView contentContainerStyle={look.column}>
        {picture !== undefined && <Picture uri={picture} title={title} />}
        <Text style={look.title} role="heading">
          {title}
        </Text>
        {pieces ? <NotificationBlocks pieces={pieces} /> : <Text style={noticeBody}>{body}</Text>}
        {link && (
          <Touchable role="link" hitSlop={10} onPress={() => openNoticeLink(link.href, TAG)}>
            <Text style={[noticeBody, look.link]}>{link.label}</Text>
          </Touchable>
        )}
        <Text style={look.age}>{getRelativeTime(createdAt, t)}</Text>
      </ScrollView>
      {isFilled(metadata.screen) && (
        <Button
          variant="light"
          style={look.button}
          title={t('notifications.viewDetails')}
          loading={isLeaving}
          onPress={() => void viewDetails()}
        />
      )}
    </BaseScreen>
  );
}

/**
 * The inline image is requested through `zoomPicture`, while the viewer gets the unchanged
 * address. The viewer stays mounted and is switched by `visible`. Its label is the notification's
 * title, whereas the inline image is labelled with the action of a tap.
 */
function Picture({ uri, title }: { uri: string; title: string }) {
  const { t } = useTranslation();
  const [isZoomed, setZoomed] = useState(false);
  return (
    <>
      <Touchable aria-label={t('homeScreen.tapToZoom')} onPress={() => setZoomed(true)}>
        <RemoteImage uri={zoomPicture(uri)} style={look.picture} contentFit="contain" />
      </Touchable>
      <ImageViewer
        imageUrl={uri}
        visible={isZoomed}
        onClose={() => setZoomed(false)}
        accessibilityLabel={title}
      />
    </>
  );
}

const look = StyleSheet.create({
  column: { gap: spacing.md, padding: 20 },
  picture: { width: '100%', height: 180 },
  title: { ...font('semibold', 20, 28), color: colors.text.inverse },
  link: { textDecorationLine: 'underline' },
  age: { ...font('regular', 12, 16), color: colors.text.tertiary },
  button: { margin: 20 },
});
