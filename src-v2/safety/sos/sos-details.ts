import type { ExternalSOSConfig, Sos } from '@/api/entities/rider/sos';
import { dispatch, store } from '@/app/store/store';
import { sosCalls, untracked } from './sos-endpoints';
import { type SafetyFlow, selectSos, sosActions } from './sos-slice';

const OPEN: readonly Sos['status'][] = ['Pending', 'NotResolved', 'MockPending'];

function safetyFlowOf(config: ExternalSOSConfig | undefined): SafetyFlow {
  if (!config) return 'DEFAULT';
  return config.triggerSource === 'FRONTEND' ? 'POLICE' : 'DASHBOARD';
}

function isOwnAlarm(sos: Sos | undefined) {
  if (!sos || !OPEN.includes(sos.status) || sos.sosState === 'LiveTracking') return false;
  return !selectSos(store.getState()).foreignIds.some(id => id === sos.id || id === sos.rideId);
}

export const askForPendingSos = () =>
  dispatch(sosCalls.sosGetDetailsByPersonSosStatusGet.initiate({ sosStatus: 'Pending' }, untracked));

/**
 * What the backend has for the rider and for the ride: the open alarm, and the pending plain sharing. It fails where
 * it found no alarm and one of the two did not answer.
 */
export async function fetchSosDetails(rideId: string | undefined) {
  const outcomes = await Promise.all([
    askForPendingSos(),
    ...(rideId ? [dispatch(sosCalls.sosGetDetailsRideIdGet.initiate({ rideId }, untracked))] : []),
  ]);
  const answers = outcomes.flatMap(({ data }) => data ?? []);
  const alarm = answers.map(({ sos }) => sos).find(isOwnAlarm);
  const failure = outcomes.find(({ error }) => error);
  if (failure && !alarm) throw failure.error;

  const details = answers.find(({ sos }) => sos) ?? answers.at(-1);
  dispatch(sosActions.setSafetyFlow(safetyFlowOf(details?.externalSOSConfig)));
  const pending = outcomes[0].data?.sos;
  return { alarm, sharing: pending?.sosState === 'LiveTracking' ? pending : undefined };
}
