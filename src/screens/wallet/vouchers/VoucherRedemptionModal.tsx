import { useEffect, useRef, useState, type ComponentRef } from 'react';
import { StyleSheet, Text, TextInput, View } from 'react-native';

import { DialogButton } from '../../../components/dialogs/Dialog';
import { Overlay } from '../../../components/dialogs/Overlay';
import { Icon } from '../../../components/icons';
import { Touchable } from '../../../components/Touchable';
import { useKeyboardHeight } from '../../../components/useKeyboardHeight';
import { font } from '../../../config/fonts';
import { colors } from '../../../config/theme';
import { useTranslation } from '../../../i18n/i18n';
import { hasText } from '../../../utils/text';

interface VoucherRedemptionModalProps {
  visible: boolean;
  onClose: () => void;
  /** Called with the typed text. The modal stays open for another code. */
  onSubmit: (code: string) => void;
  submitting?: boolean;
}

/** The keyboard doesn't open for a field that gets the focus while the modal is opening. */
const FOCUS_DELAY_MS = 100;

export function VoucherRedemptionModal({ visible, ...props }: VoucherRedemptionModalProps) {
  const { t } = useTranslation();
  return (
    <Overlay
      visible={visible}
      transparent
      aria-label={t('wallet.voucherCodeTitle')}
      onRequestClose={props.onClose}
    >
      <CodeEntry {...props} />
    </Overlay>
  );
}

function CodeEntry({
  onClose,
  onSubmit,
  submitting = false,
}: Omit<VoucherRedemptionModalProps, 'visible'>) {
  const { t } = useTranslation();
  const [code, setCode] = useState('');
  const keyboardHeight = useKeyboardHeight();
  const field = useRef<ComponentRef<typeof TextInput>>(null);
  useEffect(() => {
    const timer = setTimeout(() => field.current?.focus(), FOCUS_DELAY_MS);
    return () => clearTimeout(timer);
  }, []);

  const submit = () => {
    if (!hasText(code) || submitting) return;
    onSubmit(code);
    setCode('');
  };

  return (
    <View
      style={[
        look.backdrop,
        keyboardHeight > 0 && { justifyContent: 'flex-end', paddingBottom: keyboardHeight + 24 },
      ]}
    >
      <View style={look.card}>
        <Text style={look.title} role="heading">
          {t('wallet.voucherCodeTitle')}
        </Text>
        <Text style={look.subtitle}>{t('wallet.voucherCodeSubtitle')}</Text>
        <View style={look.field}>
          <TextInput
            ref={field}
            style={look.input}
            value={code}
            onChangeText={setCode}
            onSubmitEditing={submit}
            placeholder={t('wallet.voucherCodePlaceholder')}
            placeholderTextColor={colors.text.disabled}
            aria-label={t('wallet.voucherCodeTitle')}
            autoCapitalize="characters"
            autoCorrect={false}
            selectionColor="transparent"
            cursorColor={colors.text.dark}
          />
          {code !== '' && (
            <Touchable
              style={look.clear}
              onPress={() => setCode('')}
              hitSlop={12}
              aria-label={t('common.clear', 'Clear')}
            >
              <Icon name="close-circle" size={20} color={colors.text.secondary} />
            </Touchable>
          )}
        </View>
        <DialogButton
          title={t('wallet.redeem')}
          onPress={submit}
          disabled={!hasText(code)}
          busy={submitting}
        />
        <DialogButton title={t('common.cancel')} onPress={onClose} outlined />
      </View>
    </View>
  );
}

const look = StyleSheet.create({
  backdrop: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.backdrop[70],
  },
  card: {
    width: '90%',
    gap: 10,
    padding: 24,
    borderRadius: 24,
    backgroundColor: colors.background.card,
  },
  title: { ...font('semibold', 22, 28), color: colors.text.dark, textAlign: 'center' },
  subtitle: { ...font('regular', 14, 20), color: colors.text.medium, textAlign: 'center' },
  field: { justifyContent: 'center', marginVertical: 10 },
  input: {
    ...font('medium', 16),
    minHeight: 48,
    paddingLeft: 14,
    paddingRight: 44,
    borderWidth: 1,
    borderColor: colors.border.medium,
    borderRadius: 12,
    backgroundColor: colors.background.input,
    color: colors.text.dark,
  },
  clear: { position: 'absolute', right: 12 },
});
