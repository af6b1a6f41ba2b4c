import type { ReactNode } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';

import { PILL_TEXT_GROWTH } from '../Button';
import { Overlay } from './Overlay';
import { styles } from '../styles/styles';
import { Touchable } from '../Touchable';

interface DialogProps {
  visible: boolean;
  /** Left out when absent, drawn when empty. */
  title?: string;
  /** The words under the title. */
  children?: ReactNode;
  /** One `DialogButton` or more, the confirming one first. */
  buttons: ReactNode;
  /** Asked for by the system's back button. */
  onRequestClose: () => void;
  /** For a dialog that a tap beside it closes. */
  onPressBeside?: () => void;
}

/** A white card over the dimmed screen. */
export const Dialog = ({
  visible,
  title,
  children,
  buttons,
  onRequestClose,
  onPressBeside,
}: DialogProps) => (
  <Overlay visible={visible} transparent aria-label={title} onRequestClose={onRequestClose}>
    <View style={styles['modal-overlay']}>
      {onPressBeside && (
        <Pressable style={StyleSheet.absoluteFill} onPress={onPressBeside} aria-hidden />
      )}
      <View style={styles['modal-container']}>
        <ScrollView style={look.words} contentContainerStyle={styles['modal-content']}>
          {title !== undefined && (
            <Text style={styles['modal-title']} role="heading">
              {title}
            </Text>
          )}
          {children}
        </ScrollView>
        <View style={styles['modal-buttons-container']}>{buttons}</View>
      </View>
    </View>
  </Overlay>
);

interface DialogButtonProps {
  title: string;
  onPress: () => void;
  /** The way out, beside the dark button that confirms. */
  outlined?: boolean;
}

export const DialogButton = ({ title, onPress, outlined = false }: DialogButtonProps) => (
  <Touchable
    style={[
      styles['modal-button'],
      outlined ? styles['modal-button-outline'] : styles['modal-button-dark'],
    ]}
    pressedOpacity={0.8}
    onPress={onPress}
  >
    <Text
      style={[
        styles['modal-button-text'],
        outlined ? styles['modal-button-text-cancel'] : styles['modal-button-text-confirm'],
      ]}
      maxFontSizeMultiplier={PILL_TEXT_GROWTH}
    >
      {title}
    </Text>
  </Touchable>
);

const look = StyleSheet.create({
  /** With large system text the words scroll, and the buttons stay in reach. */
  words: { flexGrow: 0, flexShrink: 1 },
});
