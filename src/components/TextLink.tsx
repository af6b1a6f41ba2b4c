import { Text, type TextProps } from 'react-native';

interface TextLinkProps extends TextProps {
  onPress: () => void;
}

/** A link within a text. */
export const TextLink = ({ onPress, ...props }: TextLinkProps) => (
  <Text role="link" onPress={onPress} {...pressedByEnter(onPress)} {...props} />
);

/** In a browser, a text link can have the keyboard focus, but Enter doesn't press it. */
const pressedByEnter = (onPress: () => void): object => ({
  onKeyDown: (event: { key?: string }) => {
    if (event.key === 'Enter') onPress();
  },
});
