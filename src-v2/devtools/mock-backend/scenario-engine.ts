import { onChangeInOtherTab } from '@/platform/storage/other-tabs';
import { mockClock } from './mock-clock';
import { isRidePhase, type MockPhase, mockPhases, type ScenarioName, scenarios } from './scenarios';
import { onOtherRider, storedRecord } from './stored-record';

export interface ScenarioState {
  name: ScenarioName;
  currentPhase: MockPhase;
  searchId: string | null;
  estimateId: string | null;
  bookingId: string | null;
  rideId: string | null;
  driverId: string | null;
  authToken: string | null;
  pollCount: number;
  /** When this ride's phases began, in milliseconds. */
  phaseTimes: Partial<Record<MockPhase, number>>;
}

const initialState = (name: ScenarioName): ScenarioState => ({
  name,
  currentPhase: 'IDLE',
  searchId: null,
  estimateId: null,
  bookingId: null,
  rideId: null,
  driverId: null,
  authToken: null,
  pollCount: 0,
  phaseTimes: {},
});

let lastStamp = 0;
/** The time in milliseconds, but never the same twice. */
const stamp = () => {
  lastStamp = Math.max(Date.now(), lastStamp + 1);
  return lastStamp;
};

export const newMockId = (kind: string) => `mock-${kind}-${stamp()}`;

/** The ids that a phase brings. A ride keeps its own from the first phase with a driver to the last. */
function idsOf(phase: MockPhase, state: ScenarioState): Partial<ScenarioState> {
  const ride = () => ({
    bookingId: state.bookingId ?? newMockId('booking'),
    rideId: state.rideId ?? newMockId('ride'),
  });
  switch (phase) {
    case 'AUTHENTICATED':
      return { authToken: newMockId('auth') };
    case 'SEARCHING':
      return { searchId: newMockId('search') };
    case 'ESTIMATES_READY':
      return { estimateId: newMockId('estimate') };
    case 'BOOKING_REQUESTED':
      return { bookingId: newMockId('booking'), rideId: null, driverId: null };
    case 'DRIVER_ASSIGNED':
    case 'DRIVER_EN_ROUTE':
    case 'DRIVER_ARRIVED':
    case 'RIDE_IN_PROGRESS':
    case 'RIDE_COMPLETED':
      return { ...ride(), driverId: state.driverId ?? newMockId('driver') };
    default:
      return {};
  }
}

/** A ride that is set back forgets what came later. */
function timesOn(phase: MockPhase, { phaseTimes }: ScenarioState): ScenarioState['phaseTimes'] {
  const isEarlier = (other: string) => mockPhases.indexOf(other as MockPhase) < mockPhases.indexOf(phase);
  const kept = Object.entries(phaseTimes).filter(([other]) => isEarlier(other));
  return { ...Object.fromEntries(kept), [phase]: mockClock.now() };
}

/** What a ride's state becomes when it enters a phase. */
export const stateIn = (phase: MockPhase, state: ScenarioState): ScenarioState => ({
  ...state,
  ...idsOf(phase, state),
  currentPhase: phase,
  pollCount: 0,
  phaseTimes: timesOn(phase, state),
});

type RideIds = Pick<ScenarioState, 'searchId' | 'estimateId' | 'bookingId' | 'rideId' | 'driverId'>;

/** Holds how far the current ride has come. */
function createScenarioEngine() {
  const record = storedRecord<ScenarioState>('state', initialState('happyPath'));
  const stored = () => {
    const found = record.get();
    return isRidePhase(found.currentPhase) && found.name in scenarios ? found : initialState('happyPath');
  };
  let state = stored();
  const readAgain = () => {
    state = stored();
  };
  onOtherRider(readAgain);
  // Two tabs of a browser have one backend.
  onChangeInOtherTab('mock_backend_state', readAgain);
  let listeners: (() => void)[] = [];

  const replace = (next: ScenarioState) => {
    const hasMoved = next.currentPhase !== state.currentPhase;
    state = next;
    record.update(state);
    if (hasMoved) for (const listener of listeners) listener();
  };

  const enter = (phase: MockPhase, ids: Partial<RideIds> = {}) =>
    replace({ ...stateIn(phase, state), ...ids });

  return {
    getState: (): ScenarioState => ({ ...state }),
    subscribe(listener: () => void) {
      listeners = [...listeners, listener];
      return () => {
        listeners = listeners.filter(other => other !== listener);
      };
    },
    setScenario: (name: ScenarioName) => replace(initialState(name)),
    reset: () => replace(initialState(state.name)),
    /** Takes the scenario's next step and gives the phase that is current now. */
    advance(): MockPhase {
      const { path } = scenarios[state.name];
      const next = path[path.indexOf(state.currentPhase) + 1];
      if (next && path.includes(state.currentPhase)) enter(next);
      return state.currentPhase;
    },
    /** Jumps to a phase, whatever the scenario says. Ids that are given take the place of new ones. */
    setState: enter,
    /** Gives the rider another token and leaves the ride as it is. */
    renewToken() {
      const authToken = newMockId('auth');
      replace({ ...state, authToken });
      return authToken;
    },
    incrementPollCount: () => replace({ ...state, pollCount: state.pollCount + 1 }),
    getDelay: () => scenarios[state.name].responseDelay,
  };
}

export const scenarioEngine = createScenarioEngine();
