import { Pressable, type PressableProps, type StyleProp, type ViewStyle } from 'react-native';

interface TouchableProps extends Omit<PressableProps, 'style'> {
  style?: StyleProp<ViewStyle>;
  /** The opacity while it is pressed. */
  pressedOpacity?: number;
}

/**
 * What can be pressed, a button unless `role` says otherwise. The toolkit's own `TouchableOpacity`
 * drops `role` on a phone, where a screen reader then tells no button.
 */
export const Touchable = ({ style, pressedOpacity = 0.7, ...props }: TouchableProps) => (
  <Pressable
    role="button"
    {...props}
    style={({ pressed }) => [style, pressed && { opacity: pressedOpacity }]}
  />
);
