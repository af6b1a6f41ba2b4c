import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';

import { borderRadius, colors, spacing } from '../../config/theme';
import { STATUS } from '../../platform/liveRegions';
import { styles } from '../styles/styles';

const { success } = colors;

export function SuccessBanner({
  message,
  style,
}: {
  message: string;
  style?: StyleProp<ViewStyle>;
}) {
  return (
    <View style={[look.banner, style]} {...STATUS}>
      <View style={look.badge} aria-hidden>
        <Text style={look.check} allowFontScaling={false}>
          ✓
        </Text>
      </View>
      <Text style={[styles['text-body'], look.message]}>{message}</Text>
    </View>
  );
}

const look = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    padding: spacing.lg,
    borderWidth: 1,
    borderColor: success.border,
    borderRadius: borderRadius.md,
    backgroundColor: success.background,
  },
  badge: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: success.text,
  },
  check: { fontSize: 14, fontWeight: 'bold', color: success.background },
  message: { flex: 1, color: success.text },
});
