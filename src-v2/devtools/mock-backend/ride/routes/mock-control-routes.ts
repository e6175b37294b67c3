/*
 * Lets a caller set the ride's phase directly and read the engine's state.
 */
import { createRoute, type MockRequest } from '../../mock-routes';
import { scenarioEngine } from '../../scenario-engine';
import { isRidePhase } from '../../scenarios';

function advanceTo({ body }: MockRequest) {
  const phase = String(body.phase ?? '');
  // A missing or unknown phase is answered with 400 before the engine is touched.
  if (!isRidePhase(phase)) return { status: 400, error: true, data: { error: 'phase is required' } };
  scenarioEngine.setState(phase);
  // Read after the change, so the ids belong to the new phase.
  const { rideId, bookingId, driverId } = scenarioEngine.getState();
  return { phase, rideId, bookingId, driverId };
}

/** Lets scripts drive the mock backend from outside of the app. */
export const getMockControlRoutes = () => [
  createRoute('POST', 'mock/advanceTo', advanceTo),
  createRoute('GET', 'mock/state', ({ state }) => state),
];
