/*
 * Turns phase changes of the mock ride into the push messages that belong to them. Once started,
 * it listens to the scenario engine, looks up the message for the current phase and sends it after
 * a short delay, with the booking's id filled in.
 */
import { selectToken } from '@/app/rider/auth-slice';
import { store } from '@/app/store/store';
import { mockSwitch } from '../panel-controls';
import { scenarioEngine } from '../scenario-engine';
import type { MockPhase } from '../scenarios';
import { type MockPush, sendPush } from './send-push';

const UNDER_WAY_MS = 400;

export const losesRidePushes = mockSwitch('losesRidePushes', 'The ride’s pushes get lost', {
  hint: 'The app then learns of each step by asking',
});

const ridePushes: Partial<Record<MockPhase, MockPush>> = {
  DRIVER_ASSIGNED: { type: 'DRIVER_ASSIGNMENT', title: 'Driver assigned', body: 'Your driver is on the way' },
  DRIVER_ARRIVED: { type: 'DRIVER_REACHING', title: 'Your driver is here', body: 'Meet at the pickup point' },
  RIDE_IN_PROGRESS: { type: 'TRIP_STARTED', title: 'Your ride has started', body: 'Have a safe trip' },
  RIDE_COMPLETED: { type: 'TRIP_FINISHED', title: 'You have arrived', body: 'Thank you for riding with us' },
  DRIVER_CANCELLED: { type: 'CANCELLED_PRODUCT', title: 'Ride cancelled', body: 'Your driver has cancelled' },
};

function pushPhase() {
  const { currentPhase, bookingId } = scenarioEngine.getState();
  // Phases without an entry in the table yield undefined and send nothing.
  const message = ridePushes[currentPhase];
  // A story sets its phases before the rider is signed in.
  if (!message || losesRidePushes.get() || !selectToken(store.getState())) return;
  // The message is fixed before the delay. The check afterwards drops it if another booking has
  // taken over, but a later phase of the same booking does not stop it.
  setTimeout(() => {
    if (scenarioEngine.getState().bookingId === bookingId)
      sendPush({ ...message, entityIds: bookingId, entity: { bookingId } });
  }, UNDER_WAY_MS);
}

let isStarted = false;

/** Sends the ride's push messages as its phases change. */
export function startRidePushes() {
  // A second subscription would send every message twice, so repeated calls do nothing.
  if (!isStarted) scenarioEngine.subscribe(pushPhase);
  isStarted = true;
}
