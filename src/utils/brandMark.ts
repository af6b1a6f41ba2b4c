export const BRAND_MARK_HEIGHT = 25;
export const BRAND_MARK_MAX_WIDTH = 160;
export const BRAND_MARK_FALLBACK_WIDTH = 77;

/** The CMS ends the name of an image with its size in pixels: "…-600x200.png". */
const PIXEL_SIZE = /-(\d+)x(\d+)\.[a-z\d]+(?:\?|$)/i;

/**
 * The size at which a partner's logo is drawn: all have the same height, and keep their
 * proportions.
 */
export function brandMarkSize(url: unknown): { width: number; height: number } {
  const [, width, height] = (typeof url === 'string' ? PIXEL_SIZE.exec(url) : null) ?? [];
  const ratio = Number(width) / Number(height);
  return {
    width:
      ratio > 0 && Number.isFinite(ratio)
        ? Math.min(BRAND_MARK_MAX_WIDTH, Math.round(BRAND_MARK_HEIGHT * ratio))
        : BRAND_MARK_FALLBACK_WIDTH,
    height: BRAND_MARK_HEIGHT,
  };
}
