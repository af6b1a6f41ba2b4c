import { Fragment } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { colors } from '../../config/theme';
import { type LanguageCode, useTranslation } from '../../i18n/i18n';
import { languageService } from '../../services/user/languageService';
import { errorFacts } from '../../utils/logError';
import { styles } from '../styles/styles';
import { Touchable } from '../Touchable';

const OPTIONS: { code: LanguageCode; label: string }[] = [
  { code: 'en', label: 'EN' },
  { code: 'zh-Hant', label: '繁' },
  { code: 'zh-Hans', label: '簡' },
];

async function change(code: LanguageCode) {
  try {
    await languageService.changeLanguageAndSync(code);
  } catch (error) {
    console.warn('[LanguageSwitcher] Failed to change language:', errorFacts(error));
  }
}

export function LanguageSwitcher() {
  const { i18n } = useTranslation();
  return (
    <View style={[styles['language-switcher-container'], look.flush]} role="radiogroup">
      {OPTIONS.map(({ code, label }, index) => {
        const isCurrent = code === i18n.language;
        return (
          <Fragment key={code}>
            {index > 0 && <View style={look.divider} />}
            <Touchable
              style={styles['language-switcher-button']}
              hitSlop={10}
              onPress={() => void change(code)}
              role="radio"
              aria-checked={isCurrent}
            >
              <Text
                style={
                  styles[isCurrent ? 'language-switcher-text-active' : 'language-switcher-text']
                }
              >
                {label}
              </Text>
            </Touchable>
          </Fragment>
        );
      })}
    </View>
  );
}

const look = StyleSheet.create({
  // Offsets the last label's padding, so that its text lines up with the content's right edge.
  flush: { marginRight: -12 },
  divider: { width: 1, height: 16, backgroundColor: colors.text.primary },
});
