import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { colors } from '../config/theme';
import { Icon, type IconName } from './icons';
import { Touchable } from './Touchable';

interface RoundButtonProps {
  icon: IconName;
  size?: number;
  label: string;
  /** Where words or white may lie under it. */
  opaque?: boolean;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

/** A control that lies over a picture or a page. */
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
  opaque: { backgroundColor: '#2B2829' },
});
