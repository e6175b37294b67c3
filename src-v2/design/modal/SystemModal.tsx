import { Modal, type ModalProps } from 'react-native';
import { useDebounceBackPress } from '@/app/back-press/use-debounce-back-press';

interface SystemModalProps extends ModalProps {
  onRequestClose: () => void;
}

function BackPress({ onPress }: { onPress: () => void }) {
  useDebounceBackPress(() => {
    onPress();
    return true;
  });
  return null;
}

/** The system's own modal. Only Android tells it of back presses; in a browser they would reach the screen below. */
export function SystemModal({ visible = true, onRequestClose, children, ...props }: SystemModalProps) {
  return (
    <Modal {...props} visible={visible} onRequestClose={onRequestClose}>
      {visible && <BackPress onPress={onRequestClose} />}
      {children}
    </Modal>
  );
}
