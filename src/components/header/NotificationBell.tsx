import { StyleSheet, Text, View } from 'react-native';

import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { useNotificationStore } from '../../stores/NotificationStore';
import { Icon } from '../icons';
import { Touchable } from '../Touchable';

interface NotificationBellProps {
  onPress?: () => void;
  color?: string;
  size?: number;
}

export function NotificationBell({
  onPress,
  color = colors.text.inverse,
  size = 24,
}: NotificationBellProps) {
  const { t } = useTranslation();
  const { unreadCount } = useNotificationStore();
  const badge = unreadCount > 99 ? '99+' : String(unreadCount);
  const title = t('notifications.title');

  return (
    <Touchable
      style={look.bell}
      hitSlop={10}
      onPress={onPress}
      aria-label={unreadCount > 0 ? `${title} (${badge})` : title}
      testID="notification-bell"
    >
      <Icon name="notifications" size={size} color={color} />
      {unreadCount > 0 && (
        <View style={look.badge}>
          <Text style={look.count} allowFontScaling={false}>
            {badge}
          </Text>
        </View>
      )}
    </Touchable>
  );
}

const look = StyleSheet.create({
  bell: { top: -4, width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  badge: {
    position: 'absolute',
    top: 4,
    right: 2,
    minWidth: 18,
    height: 18,
    paddingHorizontal: 4,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 9,
    backgroundColor: colors.status.alert,
  },
  count: { ...font('semibold', 10, 12), color: colors.text.inverse },
});
