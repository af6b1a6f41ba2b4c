import { Text } from 'react-native';

import { Dialog, DialogButton } from './Dialog';
import { styles } from '../styles/styles';

interface ConfirmationModalProps {
  visible: boolean;
  /** Left out when absent, drawn when empty; the message too. */
  title?: string;
  message?: string;
  /** Draws the title in red. */
  isError?: boolean;
  confirmText: string;
  /** The second button needs both its text and its action. */
  cancelText?: string;
  onConfirm: () => void;
  onCancel?: () => void;
  /** For a dialog that a tap beside it closes. */
  onPressBeside?: () => void;
}

/** A question over the dimmed screen. It never closes itself: the caller clears `visible`. */
export const ConfirmationModal = ({
  visible,
  title,
  message,
  isError,
  confirmText,
  cancelText = '',
  onConfirm,
  onCancel,
  onPressBeside,
}: ConfirmationModalProps) => (
  <Dialog
    visible={visible}
    title={title}
    label={message}
    isError={isError}
    onRequestClose={onCancel ?? onConfirm}
    onPressBeside={onPressBeside}
    buttons={
      <>
        <DialogButton title={confirmText} onPress={onConfirm} />
        {cancelText !== '' && onCancel && (
          <DialogButton title={cancelText} onPress={onCancel} outlined />
        )}
      </>
    }
  >
    {message !== undefined && <Text style={styles['modal-message']}>{message}</Text>}
  </Dialog>
);
