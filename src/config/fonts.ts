/** The fonts that ship with the app, by their registered names. */
export const FONT_FAMILIES = {
  instrumentSans: {
    regular: 'InstrumentSans-Regular',
    medium: 'InstrumentSans-Medium',
    semibold: 'InstrumentSans-SemiBold',
    italic: 'InstrumentSans-Italic',
  },
  notoSansTC: {
    regular: 'NotoSansTC-Regular',
    medium: 'NotoSansTC-Medium',
  },
  tungsten: {
    medium: 'Tungsten-Medium',
    semibold: 'Tungsten-Semibold',
  },
} as const;

export const REGISTERED_FONT_FAMILIES: readonly string[] = Object.values(FONT_FAMILIES).flatMap(
  (family) => Object.values(family),
);

export const FONT_WEIGHTS = {
  regular: '400',
  medium: '500',
  semibold: '600',
  bold: '700',
} as const;

const FACES = {
  ...FONT_FAMILIES.instrumentSans,
  display: FONT_FAMILIES.tungsten.medium,
  displaySemibold: FONT_FAMILIES.tungsten.semibold,
};

/**
 * The font styles of a text, to spread into its style. Each weight is a font family of its own, so
 * `fontWeight` stays unset: with it, Android would take its system font. "display" is the narrow
 * font of the titles.
 */
export const font = (weight: keyof typeof FACES, fontSize: number, lineHeight?: number) => ({
  fontFamily: FACES[weight],
  fontSize,
  ...(lineHeight !== undefined && { lineHeight }),
});
