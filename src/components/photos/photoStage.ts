export const CAPTION_GAP = 12;
export const CAPTION_INSET = 24;
export const CAPTION_LINE_HEIGHT = 20;

/** The space above the photo for the close button. */
const CLOSE_BUTTON_SPACE = 56;
const MIN_STAGE_HEIGHT = 160;
const CHARACTER_WIDTH = 8;

interface StageOptions {
  width: number;
  height: number;
  topInset: number;
  bottomInset: number;
  caption: string;
  /** Measured on the first render; until then it is estimated from the text's length. */
  captionHeight?: number;
  /** Height divided by width of the photo. Until it is known, the photo is taken for a square. */
  ratio?: number;
}

/** Divides the window between a photo and the caption below it. */
export function layOutStage(options: StageOptions) {
  const { width, height, topInset, bottomInset, caption, captionHeight, ratio = 1 } = options;
  const free = height - topInset - bottomInset - CLOSE_BUTTON_SPACE;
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
