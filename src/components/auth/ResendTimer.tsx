import { StyleSheet, Text, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';

import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { logError } from '../../utils/logError';
import { Touchable } from '../Touchable';
import { useOneAtATime } from '../useOneAtATime';
import { useCountdown } from './countdown';

interface ResendTimerProps {
  initialSeconds?: number;
  onResend: () => Promise<unknown>;
  resendText?: string;
  /** "{seconds}" is replaced by the seconds left. */
  disabledText?: string;
  containerStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  disabledTextStyle?: StyleProp<TextStyle>;
  resendTextStyle?: StyleProp<TextStyle>;
}

/** A button that sends a new code. After each success it is disabled until the countdown ends. */
export function ResendTimer({
  initialSeconds = 30,
  onResend,
  resendText,
  disabledText,
  containerStyle,
  textStyle,
  disabledTextStyle,
  resendTextStyle,
}: ResendTimerProps) {
  const { t } = useTranslation();
  const { isBusy, run } = useOneAtATime();
  const { left, restart } = useCountdown(initialSeconds, false);

  const resend = () =>
    run(async () => {
      try {
        await onResend();
        restart();
      } catch (error) {
        logError('Resend failed:', error);
      }
    });

  const isDisabled = isBusy || left > 0;
  const waiting = disabledText ?? t('auth.resendCodeWithTimer', { timer: '{seconds}' });

  return (
    <Touchable
      style={[look.link, containerStyle]}
      onPress={() => void resend()}
      disabled={isDisabled}
    >
      <Text
        style={[
          look.label,
          textStyle,
          isDisabled ? [look.waiting, disabledTextStyle] : [look.ready, resendTextStyle],
        ]}
      >
        {isDisabled
          ? waiting.replace('{seconds}', String(left))
          : (resendText ?? t('auth.resendCode'))}
      </Text>
    </Touchable>
  );
}

const look = StyleSheet.create({
  link: { alignSelf: 'center', paddingVertical: 8, paddingHorizontal: 16 },
  label: { ...font('medium', 16), textAlign: 'center' },
  waiting: { color: colors.text.secondary },
  ready: { color: colors.text.primary, textDecorationLine: 'underline' },
});
