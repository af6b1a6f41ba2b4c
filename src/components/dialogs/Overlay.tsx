import { useState } from 'react';
import { Modal, type ModalProps } from 'react-native';

/** A layer over the whole screen, also under the system's bars. `aria-label` names it. */
export function Overlay({ visible = true, ...props }: ModalProps) {
  const [opening, setOpening] = useState({ visible, count: 0 });
  if (opening.visible !== visible) {
    setOpening({ visible, count: visible ? opening.count + 1 : opening.count });
  }
  return (
    <Modal
      // A browser stacks the layers as they were mounted: what opens later must lie above.
      key={opening.count}
      visible={visible}
      animationType="fade"
      // A browser takes the role from a layer that another one covers, and leaves it modal.
      accessibilityRole="dialog"
      statusBarTranslucent
      navigationBarTranslucent
      {...props}
    />
  );
}
