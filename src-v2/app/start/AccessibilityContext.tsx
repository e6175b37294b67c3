/*
 * Passes what the screen reader's watcher tells on to the store, for as long as the component is
 * mounted.
 */
import { type ReactNode, useEffect } from 'react';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import { sessionActions } from '../session/session-slice';
import { dispatch } from '../store/store';

const setScreenReaderEnabled = (isOn: boolean) => void dispatch(sessionActions.setScreenReaderEnabled(isOn));

/** Keeps the session informed whether a screen reader is on. */
export function AccessibilityContext({ children }: { children: ReactNode }) {
  // What `watch` returns becomes the effect's cleanup.
  useEffect(() => screenReader.watch(setScreenReaderEnabled), []);
  return children;
}
