/*
 * Copies the platform's screen reader state into the session and renders its children unchanged.
 */
import { type ReactNode, useEffect } from 'react';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { screenReader } from '@/platform/screen-reader/screen-reader';

const setScreenReaderEnabled = (isOn: boolean) => void dispatch(sessionActions.setScreenReaderEnabled(isOn));

/** Keeps the session informed whether a screen reader is on. */
export function AccessibilityContext({ children }: { children: ReactNode }) {
  // What watch returns becomes the effect's cleanup; the empty list keeps it to one watch per
  // mount.
  useEffect(() => screenReader.watch(setScreenReaderEnabled), []);
  return children;
}
