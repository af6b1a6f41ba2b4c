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
