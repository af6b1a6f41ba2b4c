import {
  ActivityIndicator,
  StyleSheet,
  Text,
  View,
  type ActivityIndicatorProps,
  type StyleProp,
  type ViewStyle,
} from 'react-native';

import { colors, spacing, typography } from '../config/theme';
import { STATUS } from '../platform/liveRegions';

interface LoadingProps {
  message?: string;
  size?: ActivityIndicatorProps['size'];
  color?: string;
  style?: StyleProp<ViewStyle>;
}

/** A centred spinner with an optional message, for a whole area. */
export function Loading({
  message = '',
  size = 'large',
  color = colors.primary[500],
  style,
}: LoadingProps) {
  return (
    <View style={[look.area, style]} aria-busy>
      <ActivityIndicator size={size} color={color} aria-hidden />
      {message !== '' && (
        <Text style={look.message} {...STATUS}>
          {message}
        </Text>
      )}
    </View>
  );
}

const look = StyleSheet.create({
  area: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.background.primary,
  },
  message: {
    marginTop: spacing.md,
    fontFamily: typography.fontFamily.primary,
    fontSize: typography.fontSize.md,
    color: colors.text.secondary,
    textAlign: 'center',
  },
});
