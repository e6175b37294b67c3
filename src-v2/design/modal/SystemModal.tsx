import { useEffect, useEffectEvent } from 'react';
import { Modal, type ModalProps } from 'react-native';
import { useDebounceBackPress } from '@/app/back-press/use-debounce-back-press';
import { onClearFront } from '@/app/routes/hold-front';
import { coverApp } from './modal-cover';

interface SystemModalProps extends ModalProps {
  onRequestClose: () => void;
}

/** Closes the modal on a back press, and when something has to be seen at once, such as an SOS. */
function WaysOut({ onPress }: { onPress: () => void }) {
  const giveWay = useEffectEvent(onPress);
  useEffect(() => onClearFront(() => giveWay()), []);
  useEffect(coverApp, []);
  useDebounceBackPress(() => {
    onPress();
    return true;
  });
  return null;
}

/**
 * The system's own modal. Only Android reports back presses to it; in a browser they would reach the screen
 * below.
 */
export function SystemModal({ visible = true, onRequestClose, children, ...props }: SystemModalProps) {
  return (
    <Modal {...props} visible={visible} onRequestClose={onRequestClose}>
      {visible && <WaysOut onPress={onRequestClose} />}
      {children}
    </Modal>
  );
}
