import type { ReactNode } from 'react';
import { Text } from 'react-native';

import { Dialog, DialogButton } from '../../components/dialogs/Dialog';
import { styles } from '../../components/styles/styles';

interface SeatDialogProps {
  visible: boolean;
  title: string;
  /** Shown between the title and the message. */
  children?: ReactNode;
  message?: string;
  confirmText: string;
  onConfirm: () => void;
  confirmLoading?: boolean;
  cancelText?: string;
  onCancel?: () => void;
}

/** A dialog over a seat page. The back key triggers its last button. */
export function SeatDialog({
  visible,
  title,
  children,
  message = '',
  confirmText,
  onConfirm,
  confirmLoading = false,
  cancelText,
  onCancel,
}: SeatDialogProps) {
  if (!visible) return null;
  return (
    <Dialog
      visible
      title={title}
      onRequestClose={() => {
        if (!confirmLoading) (onCancel ?? onConfirm)();
      }}
      buttons={
        <>
          <DialogButton title={confirmText} onPress={onConfirm} busy={confirmLoading} />
          {cancelText !== undefined && onCancel && (
            <DialogButton
              title={cancelText}
              onPress={onCancel}
              disabled={confirmLoading}
              outlined
            />
          )}
        </>
      }
      testID="seat-dialog"
    >
      {children}
      {message !== '' && <Text style={styles['modal-message']}>{message}</Text>}
    </Dialog>
  );
}
