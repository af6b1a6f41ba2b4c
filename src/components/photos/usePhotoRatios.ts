import { Image } from 'expo-image';
import { useEffect, useRef, useState } from 'react';

import type { GalleryPhoto } from '../../services/content/cms/cmsTypes';
import { smallPicture } from '../../utils/smallPicture';

/** Height divided by width of each photo, by its URL, as far as it is known. */
export function usePhotoRatios(photos: readonly GalleryPhoto[], wanted: boolean) {
  const [ratios, setRatios] = useState<Record<string, number>>({});
  const asked = useRef(new Set<string>());

  useEffect(() => {
    if (!wanted) return;
    for (const { url } of photos) {
      if (asked.current.has(url)) continue;
      asked.current.add(url);
      // Reading the size loads the picture, so this takes the small version, which the gallery has
      // cached.
      Image.loadAsync(smallPicture(url)).then(
        ({ width, height }) => {
          if (width > 0 && height > 0) setRatios((known) => ({ ...known, [url]: height / width }));
        },
        // Without a known size, the photo is shown in a square.
        () => undefined,
      );
    }
  }, [photos, wanted]);

  return ratios;
}
