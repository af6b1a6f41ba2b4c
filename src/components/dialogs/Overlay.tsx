import { NavigationContext, useIsFocused } from '@react-navigation/native';
import { useContext, useState } from 'react';
import { Modal, type ModalProps } from 'react-native';

/** A layer over the whole screen, also under the system's bars. `aria-label` names it. */
export const Overlay = (props: ModalProps) =>
  useContext(NavigationContext) ? <ScreenLayer {...props} /> : <Layer {...props} />;

/**
 * A layer lies above all screens, also above one that a link or a message opens later. So it steps
 * aside while its own screen is covered; state that must outlast this belongs to its owner.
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
