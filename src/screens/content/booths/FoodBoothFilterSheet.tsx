/*
 * Supplies the booth-specific part of a filter sheet: its texts and a block of round letter
 * buttons from A to Z. The applied filter comes in as props and the new one leaves through
 * onApply; this component holds no state of its own. FilterSheet calls the child function with the
 * letters chosen at that moment and a toggle, which the buttons use.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Touchable } from '../../../components/Touchable';
import { font } from '../../../config/fonts';
import { colors } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import { chosenState, FilterSheet } from '../FilterSheet';

/**
 * Booths whose name falls under no letter from A to Z have no button here.
 */
const LETTERS = [...'ABCDEFGHIJKLMNOPQRSTUVWXYZ'];

interface FoodBoothFilterSheetProps {
  visible: boolean;
  showFavourites: boolean;
  selectedLetters: readonly string[];
  /** The letters that have booths; the others are disabled. */
  availableLetters: readonly string[];
  onClose: () => void;
  /**
   * Receives both parts of the filter in one call, so the caller can store them in a single
   * update.
   */
  onApply: (showFavourites: boolean, letters: string[]) => void;
}

/**
 * The props not named here, visible, onClose and onApply, go on to FilterSheet unchanged through
 * the rest object.
 */
export function FoodBoothFilterSheet({
  showFavourites,
  selectedLetters,
  availableLetters,
  ...sheet
}: FoodBoothFilterSheetProps) {
  const { t } = useTranslation();
  return (
    <FilterSheet
      {...sheet}
      words={{
        title: t('foodBooths.filterTitle'),
        reset: t('foodBooths.reset'),
        favouritesOnly: t('foodBooths.favouritesOnly'),
        save: t('foodBooths.save'),
      }}
      favouritesOnly={showFavourites}
      chosen={selectedLetters}
      dim={0.45}
      thumbSize={28}
      style={look.sheet}
    >
      {(chosen, toggle) => (
        <View style={look.letters}>
          {LETTERS.map((letter) => {
            const isAvailable = availableLetters.includes(letter);
            const isChosen = chosen.includes(letter);
            // A chosen letter can lose its booths when the cuisines change: with Z chosen and then
            // a cuisine without a Z booth, Z stays in the selection but is drawn as unavailable.
            // Testing both values avoids a bright button that can't be pressed.
            const isLit = isChosen && isAvailable;
            return (
              <Touchable
                key={letter}
                style={[look.button, isLit && look.lit]}
                {...chosenState(isChosen)}
                disabled={!isAvailable}
                onPress={() => toggle(letter)}
              >
                <Text
                  style={[look.letter, isLit && look.dark, !isAvailable && look.unavailable]}
                  maxFontSizeMultiplier={1.5}
                >
                  {letter}
                </Text>
              </Touchable>
            );
          })}
        </View>
      )}
    </FilterSheet>
  );
}

/**
 * The radius is half of the button's width and height, which makes it a circle. In the text's
 * style array the later entries win, so dark and unavailable override the colour of letter.
 */
const look = StyleSheet.create({
  sheet: { maxHeight: '88%' },
  letters: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 10 },
  button: {
    width: 50,
    height: 50,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 25,
    backgroundColor: colors.background.raised,
  },
  lit: { backgroundColor: colors.background.card },
  letter: { ...font('semibold', 18, 24), color: colors.text.inverse },
  dark: { color: colors.text.dark },
  unavailable: { color: colors.gray[700] },
});
