import type { ReactNode } from 'react';

interface ToastButton {
  title: string;
  color?: string;
  onPress: () => void;
  logo?: ReactNode;
}

/**
 * The one toast of the app. Callers give either a text key with its arguments or a message shown as it is.
 */
export interface ToastProps {
  visible: boolean;
  message?: string;
  messageTextKey?: string;
  messageArgs?: unknown[];
  tone?: 'neutral' | 'info' | 'success' | 'warning' | 'danger';
  /** In place of the tone's colour. */
  backgroundColor?: string;
  /** Milliseconds; without it the toast stays until it is hidden. */
  autoDismissAfter?: number;
  logo?: ReactNode;
  buttons?: ToastButton[];
  dismissButton?: () => void;
  useSpannedToast?: boolean;
  onSpannedToastLoad?: () => void;
  spannerType?: 'top' | 'bottom';
  bottomSpanDescription?: string;
  margin?: number;
  bottomOffset?: number;
  customToast?: ReactNode;
}

export const defaultToastProps: ToastProps = { visible: false };
