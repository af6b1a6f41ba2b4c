import { type ReactNode } from 'react';
import { Pressable, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { borderRadius, colors } from '../../config/theme';
import { useTranslation } from '../../i18n/i18n';
import { useBackKey } from '../../platform/useBackKey';
import { RoundButton } from '../RoundButton';
import { useKeyboardHeight } from '../useKeyboardHeight';
import { Overlay } from './Overlay';

interface BottomSheetProps {
  visible: boolean;
  /** The accessibility label. */
  label: string;
  /** Called by the back key, a tap above the sheet and the close button. */
  onClose: () => void;
  /** A round button in the top right corner, over the content. */
  closeButton?: boolean;
  /** Covers its parent instead of the whole screen: the screen's dialogs then appear above it. */
  inline?: boolean;
  /** The opacity of the black layer behind the sheet, from 0 to 1. */
  dim?: number;
  /** Its `height` or `maxHeight`, and its colour. Without a height it is as high as its content. */
  style?: StyleProp<ViewStyle>;
  testID?: string;
  /** The content adds the bottom inset itself, so that a list can scroll behind the system bar. */
  children: ReactNode;
}

/** A panel that slides in from the bottom over the dimmed screen, and stays above the keyboard. */
export function BottomSheet({ visible, inline = false, ...props }: BottomSheetProps) {
  useBackKey(props.onClose, inline && visible);

  if (inline) {
    return visible ? (
      <View style={look.inline} role="dialog" aria-label={props.label} accessibilityViewIsModal>
        <Panel {...props} />
      </View>
    ) : null;
  }
  return (
    <Overlay
      visible={visible}
      transparent
      animationType="slide"
      aria-label={props.label}
      onRequestClose={props.onClose}
    >
      <Panel {...props} />
    </Overlay>
  );
}

function Panel({
  onClose,
  closeButton = false,
  dim = 0.6,
  style,
  testID,
  children,
}: Omit<BottomSheetProps, 'visible' | 'inline'>) {
  const { t } = useTranslation();
  const insets = useSafeAreaInsets();
  const keyboardHeight = useKeyboardHeight();

  return (
    <View
      style={[
        look.backdrop,
        { backgroundColor: `rgba(0, 0, 0, ${dim})` },
        keyboardHeight > 0 && { paddingTop: insets.top, paddingBottom: keyboardHeight },
      ]}
    >
      <Pressable
        style={StyleSheet.absoluteFill}
        onPress={onClose}
        // Without a close button, screen readers need the backdrop to close the sheet.
        {...(closeButton
          ? { 'aria-hidden': true }
          : { role: 'button', 'aria-label': t('common.close') })}
      />
      <View style={[look.sheet, style]} testID={testID}>
        {children}
        {closeButton && (
          <RoundButton
            icon="close"
            opaque
            label={t('common.close')}
            onPress={onClose}
            style={look.close}
          />
        )}
      </View>
    </View>
  );
}

const look = StyleSheet.create({
  inline: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0, zIndex: 100 },
  backdrop: { flex: 1, justifyContent: 'flex-end' },
  sheet: {
    maxHeight: '92%',
    borderTopLeftRadius: borderRadius.xl,
    borderTopRightRadius: borderRadius.xl,
    // A thin line that separates the dark sheet from the dimmed dark screen.
    boxShadow: '0 -1px 0 rgba(255, 255, 255, 0.25)',
    backgroundColor: colors.background.primary,
    overflow: 'hidden',
  },
  close: { position: 'absolute', top: 16, right: 16 },
});
