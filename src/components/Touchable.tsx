import { Pressable, type PressableProps, type StyleProp, type ViewStyle } from 'react-native';

interface TouchableProps extends Omit<PressableProps, 'style'> {
  style?: StyleProp<ViewStyle>;
  pressedOpacity?: number;
}

/**
 * A pressable area, announced as a button unless `role` says otherwise. React Native's own
 * `TouchableOpacity` ignores `role` on a phone, so screen readers wouldn't announce a button.
 */
export const Touchable = ({ style, pressedOpacity = 0.7, ...props }: TouchableProps) => (
  <Pressable
    role="button"
    {...props}
    style={({ pressed }) => [style, pressed && { opacity: pressedOpacity }]}
  />
);
