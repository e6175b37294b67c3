import { useSyncExternalStore } from 'react';
import { isFirstContentFrameDrawn, whenFirstContentFrameDrawn } from './first-frame';

/** Whether the app's first screen stands. What lies below its edge, or opens over it, is drawn after that. */
export const useIsFirstScreenStanding = () =>
  useSyncExternalStore(whenFirstContentFrameDrawn, isFirstContentFrameDrawn);
