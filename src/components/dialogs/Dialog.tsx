import type { ReactNode } from 'react';
import { ActivityIndicator, Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';

import { colors } from '../../config/theme';
import { PILL_TEXT_GROWTH } from '../Button';
import { styles } from '../styles/styles';
import { Touchable } from '../Touchable';
import { useKeyboardHeight } from '../useKeyboardHeight';
import { Overlay } from './Overlay';

interface DialogProps {
  visible: boolean;
  /** Centred above the title. */
  icon?: ReactNode;
  /** Undefined leaves out the title, an empty string keeps its space. */
  title?: string;
  /** The accessibility label, for a dialog without a title. */
  label?: string;
  /** Shows the title in red. */
  isError?: boolean;
  /** The content under the title. */
  children?: ReactNode;
  /** One `DialogButton` or more, the confirming one first. */
  buttons: ReactNode;
  /** Called by the back key, also while a button is busy; the caller decides what happens. */
  onRequestClose: () => void;
  /** Called on a tap outside the dialog. Without it, such taps do nothing. */
  onPressBeside?: () => void;
  animationType?: 'fade' | 'slide';
  testID?: string;
}

/** A white card over the dimmed screen. */
export const Dialog = ({
  visible,
  icon,
  title,
  label,
  isError = false,
  children,
  buttons,
  onRequestClose,
  onPressBeside,
  animationType = 'fade',
  testID,
}: DialogProps) => (
  <Overlay
    visible={visible}
    transparent
    animationType={animationType}
    aria-label={title ?? label}
    onRequestClose={onRequestClose}
  >
    <Backdrop>
      {onPressBeside && (
        <Pressable style={StyleSheet.absoluteFill} onPress={onPressBeside} aria-hidden />
      )}
      <View style={styles['modal-container']} testID={testID}>
        <ScrollView
          keyboardShouldPersistTaps="handled"
          style={look.words}
          contentContainerStyle={styles['modal-content']}
        >
          {/* One element, so that TalkBack reads all of it as the dialog opens, not only the title. */}
          <View accessible>
            {icon !== undefined && <View style={look.icon}>{icon}</View>}
            {title !== undefined && (
              <Text
                style={[styles['modal-title'], isError && styles['modal-title-error']]}
                role="heading"
              >
                {title}
              </Text>
            )}
            {children}
          </View>
        </ScrollView>
        <View style={styles['modal-buttons-container']}>{buttons}</View>
      </View>
    </Backdrop>
  </Overlay>
);

/** Centres the card in the area above the keyboard. */
function Backdrop({ children }: { children: ReactNode }) {
  const keyboardHeight = useKeyboardHeight();
  return (
    <View
      style={[styles['modal-overlay'], keyboardHeight > 0 && { paddingBottom: keyboardHeight }]}
    >
      {children}
    </View>
  );
}

interface DialogButtonProps {
  title: string;
  onPress: () => void;
  /** The outlined look, for the cancel button beside the dark confirm button. */
  outlined?: boolean;
  disabled?: boolean;
  /** Disables the button and shows a spinner instead of its title. */
  busy?: boolean;
  testID?: string;
}

export const DialogButton = ({
  title,
  onPress,
  outlined = false,
  disabled = false,
  busy = false,
  testID,
}: DialogButtonProps) => (
  <Touchable
    style={[
      styles['modal-button'],
      outlined ? styles['modal-button-outline'] : styles['modal-button-dark'],
      disabled && !busy && look.disabled,
    ]}
    pressedOpacity={0.8}
    onPress={onPress}
    disabled={disabled || busy}
    aria-busy={busy}
    aria-label={title}
    testID={testID}
  >
    {busy ? (
      <ActivityIndicator color={outlined ? colors.text.dark : colors.text.inverse} aria-hidden />
    ) : (
      <Text
        style={[
          styles['modal-button-text'],
          outlined ? styles['modal-button-text-cancel'] : styles['modal-button-text-confirm'],
        ]}
        maxFontSizeMultiplier={PILL_TEXT_GROWTH}
      >
        {title}
      </Text>
    )}
  </Touchable>
);

const look = StyleSheet.create({
  /** With large system text the content scrolls, so that the buttons stay visible. */
  words: { flexGrow: 0, flexShrink: 1 },
  icon: { alignItems: 'center', marginBottom: 12 },
  disabled: { opacity: 0.4 },
});
