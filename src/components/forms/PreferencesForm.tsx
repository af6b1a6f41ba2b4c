import { LinearGradient } from 'expo-linear-gradient';
import { ScrollView, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';

import { borderRadius, colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import {
  getPreferencesProgress,
  PREFERENCE_CATEGORIES,
  PREFERENCE_CATEGORY_ORDER,
  type PreferenceCategory,
} from '../../services/onboarding/preferences';
import type { UserPreferences } from '../../services/user/userService';
import { Icon } from '../icons';
import { styles } from '../styles/styles';
import { Touchable } from '../Touchable';

const CATEGORY_TITLES = {
  musicGenre: 'preferences.musicGenre',
  foodCuisine: 'preferences.foodCuisine',
  lifestyle: 'preferences.lifestyle',
  sportsType: 'preferences.sports',
  interestType: 'preferences.interestType',
} as const;

interface PreferencesFormProps {
  preferences: UserPreferences;
  onToggle: (category: PreferenceCategory, id: string) => void;
  showProgressBar?: boolean;
  scrollContentStyle?: StyleProp<ViewStyle>;
}

/** The interests as chips, by category, in a list that fills the height its parent gives it. */
export function PreferencesForm({
  preferences,
  onToggle,
  showProgressBar = false,
  scrollContentStyle,
}: PreferencesFormProps) {
  const { t } = useTranslation();
  const percent = getPreferencesProgress(preferences) * 100;

  return (
    <>
      {showProgressBar && (
        <View style={look.progress}>
          <View
            style={styles['screen-preferences-progress-track']}
            accessible
            role="progressbar"
            aria-label={t('preferences.title')}
            aria-valuemin={0}
            aria-valuemax={100}
            aria-valuenow={Math.round(percent)}
          >
            <View style={[styles['screen-preferences-progress-fill'], { width: `${percent}%` }]} />
          </View>
        </View>
      )}
      <ScrollView
        style={styles['screen-preferences-scroll']}
        contentContainerStyle={[styles['screen-preferences-scroll-content'], scrollContentStyle]}
        showsVerticalScrollIndicator={false}
      >
        {PREFERENCE_CATEGORY_ORDER.map((category) => (
          <View
            key={category}
            style={styles['screen-preferences-section']}
            testID={`preferences-${category}`}
          >
            <Text style={styles['screen-preferences-section-title']} role="heading">
              {t(CATEGORY_TITLES[category])}
            </Text>
            <View style={styles['screen-preferences-chip-grid']}>
              {PREFERENCE_CATEGORIES[category].map(({ id, label }) => (
                <PreferenceChip
                  key={id}
                  label={label}
                  selected={preferences[category].includes(id)}
                  onPress={() => onToggle(category, id)}
                />
              ))}
            </View>
          </View>
        ))}
      </ScrollView>
    </>
  );
}

interface PreferenceChipProps {
  label: string;
  selected: boolean;
  onPress: () => void;
}

export function PreferenceChip({ label, selected, onPress }: PreferenceChipProps) {
  const state = selected ? 'selected' : 'unselected';
  return (
    <Touchable
      style={styles[`screen-preferences-chip-${state}`]}
      onPress={onPress}
      role="checkbox"
      aria-checked={selected}
      aria-label={label}
    >
      {selected && (
        <LinearGradient
          colors={[colors.text.dark, colors.text.medium]}
          start={{ x: 0, y: 0.5 }}
          end={{ x: 1, y: 0.5 }}
          style={look.fill}
        />
      )}
      <Text style={styles[`screen-preferences-chip-text-${state}`]} numberOfLines={1}>
        {label}
      </Text>
      {/* Both icons take the same space, so that selecting a chip doesn't move the others. */}
      <View style={[styles['screen-preferences-chip-check-container'], !selected && look.plain]}>
        {selected ? (
          <Icon name="checkmark" size={14} color={colors.text.dark} />
        ) : (
          <Icon name="add" size={20} color="#909090" />
        )}
      </View>
    </Touchable>
  );
}

const look = StyleSheet.create({
  progress: { paddingHorizontal: 20 },
  fill: { ...StyleSheet.absoluteFill, borderRadius: borderRadius.md - 1 },
  plain: { backgroundColor: 'transparent' },
});
