/** The faces that ship with the app, by the names under which they are registered. */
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
 * The type of a text, to spread into its style. Each weight is a face of its own, so there is no
 * `fontWeight`: Android would answer that with its system face. "display" is the narrow title face.
 */
export const font = (weight: keyof typeof FACES, fontSize: number, lineHeight?: number) => ({
  fontFamily: FACES[weight],
  fontSize,
  ...(lineHeight !== undefined && { lineHeight }),
});
