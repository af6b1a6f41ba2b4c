import { Image } from 'expo-image';
import { useEffect, useRef, useState } from 'react';

import type { GalleryPhoto } from '../../services/content/cms/cmsTypes';
import { smallPicture } from '../../utils/smallPicture';

/** Height by width of each photo by its address, as the phone finds out. */
export function usePhotoRatios(photos: readonly GalleryPhoto[], wanted: boolean) {
  const [ratios, setRatios] = useState<Record<string, number>>({});
  const asked = useRef(new Set<string>());

  useEffect(() => {
    if (!wanted) return;
    for (const { url } of photos) {
      if (asked.current.has(url)) continue;
      asked.current.add(url);
      // The phone loads a picture to tell its size, and has the small one already.
      Image.loadAsync(smallPicture(url)).then(
        ({ width, height }) => {
          if (width > 0 && height > 0) setRatios((known) => ({ ...known, [url]: height / width }));
        },
        // It is shown in a square, then.
        () => undefined,
      );
    }
  }, [photos, wanted]);

  return ratios;
}
