import { StyleSheet, Text, View } from 'react-native';

import { spacing } from '../../config/theme';
import { styles } from '../styles/styles';

interface AuthWordsProps {
  title: string;
  text?: string;
  isCentred?: boolean;
}

/** The title and introduction of a signed-out screen. */
export function AuthWords({ title, text, isCentred = false }: AuthWordsProps) {
  const align = isCentred && styles['text-center'];
  return (
    <View style={look.words}>
      <Text style={[styles['text-heading-xl'], align]} role="heading">
        {title}
      </Text>
      {text !== undefined && <Text style={[styles['text-body'], align]}>{text}</Text>}
    </View>
  );
}

const look = StyleSheet.create({ words: { gap: spacing.xs } });
