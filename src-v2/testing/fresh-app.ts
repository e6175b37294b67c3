import { cleanup } from '@testing-library/react-native/pure';
import { api } from '@/app/http/api';
import { setBaseUrl } from '@/app/http/base-url';
import { forgetLine } from '@/app/http/connection/line';
import { selectToken } from '@/app/rider/auth-slice';
import { appReducer, dispatch, persistor, store } from '@/app/store/store';
import { devControls } from '@/devtools/dev-controls';
import { installMockBackend } from '@/devtools/install-mock-backend';
import { callFaults } from '@/devtools/mock-backend/call-faults';
import { allControls } from '@/devtools/mock-backend/feature-table';
import { resetMockBackend } from '@/devtools/mock-backend/reset-mock-backend';
import { openStory } from '@/devtools/stories/open-story';
import { closeOverlays } from '@/payments/sdk/PaymentOverlays';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { startGlimra } from '@/shell/start/start-glimra';
import { connectBackend } from './backend';
import { takeUp } from './fake-app-state';
import { phonePushes } from './fake-notifications';
import { settled } from './time';
import { forgetToasts } from './toasts';

/** Every test starts at this moment, since departures, fares and suggestions depend on the hour. */
export const START = new Date('2026-12-26T14:10:00Z');

/** Often enough to see an animation end. The preset would draw a frame in each faked millisecond. */
const FRAME_MS = 50;

function dropTimers() {
  // The store tells its subscribers in batches, and never again once the timer of a batch is lost.
  if ('clock' in setTimeout) jest.advanceTimersByTime(1);
  // Drops the earlier test's timers, too.
  jest.useFakeTimers({ now: START });
  globalThis.requestAnimationFrame = draw => Number(setTimeout(() => draw(performance.now()), FRAME_MS));
}

function emptyStore() {
  dispatch(api.util.resetApiState());
  store.replaceReducer(() => appReducer(undefined, { type: 'test/fresh' }));
  store.replaceReducer(appReducer);
}

function emptyDevice() {
  persistor.flush();
  for (const key of keyValueStore.getAllKeys()) keyValueStore.remove(key);
}

/**
 * The app as just installed: an empty device and store, faked timers, and the mock backend under the demo's
 * settings. What a module keeps in variables of its own stays.
 */
export function freshApp() {
  cleanup();
  closeOverlays();
  persistor.flush();
  dropTimers();
  // Slices start from what is stored, and store what they start with.
  emptyDevice();
  emptyStore();
  emptyDevice();
  setBaseUrl('https://backend.test');
  resetMockBackend();
  callFaults.reset();
  installMockBackend();
  connectBackend();
  forgetLine();
  startGlimra();
  forgetToasts();
  phonePushes.reset();
  takeUp();
}

/** A fresh app at a story of "Try this". */
export async function startStory(id: string) {
  freshApp();
  await settled(openStory(id));
}

/** A fresh app with Asha Rao signed in, at home in Bangalore. */
export const signedInRider = () => startStory('home');

/** The token of who is signed in, under which the store keeps their records. */
export const riderId = () => selectToken(store.getState()) ?? '';

/** Turns a knob of the developer tools, by its name in `riderDevtools`. */
export function turn(knob: string, ...to: unknown[]): unknown {
  const control = Reflect.get(devControls, knob) ?? allControls.get(knob);
  if (!control) throw new Error(`There is no knob "${knob}"`);
  return control(...to);
}
