import { Text } from 'react-native';

import { styles } from '../styles/styles';
import { Dialog, DialogButton } from './Dialog';

interface ConfirmationModalProps {
  visible: boolean;
  /** Undefined leaves out the title, an empty string keeps its space. The same for `message`. */
  title?: string;
  message?: string;
  /** Shows the title in red. */
  isError?: boolean;
  confirmText: string;
  /** The second button shows only if both `cancelText` and `onCancel` are given. */
  cancelText?: string;
  onConfirm: () => void;
  onCancel?: () => void;
  /** Called on a tap outside the dialog. Without it, such taps do nothing. */
  onPressBeside?: () => void;
}

/** A dialog with one or two buttons. It never closes itself: the caller clears `visible`. */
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
