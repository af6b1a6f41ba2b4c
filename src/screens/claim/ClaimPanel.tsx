import type { ReactNode } from 'react';
import { Keyboard, ScrollView, StyleSheet, Text, type TextStyle, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useScrollAboveKeyboard } from '../../components/forms/useScrollAboveKeyboard';
import { CloseIcon } from '../../components/icons';
import { Touchable } from '../../components/Touchable';
import { font } from '../../config/fonts';
import { colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { RichText } from '../../i18n/RichText';
import { STATUS } from '../../platform/liveRegions';
import { ClaimWaiting } from './ClaimViews';

interface ClaimPanelProps {
  title?: string;
  /** Adds a close button. */
  onClose?: () => void;
  /** Covers the card with "Processing...". */
  isBusy?: boolean;
  testID?: string;
  children: ReactNode;
}

/** The white card of claims and transfers. It scrolls on a small screen and above the keyboard. */
export function ClaimPanel({ title, onClose, isBusy = false, testID, children }: ClaimPanelProps) {
  const { t } = useTranslation();
  const insets = useSafeAreaInsets();
  const { keyboardSpace, scrollProps } = useScrollAboveKeyboard();

  return (
    <>
      <ScrollView
        {...scrollProps}
        contentContainerStyle={[
          look.page,
          { paddingTop: insets.top + 16, paddingBottom: insets.bottom + 16 + keyboardSpace },
        ]}
        keyboardShouldPersistTaps="handled"
        // `keyboardDismissMode` isn't used, as in a browser it would blur a field that Tab scrolls
        // to.
        onScrollBeginDrag={Keyboard.dismiss}
        showsVerticalScrollIndicator={false}
      >
        <View style={[look.card, onClose && look.belowClose]} testID={testID}>
          {title !== undefined && (
            <Text style={look.title} role="heading">
              {title}
            </Text>
          )}
          {children}
          {onClose && (
            <Touchable
              style={[look.close, isBusy && look.disabled]}
              hitSlop={8}
              onPress={onClose}
              disabled={isBusy}
              aria-label={t('common.close')}
            >
              <CloseIcon width={14} height={14} color={colors.text.dark} />
            </Touchable>
          )}
        </View>
      </ScrollView>
      {isBusy && <ClaimWaiting text="Processing..." dark />}
    </>
  );
}

/** Text on a white card, with bold and red parts. */
export const Paragraph = ({ text, warns = false }: { text: string; warns?: boolean }) => (
  <Text style={[look.words, warns && look.warning]} {...(warns && STATUS)}>
    <RichText text={text} tags={TAGS} />
  </Text>
);

export const PanelButtons = ({ children }: { children: ReactNode }) => (
  <View style={look.buttons}>{children}</View>
);

const bold = font('semibold', 14, 20);
const TAGS: Record<'b' | 'red', TextStyle> = {
  b: bold,
  red: { ...bold, color: colors.error[700] },
};

const look = StyleSheet.create({
  page: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 16 },
  card: {
    width: '100%',
    maxWidth: 400,
    gap: 12,
    padding: 20,
    borderRadius: 24,
    backgroundColor: colors.background.card,
  },
  belowClose: { paddingTop: 40 },
  title: { ...font('semibold', 20, 26), color: colors.text.dark, textAlign: 'center' },
  close: {
    position: 'absolute',
    top: 10,
    right: 10,
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    backgroundColor: '#EFEFEF',
  },
  disabled: { opacity: 0.5 },
  words: { ...font('regular', 14, 20), color: colors.text.dark, textAlign: 'center' },
  warning: { color: colors.error[700] },
  buttons: { gap: 10 },
});
