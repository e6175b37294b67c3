import type { ComponentType, ReactNode } from 'react';

export interface PhoneFrameProps {
  children: ReactNode;
  /** What stands beside the phone on a wide window. It gets the phone's own window. */
  Beside?: ComponentType<{ phone: Window }>;
}

/** A phone is its own frame. */
export const PhoneFrame = ({ children }: PhoneFrameProps) => children;
