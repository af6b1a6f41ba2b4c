import { asText } from '../../utils/text';

export interface AppAlertButton {
  text?: string;
  onPress?: () => void;
  /** Only "cancel" is told apart. */
  style?: 'default' | 'cancel' | 'destructive';
}

interface AlertChoice {
  confirmText: string;
  cancelText?: string;
  onConfirm?: () => void;
  onCancel?: () => void;
}

/** Callers list their buttons as for a system alert; this picks the two that the box has room for. */
export function resolveButtons(
  buttons: readonly AppAlertButton[],
  defaultText: string,
): AlertChoice {
  const cancel =
    buttons.length > 1
      ? (buttons.find((button) => button.style === 'cancel') ?? buttons[0])
      : undefined;
  const confirm =
    buttons.find((button) => button !== cancel && button.style !== 'cancel') ?? buttons.at(-1);

  return {
    confirmText: asText(confirm?.text) ?? defaultText,
    onConfirm: confirm?.onPress,
    cancelText: cancel?.text,
    onCancel: cancel?.onPress,
  };
}
