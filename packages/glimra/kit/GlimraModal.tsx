import { useEffect, useEffectEvent } from 'react';
import { Modal, type ModalProps } from 'react-native';
import { getHost } from '../module/service';

/**
 * A window over the app that Back closes. In a browser the press would otherwise go to the screen behind it.
 */
export function GlimraModal({ visible = true, onClose, ...modal }: ModalProps & { onClose: () => void }) {
  const close = useEffectEvent(onClose);
  useEffect(() => (visible ? getHost().takeBackPresses?.(() => close()) : undefined), [visible]);
  return <Modal {...modal} visible={visible} statusBarTranslucent onRequestClose={onClose} />;
}
