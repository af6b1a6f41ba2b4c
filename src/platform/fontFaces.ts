import { BarlowCondensed_500Medium } from '@expo-google-fonts/barlow-condensed/500Medium';
import { BarlowCondensed_600SemiBold } from '@expo-google-fonts/barlow-condensed/600SemiBold';
import { InstrumentSans_400Regular } from '@expo-google-fonts/instrument-sans/400Regular';
import { InstrumentSans_400Regular_Italic } from '@expo-google-fonts/instrument-sans/400Regular_Italic';
import { InstrumentSans_500Medium } from '@expo-google-fonts/instrument-sans/500Medium';
import { InstrumentSans_600SemiBold } from '@expo-google-fonts/instrument-sans/600SemiBold';
import { loadAsync } from 'expo-font';

/** Registers the fonts that ship with the app under the names that the styles use. */
export const loadFontFaces = () =>
  loadAsync({
    'InstrumentSans-Regular': InstrumentSans_400Regular,
    'InstrumentSans-Medium': InstrumentSans_500Medium,
    'InstrumentSans-SemiBold': InstrumentSans_600SemiBold,
    'InstrumentSans-Italic': InstrumentSans_400Regular_Italic,
    // Android has Noto Sans TC (14 MB) as a system font, and takes it for characters that a font
    // lacks.
    'NotoSansTC-Regular': InstrumentSans_400Regular,
    'NotoSansTC-Medium': InstrumentSans_500Medium,
    // A free condensed font in place of the commercial one that the styles name.
    'Tungsten-Medium': BarlowCondensed_500Medium,
    'Tungsten-Semibold': BarlowCondensed_600SemiBold,
  });
