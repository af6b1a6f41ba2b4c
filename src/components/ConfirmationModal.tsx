import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';

import { Overlay } from './Overlay';
import { styles } from './styles/styles';
import { Touchable } from './Touchable';

interface ConfirmationModalProps {
  visible: boolean;
  /** Left out when absent, drawn when empty; the message too. */
  title?: string;
  message?: string;
  confirmText: string;
  /** The second button needs both its text and its action. */
  cancelText?: string;
  onConfirm: () => void;
  onCancel?: () => void;
  /** For a dialog that a tap beside it closes. */
  onPressBeside?: () => void;
}

/** A question over the dimmed screen. It never closes itself: the caller clears `visible`. */
export function ConfirmationModal({
  visible,
  title,
  message,
  confirmText,
  cancelText = '',
  onConfirm,
  onCancel,
  onPressBeside,
}: ConfirmationModalProps) {
  return (
    <Overlay
      visible={visible}
      transparent
      aria-label={title}
      onRequestClose={onCancel ?? onConfirm}
    >
      <View style={styles['modal-overlay']}>
        {onPressBeside && (
          <Pressable style={StyleSheet.absoluteFill} onPress={onPressBeside} aria-hidden />
        )}
        <View style={styles['modal-container']}>
          <ScrollView style={look.texts} contentContainerStyle={styles['modal-content']}>
            {title !== undefined && (
              <Text style={styles['modal-title']} role="heading">
                {title}
              </Text>
            )}
            {message !== undefined && <Text style={styles['modal-message']}>{message}</Text>}
          </ScrollView>
          <View style={styles['modal-buttons-container']}>
            <Touchable
              style={[styles['modal-button'], styles['modal-button-dark']]}
              pressedOpacity={0.8}
              onPress={onConfirm}
            >
              <Text style={[styles['modal-button-text'], styles['modal-button-text-confirm']]}>
                {confirmText}
              </Text>
            </Touchable>
            {cancelText !== '' && onCancel && (
              <Touchable
                style={[styles['modal-button'], styles['modal-button-outline']]}
                pressedOpacity={0.8}
                onPress={onCancel}
              >
                <Text style={[styles['modal-button-text'], styles['modal-button-text-cancel']]}>
                  {cancelText}
                </Text>
              </Touchable>
            )}
          </View>
        </View>
      </View>
    </Overlay>
  );
}

const look = StyleSheet.create({
  /** With large system text the words scroll, and the buttons stay in reach. */
  texts: { flexGrow: 0, flexShrink: 1 },
});
