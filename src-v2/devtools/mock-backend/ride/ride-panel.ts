/*
 * Defines how a person or a script steers the mock ride. Choices and switches read their value
 * from the scenario engine or the call faults instead of holding a copy, so they also show changes
 * made elsewhere. The same functions serve the panel's sections and `rideControls`, which keeps
 * both ways in step.
 */
import { callFaults, type Fault } from '../call-faults';
import { mockClock } from '../mock-clock';
import { button, choiceFor, switchFor } from '../panel-controls';
import { scenarioEngine } from '../scenario-engine';
import type { MockPhase, ScenarioName } from '../scenarios';
import { mockBookings, statusesOf } from './mock-bookings';
import { mockTrip } from './mock-trip';
import { replaceDriver } from './replaced-drivers';
import { hasPastRides, isCalm, isDriving, nobodyAnswers } from './ride-switches';

/**
 * The type asks for a label for each phase, so a new phase has to be added here too.
 */
const phase = choiceFor<MockPhase>({
  name: 'phase',
  label: '',
  options: {
    IDLE: 'Signed out',
    AUTHENTICATED: 'Signed in',
    SEARCHING: 'Searching',
    ESTIMATES_READY: 'Fares',
    BOOKING_REQUESTED: 'Asking drivers',
    DRIVER_ASSIGNED: 'Driver found',
    DRIVER_EN_ROUTE: 'On the way',
    DRIVER_ARRIVED: 'Arrived',
    RIDE_IN_PROGRESS: 'Riding',
    RIDE_COMPLETED: 'At the drop',
    RATING_PENDING: 'Rating',
    DONE: 'Done',
    NO_DRIVERS_FOUND: 'No drivers',
    DRIVER_CANCELLED: 'Driver cancelled',
    RIDER_CANCELLED: 'Rider cancelled',
    PAYMENT_FAILED: 'Payment failed',
  },
  // The engine's functions are handed over bare, here and for the buttons, so they must work
  // without `this`.
  get: () => scenarioEngine.getState().currentPhase,
  set: scenarioEngine.setState,
});

const scenario = choiceFor<ScenarioName>({
  name: 'scenario',
  label: '',
  options: {
    happyPath: 'All goes well',
    noDrivers: 'No drivers',
    driverCancelled: 'Driver cancels',
    riderCancels: 'Rider cancels',
    surgePricing: 'Surge',
    paymentFailed: 'Payment fails',
    scheduledRide: 'Ride for later',
  },
  get: () => scenarioEngine.getState().name,
  set: scenarioEngine.setScenario,
});

/**
 * The switch is on as long as a fault is waiting for the call. Switching it off passes undefined
 * in place of the fault.
 */
const nextCallFails = (name: string, label: string, call: string, fault: Fault) =>
  switchFor({
    name,
    label,
    get: () => callFaults.next(call) !== undefined,
    set: isOn => callFaults.failNext(call, isOn ? fault : undefined),
  });

const searchFails = nextCallFails('searchFails', 'The next search fails', 'POST /rideSearch', 'serverError');
/**
 * The call is named by its route pattern, so the fault isn't tied to one estimate.
 */
const faresExpire = nextCallFails(
  'faresExpire',
  'The next fares have expired',
  'POST /estimate/:estimateId/select2',
  'expired',
);

/** Its driver completes any of the rides, or cancels it if it hasn't begun. */
function endRide(bookingId: string) {
  // Has to be read before the phase is set, as it decides between completing and cancelling.
  const hasBegun = statusesOf(mockBookings.find(bookingId)).ride === 'INPROGRESS';
  mockBookings.setPhase(bookingId, hasBegun ? 'RIDE_COMPLETED' : 'DRIVER_CANCELLED');
}

/** Wherever the rider is in the app. */
function endCurrentRide() {
  // Takes the first ride under way; with none, or one without a booking id, nothing happens.
  const [ride] = mockBookings.underWay();
  if (ride?.state.bookingId) endRide(ride.state.bookingId);
}

/**
 * Uses the mock clock, and touches only the trip of the current ride.
 */
const beginWayBack = () => mockTrip.update({ returnStartedAt: mockClock.iso() });

/**
 * `replaceDriver` is wrapped for its button, so that nothing the button passes can land in
 * `isSilent`.
 */
export const rideSections = {
  'Where the ride stands': [
    phase,
    button('Next step', scenarioEngine.advance),
    button('Another driver', () => replaceDriver()),
    button('The way back begins', beginWayBack),
    button('The driver ends it', endCurrentRide),
  ],
  'How the next ride goes': [scenario],
  Drive: [isDriving, isCalm],
  History: [hasPastRides],
  'What goes wrong': [nobodyAnswers, searchFails, faresExpire],
};

/**
 * Here `replaceDriver` is given as it is, so a caller can ask for a silent change with true.
 */
export const rideControls = {
  setScenario: scenario.set,
  setPhase: phase.set,
  advance: scenarioEngine.advance,
  replaceDriver,
  endRide,
  beginWayBack,
  setDriving: isDriving.set,
  setCalm: isCalm.set,
  setNobodyAnswers: nobodyAnswers.set,
  // Without an argument it arms the fault; false takes it back.
  failNextSearch: (isOn = true) => searchFails.set(isOn),
  expireNextSelect: (isOn = true) => faresExpire.set(isOn),
};
