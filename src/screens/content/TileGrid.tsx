import type { ReactNode } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';

import { Icon, type IconName } from '../../components/icons';
import { Thumbnail } from '../../components/Thumbnail';
import { Touchable } from '../../components/Touchable';
import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { hasText } from '../../utils/text';

export const useTileWidth = () => Math.floor((useWindowDimensions().width - 60) / 2);

export const TileGrid = ({ children }: { children: ReactNode }) => (
  <View style={look.grid}>{children}</View>
);

interface TileProps {
  image: string | null | undefined;
  icon?: IconName;
  title: string | null | undefined;
  titleLines?: number;
  inCapitals?: boolean;
  /** A line under the title, for example a date. */
  note?: string | null;
  place?: string | null;
  /** Without it, the tile can't be pressed. */
  onPress?: () => void;
}

/** A square picture with a title below it. */
export function Tile({
  image,
  icon,
  title,
  titleLines,
  inCapitals = true,
  note,
  place,
  onPress,
}: TileProps) {
  const width = useTileWidth();
  return (
    <Touchable style={[look.tile, { width }]} onPress={onPress} disabled={!onPress} testID="tile">
      <Thumbnail uri={image} size={width} icon={icon} style={look.picture} />
      <Text style={[look.title, inCapitals && look.capitals]} numberOfLines={titleLines}>
        {title}
      </Text>
      {hasText(note) && (
        <Text style={look.note} numberOfLines={1}>
          {note}
        </Text>
      )}
      <PlaceLine place={place} size={13} />
    </Touchable>
  );
}

/** A place or booth number after a red pin. Renders nothing without one. */
export const PlaceLine = ({ place, size = 15 }: { place?: string | null; size?: number }) =>
  hasText(place) && (
    <View style={look.place}>
      <Icon name="location" size={size + 1} color={colors.error[500]} />
      <Text style={[look.placeText, font('regular', size, size + 6)]}>{place}</Text>
    </View>
  );

const look = StyleSheet.create({
  grid: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    columnGap: 15,
    rowGap: 20,
    // Half of the width that two tiles leave, to centre the grid while a single last tile stays on
    // the left.
    paddingLeft: 2,
  },
  tile: { alignItems: 'center', gap: 2 },
  picture: { marginBottom: 6, borderRadius: 12 },
  title: { ...font('semibold', 14, 19), color: colors.text.inverse, textAlign: 'center' },
  capitals: { textTransform: 'uppercase' },
  note: { ...font('regular', 13, 19), color: colors.text.tertiary },
  place: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  placeText: { flexShrink: 1, color: colors.gray[400] },
});
