import { safeJsonParse } from '@/app/log/safe-json-parse';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { isRidePhase, type MockPhase, type ScenarioName, scenarios } from './scenarios';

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
}

const STORED_STATE = 'mock_backend_state';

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
});

/** The ids that a phase brings. A ride keeps its own from the first phase with a driver to the last. */
function idsOf(phase: MockPhase, state: ScenarioState): Partial<ScenarioState> {
  const id = (kind: string) => `mock-${kind}-${Date.now()}`;
  const rideId = state.rideId ?? id('ride');
  switch (phase) {
    case 'AUTHENTICATED':
      return { authToken: id('auth') };
    case 'SEARCHING':
      return { searchId: id('search') };
    case 'ESTIMATES_READY':
      return { estimateId: id('estimate') };
    case 'BOOKING_REQUESTED':
      return { bookingId: id('booking'), rideId: null, driverId: null };
    case 'DRIVER_ASSIGNED':
    case 'DRIVER_EN_ROUTE':
    case 'DRIVER_ARRIVED':
      return { rideId, driverId: state.driverId ?? id('driver') };
    case 'RIDE_IN_PROGRESS':
    case 'RIDE_COMPLETED':
      return { rideId };
    default:
      return {};
  }
}

/** The one piece of state behind all answers of the mock backend. It outlives a reload of the page. */
function createScenarioEngine() {
  const stored = safeJsonParse<Partial<ScenarioState>>(
    keyValueStore.getString(STORED_STATE),
    {},
    'mock backend',
  );
  let state: ScenarioState = isRidePhase(stored.currentPhase)
    ? { ...initialState('happyPath'), ...stored }
    : initialState('happyPath');
  let listeners: (() => void)[] = [];

  const replace = (next: ScenarioState) => {
    const hasMoved = next.currentPhase !== state.currentPhase;
    state = next;
    keyValueStore.set(STORED_STATE, JSON.stringify(state));
    if (hasMoved) for (const listener of listeners) listener();
  };

  const enter = (phase: MockPhase) =>
    replace({ ...state, ...idsOf(phase, state), currentPhase: phase, pollCount: 0 });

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
    /** Jumps to a phase, whatever the scenario says. */
    setState: enter,
    incrementPollCount: () => replace({ ...state, pollCount: state.pollCount + 1 }),
    getDelay: () => scenarios[state.name].responseDelay,
  };
}

export const scenarioEngine = createScenarioEngine();
