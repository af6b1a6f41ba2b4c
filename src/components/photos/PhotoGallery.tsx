import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { borderRadius, colors, spacing } from '../../config/theme';
import type { GalleryPhoto } from '../../services/content/cms/cmsTypes';
import { smallPicture } from '../../utils/smallPicture';
import { RemoteImage } from '../RemoteImage';
import { BoothPhotoViewer, photoLabel } from './BoothPhotoViewer';
import { Touchable } from '../Touchable';

const GAP = 10;

interface PhotoGalleryProps {
  photos: readonly GalleryPhoto[];
  /** Names the photos that have no description, together with their number. */
  label: string;
  /** What the page takes at the sides of the grid: gives the tiles their size at first sight. */
  horizontalInset?: number;
}

/** Photos in two columns; a tap shows one over the whole screen. */
export function PhotoGallery({
  photos,
  label,
  horizontalInset = 2 * spacing.md + 30,
}: PhotoGalleryProps) {
  const window = useWindowDimensions();
  const [measuredWidth, setMeasuredWidth] = useState<number>();
  const [openedIndex, setOpenedIndex] = useState<number | null>(null);
  const gridWidth = Math.floor(measuredWidth ?? window.width - horizontalInset);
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

const look = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: GAP },
  tile: { borderRadius: borderRadius.md, overflow: 'hidden', backgroundColor: colors.text.dark },
  photo: { width: '100%', height: '100%' },
});
