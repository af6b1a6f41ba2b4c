import { type ReactNode, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { useTranslation } from '../../i18n/i18n';
import {
  MIN_PREFERENCES_PER_CATEGORY,
  togglePreference,
} from '../../services/onboarding/preferences';
import type { UserPreferences } from '../../services/user/userService';
import { styles } from '../styles/styles';
import { CardPage, CardTitle } from './CardPage';
import { PreferencesForm } from './PreferencesForm';

interface PreferencesCardProps {
  preferences: UserPreferences;
  onChange: (change: (before: UserPreferences) => UserPreferences) => void;
  /** The buttons of the footer. */
  children: ReactNode;
}

/** The page on which users choose their interests, at sign-up and in the profile. */
export function PreferencesCard({ preferences, onChange, children }: PreferencesCardProps) {
  const { t } = useTranslation();
  const [footerHeight, setFooterHeight] = useState<number>();

  return (
    <CardPage fills>
      <View style={look.header}>
        <CardTitle title={t('preferences.title')} subtitle={t('preferences.subtitle')} />
      </View>
      <PreferencesForm
        preferences={preferences}
        onToggle={(category, id) => onChange((before) => togglePreference(before, category, id))}
        showProgressBar
        // The footer covers the end of the list, and its height depends on its buttons and on the
        // system's text size.
        scrollContentStyle={footerHeight !== undefined && { paddingBottom: footerHeight }}
      />
      <View
        style={styles['screen-preferences-footer']}
        onLayout={({ nativeEvent }) => setFooterHeight(nativeEvent.layout.height)}
      >
        <Text style={styles['screen-preferences-helper-text']}>
          {t('preferences.selectMinimum', { min: MIN_PREFERENCES_PER_CATEGORY })}
        </Text>
        {children}
      </View>
    </CardPage>
  );
}

const look = StyleSheet.create({ header: { paddingTop: 20, paddingHorizontal: 20 } });
