import { Fragment } from 'react';
import { Text, type StyleProp, type TextStyle } from 'react-native';

type Tag = 'b' | 'bold' | 'date' | 'red' | 'voucher';

interface Props {
  /** A translated text with spans such as "pick <bold>one ticket</bold>". */
  text: string;
  /**
   * The style of each tag. Other tags are shown as text, since names can contain anything.
   */
  tags: Partial<Record<Tag, StyleProp<TextStyle>>>;
}

/** Renders a text whose tagged spans have their own styles. It must be inside a `Text`. */
export function RichText({ text, tags }: Props) {
  const span = new RegExp(`<(${Object.keys(tags).join('|')})>(.*?)</\\1>`);
  const pieces = text.split(span); // plain, tag, inner, plain, tag, inner, plain
  return pieces.map((piece, index) => {
    if (index % 3 === 0) return <Fragment key={index}>{piece}</Fragment>;
    if (index % 3 === 1) return null;
    return (
      <Text key={index} style={tags[pieces[index - 1] as Tag]}>
        {piece}
      </Text>
    );
  });
}
