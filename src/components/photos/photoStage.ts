export const CAPTION_GAP = 12;
export const CAPTION_INSET = 24;
export const CAPTION_LINE_HEIGHT = 20;

/** Room above the photo for the button that closes the viewer. */
const CLOSE_ROOM = 56;
const MIN_STAGE_HEIGHT = 160;
const CHARACTER_WIDTH = 8;

interface Surroundings {
  width: number;
  height: number;
  topInset: number;
  bottomInset: number;
  caption: string;
  /** Unknown until the caption has been drawn once. */
  captionHeight?: number;
  /** Height by width of the photo; a square until it is known. */
  ratio?: number;
}

/** Shares the window out between a photo and the caption below it. */
export function layOutStage(around: Surroundings) {
  const { width, height, topInset, bottomInset, caption, captionHeight, ratio = 1 } = around;
  const free = height - topInset - bottomInset - CLOSE_ROOM;
  const captionRoom = Math.max(0, free - MIN_STAGE_HEIGHT);

  const lineLength = Math.max(12, Math.floor((width - 2 * CAPTION_INSET) / CHARACTER_WIDTH));
  const lines = Math.ceil(caption.length / lineLength);
  const wanted = CAPTION_GAP + (captionHeight ?? lines * CAPTION_LINE_HEIGHT);
  const taken = caption === '' ? 0 : Math.min(captionRoom, wanted);

  return {
    stageHeight: Math.min(Math.max(MIN_STAGE_HEIGHT, free - taken), Math.round(width * ratio)),
    maxCaptionHeight: Math.max(44, captionRoom - CAPTION_GAP),
  };
}
