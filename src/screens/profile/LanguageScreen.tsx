/*
 * Lists the supported languages as a radio group and changes the app's language when one is
 * pressed. The screen keeps no selection of its own: the mark follows `i18n.language`, so it moves
 * when the language has really changed. After the change, the screen closes itself.
 */
import { ScrollView, Text, View } from 'react-native';

import { BaseScreen } from '../../components/BaseScreen';
import { TZYFooter } from '../../components/cms/PoweredByLogo';
import { Icon } from '../../components/icons';
import { ScreenHeader } from '../../components/ScreenHeader';
import { styles } from '../../components/styles/styles';
import { Touchable } from '../../components/Touchable';
import { colors } from '../../config/theme';
import { type LanguageCode, SUPPORTED_LANGUAGES, useTranslation } from '../../i18n/i18n';
import type { ScreenProps } from '../../routing/appRoutes';
import { languageService } from '../../services/user/languageService';

export function LanguageScreen({ navigation }: ScreenProps<'Language'>) {
  const { t, i18n } = useTranslation();

  // Going back waits for `changeLanguageAndSync` to finish. Pressing the current language takes
  // the same path, so it also closes the screen.
  async function select(code: LanguageCode) {
    await languageService.changeLanguageAndSync(code);
    // On a slow network, the user may have left the screen already.
    if (navigation.isFocused()) navigation.goBack();
  }

  // The roles tell a screen reader that the rows form one group in which a single choice is
  // active.
  return (
    <BaseScreen withPadding={false} style={styles['language-screen-container']}>
      <ScreenHeader title={t('profile.language')} />
      <ScrollView
        style={styles['language-screen-scroll']}
        contentContainerStyle={styles['language-screen-scroll-content']}
      >
        <View
          style={styles['language-options-list']}
          role="radiogroup"
          aria-label={t('profile.language')}
        >
          {SUPPORTED_LANGUAGES.map(({ code, nativeLabel }) => {
            // The codes must be equal in full: if the current language were 'en-US', a row with
            // the code 'en' would not be marked.
            const isCurrent = code === i18n.language;
            // The label is the language's own name and isn't translated, so users can find their
            // language even if they can't read the current one. Rows without the mark show an
            // empty circle in its place.
            return (
              <Touchable
                key={code}
                style={styles['language-option-item']}
                onPress={() => void select(code)}
                role="radio"
                aria-checked={isCurrent}
              >
                <View style={styles['language-option-content']}>
                  <Text
                    style={
                      styles[isCurrent ? 'language-option-label-selected' : 'language-option-label']
                    }
                  >
                    {nativeLabel}
                  </Text>
                  {isCurrent ? (
                    <Icon name="checkmark-circle" size={24} color={colors.text.primary} />
                  ) : (
                    <View style={styles['language-option-circle']} />
                  )}
                </View>
                <View style={styles['language-option-divider']} />
              </Touchable>
            );
          })}
        </View>
      </ScrollView>
      <TZYFooter style={styles['language-screen-footer']} />
    </BaseScreen>
  );
}
