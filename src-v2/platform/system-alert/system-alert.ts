import { Alert } from 'react-native';

export interface AlertButton {
  text: string;
  onPress?: () => void;
  /** Leaves everything as it is. */
  isCancel?: boolean;
}

export interface SystemAlert {
  title: string;
  message: string;
  buttons: readonly AlertButton[];
  /** False makes the rider choose a button. */
  canDismiss?: boolean;
}

/** Asks over everything else, in the system's own dialog. */
export const showSystemAlert = ({ title, message, buttons, canDismiss = true }: SystemAlert) =>
  Alert.alert(
    title,
    message,
    buttons.map(({ text, onPress, isCancel }) => ({ text, onPress, style: isCancel ? 'cancel' : 'default' })),
    { cancelable: canDismiss },
  );
