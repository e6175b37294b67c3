import { store } from '../store/store';
import { selectIsInUse } from './session-selectors';

const isInUse = () => selectIsInUse(store.getState());

/**
 * Goes on once the rider has the app in front: at once, or when they are back from another one.
 * It may have been ended by then.
 */
export const whenInUse = () =>
  new Promise<void>(goOn => {
    if (isInUse()) return goOn();
    const stop = store.subscribe(() => {
      if (!isInUse()) return;
      stop();
      goOn();
    });
  });
