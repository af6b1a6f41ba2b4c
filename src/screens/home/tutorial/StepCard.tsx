import { ScrollView, StyleSheet, Text, View } from 'react-native';

import { PILL_TEXT_GROWTH } from '../../../components/Button';
import { Touchable } from '../../../components/Touchable';
import { font } from '../../../config/fonts';
import { borderRadius, colors } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import { STATUS } from '../../../platform/liveRegions';
import { useTutorial } from '../../../stores/TutorialStore';
import { ARROW_SIZE, type CardPlace } from './placement';
import type { TutorialStepContent } from './stepContent';

/** The text of a tutorial step, with the button to the next one. */
export function StepCard({ step, place }: { step: TutorialStepContent; place: CardPlace }) {
  const { t } = useTranslation();
  const { currentStepIndex, totalSteps, nextStep } = useTutorial();
  const { arrowLeft, ...frame } = place;
  const { texts, items = [], position, tooltipHorizontalPad: pad } = step;
  const number = currentStepIndex + 1;
  const action = t(number === totalSteps ? 'tutorial.buttons.okay' : 'tutorial.buttons.next');

  return (
    <View style={[look.place, frame, { left: pad, right: pad }]} testID="tutorial-card">
      <View style={look.card}>
        <ScrollView style={look.words} contentContainerStyle={look.content}>
          <View {...STATUS}>
            <Text style={look.title} role="heading">
              {t(`tutorial.${texts}.title`)}
            </Text>
            <Text style={look.description}>{t(`tutorial.${texts}.desc`)}</Text>
          </View>
          {items.map(({ texts: item, Icon }) => (
            <View key={item} style={look.item}>
              <View style={look.sign}>
                <Icon color={colors.text.dark} />
                <Text style={look.signLabel} numberOfLines={3}>
                  {t(`tutorial.${item}.label`)}
                </Text>
              </View>
              <Text style={look.itemText}>{t(`tutorial.${item}.text`)}</Text>
            </View>
          ))}
        </ScrollView>
        <Touchable style={look.button} onPress={nextStep} testID="tutorial-next-button">
          <Text style={look.buttonLabel} maxFontSizeMultiplier={PILL_TEXT_GROWTH}>
            {`(${number}/${totalSteps}) ${action}`}
          </Text>
        </Touchable>
      </View>
      {arrowLeft !== undefined && (
        <View style={[look.arrow, position === 'top' ? look.down : look.up, { left: arrowLeft }]} />
      )}
    </View>
  );
}

const centred = { color: colors.text.dark, textAlign: 'center' } as const;

const look = StyleSheet.create({
  place: { position: 'absolute', paddingVertical: ARROW_SIZE },
  card: {
    flexShrink: 1,
    gap: 16,
    padding: 20,
    borderRadius: borderRadius.xl,
    backgroundColor: colors.background.card,
  },
  words: { flexGrow: 0, flexShrink: 1 },
  content: { gap: 16 },
  title: { ...font('semibold', 20, 28), ...centred, marginBottom: 6 },
  description: { ...font('semibold', 14, 20), ...centred },
  item: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  sign: { width: 76, alignItems: 'center', gap: 6 },
  signLabel: { ...font('regular', 9, 11), ...centred },
  itemText: { ...font('regular', 13, 18), flex: 1, color: colors.text.dark },
  button: { paddingVertical: 12, borderRadius: 30, backgroundColor: colors.text.dark },
  buttonLabel: { ...font('semibold', 18, 25), ...centred, color: colors.text.inverse },
  arrow: {
    position: 'absolute',
    borderLeftWidth: ARROW_SIZE,
    borderRightWidth: ARROW_SIZE,
    borderLeftColor: 'transparent',
    borderRightColor: 'transparent',
  },
  // Overlaps the card by 1, so that no thin line shows between the two.
  up: { top: 1, borderBottomWidth: ARROW_SIZE, borderBottomColor: colors.background.card },
  down: { bottom: 1, borderTopWidth: ARROW_SIZE, borderTopColor: colors.background.card },
});
