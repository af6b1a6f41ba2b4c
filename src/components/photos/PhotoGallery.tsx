/*
 * Lays out square tiles in two columns and keeps the index of the opened photo, which controls the
 * viewer. The tile size comes from the window's width at first and from the measured grid after
 * its layout. Tiles and viewer use the same photo array, so an index means the same photo in both.
 */
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { borderRadius, colors, spacing } from '../../config/theme';
import type { GalleryPhoto } from '../../services/content/cms/cmsTypes';
import { smallPicture } from '../../utils/smallPicture';
import { RemoteImage } from '../RemoteImage';
import { Touchable } from '../Touchable';
import { BoothPhotoViewer, photoLabel } from './BoothPhotoViewer';

/**
 * Used both for the grid's style and for the tile size, which must agree for two tiles to fit in a
 * row.
 */
const GAP = 10;

interface PhotoGalleryProps {
  photos: readonly GalleryPhoto[];
  /** The accessibility label of photos without a description, followed by their number. */
  label: string;
  /** The margins on both sides of the grid, so that the first render has the right tile size. */
  horizontalInset?: number;
}

/** Photos in two columns; a tap opens the full-screen viewer. */
export function PhotoGallery({
  photos,
  label,
  horizontalInset = 2 * spacing.md + 30,
}: PhotoGalleryProps) {
  const window = useWindowDimensions();
  const [measuredWidth, setMeasuredWidth] = useState<number>();
  // Null means closed. Zero is the first photo, so this must be compared with null and not tested
  // for truth.
  const [openedIndex, setOpenedIndex] = useState<number | null>(null);
  const gridWidth = Math.floor(measuredWidth ?? window.width - horizontalInset);
  // Rounded down so that a row never exceeds the grid: a width of 333 gives tiles of 161 and a row
  // of 332. Tiles of 162 would need 334, and the second one would wrap.
  const side = Math.floor((gridWidth - GAP) / 2);

  return (
    <View style={look.grid} onLayout={(event) => setMeasuredWidth(event.nativeEvent.layout.width)}>
      {photos.map((photo, index) => (
        <Touchable
          key={`${photo.url} ${index}`}
          style={[look.tile, { width: side, height: side }]}
          pressedOpacity={0.9}
          onPress={() => setOpenedIndex(index)}
          aria-label={photoLabel(photo, label, index)}
        >
          <RemoteImage uri={smallPicture(photo.url)} style={look.photo} contentFit="cover" />
        </Touchable>
      ))}
      <BoothPhotoViewer
        photos={photos}
        initialIndex={openedIndex ?? 0}
        visible={openedIndex !== null}
        onClose={() => setOpenedIndex(null)}
        label={label}
      />
    </View>
  );
}

/**
 * The tile clips the photo to its rounded corners, and its background shows until the photo has
 * loaded.
 */
const look = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: GAP },
  tile: { borderRadius: borderRadius.md, overflow: 'hidden', backgroundColor: colors.text.dark },
  photo: { width: '100%', height: '100%' },
});
