import type { ComponentType, ReactNode } from 'react';

export interface PhoneFrameProps {
  children: ReactNode;
  /** What stands beside the phone on a wide window. It gets the phone's own window. */
  Beside?: ComponentType<{ phone: Window }>;
}

/** On a phone the app needs no frame. */
export const PhoneFrame = ({ children }: PhoneFrameProps) => children;
