import { type AppState, store } from './store';

/** Goes on once the state is like that: at once, or after the action that makes it so. */
export const whenState = (isSo: (state: AppState) => boolean) =>
  new Promise<void>(goOn => {
    if (isSo(store.getState())) return goOn();
    const stop = store.subscribe(() => {
      if (!isSo(store.getState())) return;
      stop();
      goOn();
    });
  });
