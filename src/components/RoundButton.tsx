import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { colors } from '../config/theme';
import { Icon, type IconName } from './icons';
import { Touchable } from './Touchable';

interface RoundButtonProps {
  icon: IconName;
  size?: number;
  label: string;
  /** Use it where text or a white area may lie under the button. */
  opaque?: boolean;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

/** A round icon button that floats over a picture or page. */
export const RoundButton = ({
  icon,
  size = 28,
  label,
  opaque = false,
  onPress,
  style,
}: RoundButtonProps) => (
  <Touchable
    style={[look.button, opaque && look.opaque, style]}
    hitSlop={8}
    onPress={onPress}
    aria-label={label}
  >
    <Icon name={icon} size={size} color={colors.text.inverse} />
  </Touchable>
);

const look = StyleSheet.create({
  button: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
    backgroundColor: 'rgba(0, 0, 0, 0.45)',
  },
  opaque: { backgroundColor: colors.background.raised },
});
