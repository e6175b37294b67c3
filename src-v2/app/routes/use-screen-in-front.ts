import { useSyncExternalStore } from 'react';
import { getCurrentScreenRoute, navigationRef } from './navigation-ref';

const follow = (notify: () => void) => navigationRef.addListener('state', notify);

/** The name of the screen in front, whichever one asks. */
export const useScreenInFront = () => useSyncExternalStore(follow, getCurrentScreenRoute);
