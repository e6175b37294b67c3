import type { ExternalSOSConfig, Sos } from '@/api/entities/rider/sos';
import { dispatch, store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { selectIsReport } from './reports-slice';
import { sosCalls, untracked } from './sos-endpoints';
import { type SafetyFlow, selectSos, sosActions } from './sos-slice';

const OPEN: readonly Sos['status'][] = ['Pending', 'NotResolved', 'MockPending'];

function safetyFlowOf(config: ExternalSOSConfig | undefined): SafetyFlow {
  if (!config) return 'DEFAULT';
  return config.triggerSource === 'FRONTEND' ? 'POLICE' : 'DASHBOARD';
}

function isOwnAndOpen({ id, rideId, status, sosState }: Sos) {
  if (!OPEN.includes(status) || sosState === 'LiveTracking') return false;
  return !selectSos(store.getState()).foreignIds.some(foreign => foreign === id || foreign === rideId);
}

/** The classic screen takes over a pending alarm only. */
function isAlarm(sos: Sos) {
  const state = store.getState();
  const isPending = sos.status === 'Pending' || selectAppConfig(state).sosConfig.enableNewSafetyUI;
  return isPending && !selectIsReport(state, sos);
}

export const askForPendingSos = () =>
  dispatch(sosCalls.sosGetDetailsByPersonSosStatusGet.initiate({ sosStatus: 'Pending' }, untracked));

/**
 * What the backend has for the rider and for the ride: the open alarm and reports, and the pending plain
 * sharing. It fails where it found no alarm and one of the two did not answer.
 */
export async function fetchSosDetails(rideId: string | undefined) {
  const outcomes = await Promise.all([
    askForPendingSos(),
    ...(rideId ? [dispatch(sosCalls.sosGetDetailsRideIdGet.initiate({ rideId }, untracked))] : []),
  ]);
  const answers = outcomes.flatMap(({ data }) => data ?? []);
  const open = answers.flatMap(({ sos }) => (sos && isOwnAndOpen(sos) ? [sos] : []));
  const alarm = open.find(isAlarm);
  const details = answers.find(({ sos }) => sos) ?? answers.at(-1);
  // The ride's own answer tells whom an SOS goes to, also where the other one fails
  // or is about a shared location.
  const ofRide = outcomes[1]?.data;
  const config = details?.externalSOSConfig ?? ofRide?.externalSOSConfig;
  if (rideId && (alarm || ofRide)) dispatch(sosActions.setSafetyFlow({ flow: safetyFlowOf(config), rideId }));
  const failure = outcomes.find(({ error }) => error);
  if (failure && !alarm) throw failure.error;

  const pending = outcomes[0].data?.sos;
  return { alarm, open, sharing: pending?.sosState === 'LiveTracking' ? pending : undefined };
}

export type SosDetails = Awaited<ReturnType<typeof fetchSosDetails>>;
