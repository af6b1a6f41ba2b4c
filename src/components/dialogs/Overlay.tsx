import { NavigationContext, useIsFocused } from '@react-navigation/native';
import { useContext, useState } from 'react';
import { Modal, type ModalProps } from 'react-native';

/** A modal over the whole screen, system bars included. `aria-label` names it. */
export const Overlay = (props: ModalProps) =>
  useContext(NavigationContext) ? <ScreenLayer {...props} /> : <Layer {...props} />;

/**
 * A modal covers all screens, even one that a link or a push message opens later. So it is hidden
 * while its own screen is covered. Its content unmounts then: state that must survive belongs to
 * the parent.
 */
function ScreenLayer({ visible = true, ...props }: ModalProps) {
  const isFocused = useIsFocused();
  return <Layer {...props} visible={visible && isFocused} />;
}

function Layer({ visible = true, ...props }: ModalProps) {
  const [opening, setOpening] = useState({ visible, count: 0 });
  if (opening.visible !== visible) {
    setOpening({ visible, count: visible ? opening.count + 1 : opening.count });
  }
  return (
    <Modal
      // In a browser, modals stack in the order of mounting. A new key remounts the modal on each
      // opening, so that the one opened last lies on top.
      key={opening.count}
      visible={visible}
      animationType="fade"
      // Set explicitly, because in a browser a covered modal would lose its dialog role but keep
      // `aria-modal`.
      accessibilityRole="dialog"
      statusBarTranslucent
      navigationBarTranslucent
      {...props}
    />
  );
}
