import { StyleSheet, Text, View } from 'react-native';

import { Icon } from '../../../components/icons';
import { Touchable } from '../../../components/Touchable';
import { font } from '../../../config/fonts';
import { borderRadius, colors } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import type { ContentPillar } from '../../../services/content/programme/pillars';
import { FilterSheet } from '../FilterSheet';

interface FilterModalProps {
  visible: boolean;
  onClose: () => void;
  initialShowFavourites: boolean;
  categories: readonly Pick<ContentPillar, '_id' | 'title'>[];
  selectedCategories: readonly string[];
  onApply: (showFavourites: boolean, pillarIds: string[]) => void;
}

/** Filters the programme by favourites and categories. */
export function FilterModal({
  initialShowFavourites,
  categories,
  selectedCategories,
  ...sheet
}: FilterModalProps) {
  const { t } = useTranslation();
  return (
    <FilterSheet
      {...sheet}
      words={{
        title: t('schedule.filter'),
        reset: t('schedule.reset'),
        favouritesOnly: t('schedule.showOnlyFavourites'),
        save: t('common.save'),
      }}
      favouritesOnly={initialShowFavourites}
      chosen={selectedCategories}
      dim={0.2}
      thumbSize={24}
      style={look.sheet}
    >
      {(chosen, toggle) =>
        categories.map(({ _id, title }) => (
          <Touchable
            key={_id}
            style={look.row}
            role="checkbox"
            aria-checked={chosen.includes(_id)}
            onPress={() => toggle(_id)}
          >
            <CustomCheckbox checked={chosen.includes(_id)} />
            <Text style={look.label} numberOfLines={1}>
              {title}
            </Text>
          </Touchable>
        ))
      }
    </FilterSheet>
  );
}

/** Only shows the state. The row around it handles the press. */
const CustomCheckbox = ({ checked }: { checked: boolean }) => (
  <View style={[look.box, checked && look.checked]}>
    {checked && <Icon name="checkmark" size={18} color={colors.text.onLight} />}
  </View>
);

const look = StyleSheet.create({
  sheet: { height: '65%' },
  row: {
    height: 60,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    paddingHorizontal: 16,
    borderRadius: borderRadius.md,
    backgroundColor: colors.background.raised,
  },
  label: { ...font('medium', 16, 22), flex: 1, color: colors.text.inverse },
  box: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderRadius: 4,
    borderColor: colors.border.checkbox,
  },
  checked: { backgroundColor: colors.background.card },
});
