import { FONT_FAMILIES } from '../config/fonts';
import { logError } from '../utils/logError';
import { loadFontFaces } from './fontFaces';

type Family = keyof typeof FONT_FAMILIES;

/** The platform's system font. */
const FALLBACK = 'System';

let isLoaded = false;

export async function loadFontsAsync(): Promise<void> {
  if (isLoaded) {
    console.warn('Fonts already loaded');
    return;
  }
  try {
    await loadFontFaces();
  } catch (error) {
    logError('❌ Failed to load custom fonts:', error);
    throw new Error('Font loading failed. Please check font files and configuration.');
  }
  isLoaded = true;
  console.log('✅ Custom fonts loaded successfully');
}

export const areFontsLoaded = (): boolean => isLoaded;

/**
 * The registered name of a font; the system font before the fonts are loaded, or for an unknown
 * variant.
 */
export function getFontFamily(family: Family, variant = 'regular'): string {
  if (!isLoaded) {
    console.warn('Custom fonts not loaded yet. Using system fallback.');
    return FALLBACK;
  }
  const faces: Partial<Record<string, string>> | undefined = FONT_FAMILIES[family];
  const face = faces?.[variant];
  if (face === undefined) {
    console.warn(`Font variant '${variant}' not found for family '${family}'. Using fallback.`);
    return FALLBACK;
  }
  return face;
}

export const getInstrumentSans = (variant?: string) => getFontFamily('instrumentSans', variant);
export const getNotoSansTC = (variant?: string) => getFontFamily('notoSansTC', variant);
