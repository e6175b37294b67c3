import type { AppStateStatus } from 'react-native';

// Stands in for React Native's AppState, whose own mock never tells of a change.

type Listener = (state: AppStateStatus) => void;
const listeners = new Set<Listener>();

export const appState = {
  currentState: 'active' as AppStateStatus,
  isAvailable: true,
  addEventListener(event: string, listener: Listener) {
    if (event === 'change') listeners.add(listener);
    return { remove: () => void listeners.delete(listener) };
  },
};

/** Whether the app is in the foreground. Fakes check it for what Android refuses to a background app. */
export const isInFront = () => appState.currentState === 'active';

function change(state: AppStateStatus) {
  appState.currentState = state;
  for (const tell of [...listeners]) tell(state);
}

/** The rider locks the phone, or opens another app. */
export const putAway = () => change('background');
export const takeUp = () => change('active');
