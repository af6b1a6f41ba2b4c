import { Text, type TextProps } from 'react-native';

interface TextLinkProps extends TextProps {
  onPress: () => void;
}

/** Words of a text that lead somewhere. */
export const TextLink = ({ onPress, ...props }: TextLinkProps) => (
  <Text role="link" onPress={onPress} {...pressedByEnter(onPress)} {...props} />
);

/** A browser lets people walk to these words by keyboard, but has no press for them there. */
const pressedByEnter = (onPress: () => void): object => ({
  onKeyDown: (event: { key?: string }) => {
    if (event.key === 'Enter') onPress();
  },
});
