import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';

import { font } from '../../config/fonts';
import { borderRadius, colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { STATUS } from '../../platform/liveRegions';
import { Icon } from '../icons';
import { Touchable } from '../Touchable';

interface QuantityStepperProps {
  quantity: number;
  onDecrement: () => void;
  onIncrement: () => void;
  canDecrement?: boolean;
  canIncrement?: boolean;
  /** What is counted. Screen readers need it where several steppers share a screen. */
  label?: string;
  /** The buttons' accessibility labels, in place of the general ones. */
  decrementLabel?: string;
  incrementLabel?: string;
  style?: StyleProp<ViewStyle>;
  /** The buttons and the figure get this id with "-minus", "-plus" and "-value" appended. */
  testID?: string;
}

/** Minus, the quantity, and plus. The caller decides what a press does at 1 or at a limit. */
export function QuantityStepper({
  quantity,
  onDecrement,
  onIncrement,
  canDecrement = true,
  canIncrement = true,
  label,
  decrementLabel,
  incrementLabel,
  style,
  testID = 'quantity',
}: QuantityStepperProps) {
  const { t } = useTranslation();
  return (
    <View
      style={[look.control, style]}
      role="group"
      aria-label={label}
      // Catches taps on the figure and on disabled buttons, which would otherwise press the card
      // around it.
      onStartShouldSetResponder={() => true}
    >
      <Step
        icon="remove"
        label={decrementLabel ?? t('common.decreaseQuantity')}
        enabled={canDecrement}
        onPress={onDecrement}
        testID={`${testID}-minus`}
      />
      <Text
        style={look.quantity}
        {...STATUS}
        maxFontSizeMultiplier={1.3}
        testID={`${testID}-value`}
      >
        {quantity}
      </Text>
      <Step
        icon="add"
        label={incrementLabel ?? t('common.increaseQuantity')}
        enabled={canIncrement}
        onPress={onIncrement}
        testID={`${testID}-plus`}
      />
    </View>
  );
}

interface StepProps {
  icon: 'add' | 'remove';
  label: string;
  enabled: boolean;
  onPress: () => void;
  testID: string;
}

const Step = ({ icon, label, enabled, onPress, testID }: StepProps) => (
  <Touchable
    style={[look.button, !enabled && look.disabled]}
    hitSlop={8}
    disabled={!enabled}
    onPress={onPress}
    aria-label={label}
    testID={testID}
  >
    <Icon name={icon} size={20} color={enabled ? colors.text.inverse : colors.text.tertiary} />
  </Touchable>
);

const look = StyleSheet.create({
  control: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    width: 138,
    height: 43,
    padding: 5,
    borderWidth: 1,
    borderColor: colors.border.chip,
    borderRadius: borderRadius.full,
    backgroundColor: '#121212',
  },
  button: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 36,
    height: 36,
    borderRadius: 18,
    backgroundColor: colors.background.control,
  },
  disabled: { opacity: 0.35 },
  quantity: {
    flex: 1,
    ...font('medium', 20, 24),
    color: colors.text.inverse,
    textAlign: 'center',
  },
});
