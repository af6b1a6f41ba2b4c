import { useState, type ReactNode } from 'react';
import { ScrollView, StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Button } from '../../components/Button';
import { BottomSheet } from '../../components/dialogs/BottomSheet';
import { FilterIcon } from '../../components/FilterIcon';
import { Icon } from '../../components/icons';
import { Touchable } from '../../components/Touchable';
import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';

/** Removes the value from the list if it is there, else appends it. */
export const toggled = (list: readonly string[], value: string) =>
  list.includes(value) ? list.filter((entry) => entry !== value) : [...list, value];

/** Accessibility props of a toggle button: phones announce `selected`, browsers `aria-pressed`. */
export const chosenState = (selected: boolean) => ({
  accessibilityState: { selected },
  'aria-pressed': selected,
});

interface FilterSheetProps {
  visible: boolean;
  words: Record<'title' | 'reset' | 'favouritesOnly' | 'save', string>;
  /** The active filter, which the sheet shows each time it opens. */
  favouritesOnly: boolean;
  chosen: readonly string[];
  /** Called on Save. Closing the sheet in any other way discards the changes. */
  onApply: (favouritesOnly: boolean, chosen: string[]) => void;
  onClose: () => void;
  dim: number;
  /** The diameter of the switch's thumb. */
  thumbSize: number;
  style: StyleProp<ViewStyle>;
  /** Renders the options. */
  children: (chosen: readonly string[], toggle: (value: string) => void) => ReactNode;
}

/** A bottom sheet that filters a list by favourites and by selected options. */
export const FilterSheet = ({ visible, dim, style, ...draft }: FilterSheetProps) => (
  <BottomSheet
    visible={visible}
    label={draft.words.title}
    onClose={draft.onClose}
    dim={dim}
    style={[look.sheet, style]}
  >
    <Draft {...draft} key={[draft.favouritesOnly, ...draft.chosen].join()} />
  </BottomSheet>
);

function Draft(applied: Omit<FilterSheetProps, 'visible' | 'dim' | 'style'>) {
  const { words, onApply, onClose, thumbSize, children } = applied;
  const { t } = useTranslation();
  const insets = useSafeAreaInsets();
  const [favouritesOnly, setFavouritesOnly] = useState(applied.favouritesOnly);
  const [chosen, setChosen] = useState([...applied.chosen]);

  const reset = () => {
    setFavouritesOnly(false);
    setChosen([]);
  };
  const save = () => {
    onApply(favouritesOnly, chosen);
    onClose();
  };

  return (
    <>
      <Touchable style={look.grip} onPress={onClose} aria-label={t('common.close')}>
        <View style={look.grabber} />
      </Touchable>
      <View style={look.header}>
        <Text style={look.title} role="heading">
          {words.title}
        </Text>
        <Touchable style={look.reset} onPress={reset}>
          <Icon name="refresh" size={16} color={colors.status.cancelled} />
          <Text style={look.resetText}>{words.reset}</Text>
        </Touchable>
      </View>
      <ScrollView contentContainerStyle={look.choices}>
        <Touchable
          style={look.switchRow}
          role="switch"
          aria-checked={favouritesOnly}
          onPress={() => setFavouritesOnly(!favouritesOnly)}
        >
          <Text style={look.switchText}>{words.favouritesOnly}</Text>
          <View style={[look.track, favouritesOnly && look.trackOn]}>
            <View style={[look.thumb, { width: thumbSize, height: thumbSize }]} />
          </View>
        </Touchable>
        {children(chosen, (value) => setChosen((before) => toggled(before, value)))}
      </ScrollView>
      <View style={[look.footer, { paddingBottom: 16 + insets.bottom }]}>
        <Button variant="light" title={words.save} onPress={save} />
      </View>
    </>
  );
}

interface FilterButtonProps {
  label: string;
  size: number;
  onPress: () => void;
}

export const FilterButton = ({ label, size, onPress }: FilterButtonProps) => (
  <Touchable style={look.opener} hitSlop={10} onPress={onPress} aria-label={label}>
    <FilterIcon width={size} height={size} />
  </Touchable>
);

const look = StyleSheet.create({
  sheet: { backgroundColor: colors.background.sheet },
  grip: { alignSelf: 'center', paddingVertical: 12, paddingHorizontal: 32 },
  grabber: { width: 40, height: 4, borderRadius: 2, backgroundColor: colors.border.dark },
  header: { minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  title: { ...font('display', 28, 36), color: colors.text.inverse, textTransform: 'uppercase' },
  reset: {
    position: 'absolute',
    right: 20,
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
  },
  resetText: { ...font('medium', 14, 20), color: colors.status.cancelled },
  choices: { gap: 12, paddingHorizontal: 20, paddingBottom: 12 },
  switchRow: { minHeight: 56, flexDirection: 'row', alignItems: 'center', gap: 12 },
  switchText: { ...font('medium', 16, 22), flex: 1, color: colors.text.inverse },
  track: {
    width: 52,
    padding: 2,
    alignItems: 'flex-start',
    borderRadius: 16,
    backgroundColor: colors.gray[600],
  },
  trackOn: { alignItems: 'flex-end', backgroundColor: colors.success[500] },
  thumb: { borderRadius: 16, backgroundColor: colors.background.card },
  footer: { paddingTop: 12, paddingHorizontal: 20 },
  opener: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center' },
});
