import { asText } from '../../utils/text';

export interface AppAlertButton {
  text?: string;
  onPress?: () => void;
  /** Only "cancel" has an effect. */
  style?: 'default' | 'cancel' | 'destructive';
}

interface AlertChoice {
  confirmText: string;
  cancelText?: string;
  onConfirm?: () => void;
  onCancel?: () => void;
}

/** Takes the buttons of React Native's `Alert`, and picks the two that the dialog can show. */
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
