export const SELFIE_PREVIEW_DIAMETER = 340;

/** The logo's width and the gap below it, relative to the size of the visible part. */
export const SELFIE_WATERMARK_LAYOUT = { widthRatio: 0.48, bottomPaddingRatio: 0.1 } as const;

export interface CoverVisibleBounds {
  visibleTop: number;
  visibleBottom: number;
  visibleLeft: number;
  visibleRight: number;
  visibleWidth: number;
  visibleHeight: number;
}

export interface SelfieWatermarkRect {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** The part of a photo that the round preview shows: its middle square. */
export function getCoverVisibleBounds(width: number, height: number): CoverVisibleBounds {
  const side = Math.min(width, height);
  const visibleTop = (height - side) / 2;
  const visibleLeft = (width - side) / 2;
  return {
    visibleTop,
    visibleBottom: visibleTop + side,
    visibleLeft,
    visibleRight: visibleLeft + side,
    visibleWidth: side,
    visibleHeight: side,
  };
}

/** Where the logo goes, in pixels of the photo: centred, near the bottom of the visible part. */
export function getSelfieWatermarkRect(
  imageWidth: number,
  imageHeight: number,
  logoWidth: number,
  logoHeight: number,
): SelfieWatermarkRect {
  const bounds = getCoverVisibleBounds(imageWidth, imageHeight);
  const width = bounds.visibleWidth * SELFIE_WATERMARK_LAYOUT.widthRatio;
  const height = (logoHeight * width) / logoWidth;
  const gap = bounds.visibleHeight * SELFIE_WATERMARK_LAYOUT.bottomPaddingRatio;
  return {
    x: bounds.visibleLeft + (bounds.visibleWidth - width) / 2,
    y: Math.max(bounds.visibleTop, bounds.visibleBottom - height - gap),
    width,
    height,
  };
}
