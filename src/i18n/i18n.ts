import { type BackendModule, createInstance } from 'i18next';
import { useSyncExternalStore } from 'react';

import { getDeviceLanguages } from '../platform/deviceLanguages';
import { setPageLanguage } from '../platform/pageLanguage';
import { addPluralRules } from '../platform/pluralRules';
import { en } from './en/en';
import type { Translate } from './textKeys';
import { zhHans } from './zh-Hans/zhHans';
import { zhHant } from './zh-Hant/zhHant';

/** The languages of the app, in the order they are offered. */
export const SUPPORTED_LANGUAGES = [
  { code: 'en', label: 'English', nativeLabel: 'English' },
  { code: 'zh-Hant', label: 'Chinese Traditional', nativeLabel: '繁體中文' },
  { code: 'zh-Hans', label: 'Chinese Simplified', nativeLabel: '简体中文' },
] as const;

export type LanguageCode = (typeof SUPPORTED_LANGUAGES)[number]['code'];

/** The part of i18next that the app uses. */
export interface TranslationEngine {
  readonly t: Translate;
  readonly language: LanguageCode;
  /** Only for the language service, which also stores the choice. */
  changeLanguage(code: LanguageCode): Promise<unknown>;
}

/** Only the phone's first language counts, even if the app supports just the second one. */
export function languageOfDevice(tags: readonly string[]): LanguageCode {
  const first = tags[0] ?? '';
  if (/^zh-(Hant|TW|HK)/.test(first)) return 'zh-Hant';
  return first.startsWith('zh') ? 'zh-Hans' : 'en';
}

/**
 * Functions, since a table's module loads when its name is first read (`inlineRequires` in
 * `metro.config.js`).
 */
const TABLES: Record<string, () => object> = {
  en: () => en,
  'zh-Hans': () => zhHans,
  'zh-Hant': () => zhHant,
} satisfies Record<LanguageCode, unknown>;

/** Loads each table when i18next first needs it, synchronously. */
const tableLoader: BackendModule = {
  type: 'backend',
  init: () => undefined,
  read: (code, _namespace, done) => done(null, TABLES[code]?.() ?? {}),
};

addPluralRules();
const engine = createInstance();
engine.on('languageChanged', setPageLanguage);

void engine.use(tableLoader).init({
  load: 'currentOnly',
  lng: languageOfDevice(getDeviceLanguages()),
  fallbackLng: 'en',
  initAsync: false,
  interpolation: { escapeValue: false },
});

export const i18n = engine as TranslationEngine;

interface Translation {
  /** Changes with the language, so that values memoised on it are computed again. */
  t: Translate;
  i18n: TranslationEngine;
}

const translations: Partial<Record<string, Translation>> = {};

const currentTranslation = (): Translation =>
  (translations[engine.language] ??= { t: engine.getFixedT(engine.language) as Translate, i18n });

function watchLanguage(onChange: () => void) {
  engine.on('languageChanged', onChange);
  return () => engine.off('languageChanged', onChange);
}

/** Re-renders the component when the language changes. */
export const useTranslation = (): Translation =>
  useSyncExternalStore(watchLanguage, currentTranslation);
