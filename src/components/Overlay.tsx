import { Modal, type ModalProps } from 'react-native';

/** A layer over the whole screen, also under the system's bars. `aria-label` names it. */
export const Overlay = (props: ModalProps) => (
  <Modal animationType="fade" statusBarTranslucent navigationBarTranslucent {...props} />
);
