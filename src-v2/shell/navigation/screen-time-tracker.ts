/*
 * Times the screen in front and sends one event with its duration when the rider moves on or the
 * app leaves the foreground. initialize has to come first, since the other steps do nothing until
 * it has run. On a change of screen, stopTrackingAndLog belongs before startTracking, which
 * overwrites the name and the start that the event is made from.
 */
import { AppState as DeviceAppState, type NativeEventSubscription } from 'react-native';
import { logEvent } from '@/app/analytics/log-event';
import { appMonitor } from '@/app/log/app-monitor';
import { selectUserId } from '@/app/rider/user-selectors';
import { store } from '@/app/store/store';

type ExitReason = 'navigation' | 'app_background';

/**
 * Copied at each reset and never changed itself, so that cleanup finds the same clean start again.
 */
const atRest = {
  currentScreen: null as string | null,
  /** Null while the app is in the background: that time doesn't count. */
  screenStartTime: null as number | null,
  previousScreen: null as string | null,
  isTracking: false,
  appStateSubscription: null as NativeEventSubscription | null,
};
let state = { ...atRest };

/** Measures how long each screen stays visible. */
export const ScreenTimeTracker = {
  initialize() {
    // A second call would add another listener and lose the handle of the first.
    if (state.isTracking) return;
    state.appStateSubscription = DeviceAppState.addEventListener(
      'change',
      ScreenTimeTracker.handleAppStateChange,
    );
    state.isTracking = true;
  },

  startTracking(screen: string) {
    if (!state.isTracking) return;
    state.previousScreen = state.currentScreen;
    state.currentScreen = screen;
    state.screenStartTime = Date.now();
  },

  stopTrackingAndLog(nextScreen: string | null, exitReason: ExitReason) {
    const { isTracking, currentScreen, screenStartTime, previousScreen } = state;
    // A null start means that this stretch is already logged.
    if (!isTracking || !currentScreen || screenStartTime === null) return;

    const app = store.getState();
    const now = Date.now();
    const name = exitReason === 'app_background' ? 'SCREEN_DURATION_APP_CLOSED' : 'SCREEN_DURATION';
    appMonitor.addEvent(name, name, {
      screen: currentScreen,
      duration_ms: now - screenStartTime,
      previous_screen: previousScreen ?? 'unknown',
      next_screen: nextScreen,
      exit_reason: exitReason,
      session_id: app.auth.sessionId ?? 'unknown',
      user_id: selectUserId(app) ?? 'unknown',
      timestamp: now,
    });
    // "inactive" is often followed by "background". Clearing the start makes the second of them
    // log no duration. After a navigation the start stays, and startTracking replaces it.
    if (exitReason === 'app_background') state.screenStartTime = null;
  },

  handleAppStateChange(appState: string) {
    if (appState === 'background' || appState === 'inactive') {
      ScreenTimeTracker.stopTrackingAndLog(null, 'app_background');
      logEvent('VR_APP_BACKGROUNDED');
    } else if (appState === 'active') {
      logEvent('VR_APP_FOREGROUNDED');
      // Counts anew from the return: 5 seconds on a screen, a minute away and 3 more seconds give
      // events of 5000 and 3000 ms, not one of 68000.
      if (state.currentScreen && state.screenStartTime === null) state.screenStartTime = Date.now();
    }
  },

  cleanup() {
    state.appStateSubscription?.remove();
    state = { ...atRest };
  },

  getState: () => ({ ...state }),
};
