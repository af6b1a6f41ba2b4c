import type { ReactNode } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';

import { font } from '../config/fonts';
import { borderRadius, colors } from '../config/theme';
import { longList } from '../platform/longList';
import { FavouriteHeart } from './FavouriteHeart';
import { Touchable } from './Touchable';

interface FavouriteCardProps {
  picture: ReactNode;
  title: string | null | undefined;
  /** The most lines that the title can take; 0 means no limit. */
  titleLines?: number;
  /** The lines under the title. */
  children?: ReactNode;
  favouriteKeys: readonly string[];
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** The list row of a possible favourite, with a heart: programme entry, booth or product. */
export function FavouriteCard({
  picture,
  title,
  titleLines = 1,
  children,
  favouriteKeys,
  onPress,
  style,
  testID,
}: FavouriteCardProps) {
  return (
    <View style={[look.card, style]} testID={testID}>
      <Touchable style={look.body} onPress={onPress}>
        {picture}
        <View style={look.words}>
          <Text style={look.title} numberOfLines={titleLines}>
            {title}
          </Text>
          {children}
        </View>
      </Touchable>
      {/* Next to the card's button: screen readers can't reach a control inside a button. */}
      <FavouriteHeart keys={favouriteKeys} style={look.heart} />
    </View>
  );
}

/** A line under the title of a card. */
export const CardLine = ({ children, lines = 1 }: { children: ReactNode; lines?: number }) => (
  <Text style={look.line} numberOfLines={lines}>
    {children}
  </Text>
);

const look = StyleSheet.create({
  card: {
    ...longList.row,
    marginHorizontal: 16,
    marginTop: 12,
    borderRadius: borderRadius.lg,
    borderWidth: 1,
    borderColor: colors.border.product,
    backgroundColor: colors.background.secondary,
  },
  body: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 11 },
  words: { flex: 1, gap: 3 },
  title: { ...font('semibold', 16, 22), marginRight: 30, color: colors.text.inverse },
  line: { ...font('regular', 13, 18), color: colors.gray[400] },
  heart: { position: 'absolute', top: 2, right: 2 },
});
