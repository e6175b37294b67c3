import { nanoid } from '@reduxjs/toolkit';
import { type AppState, dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { selectRidesJustLeft, selectRidesUnderWay } from '@/booking/rides';
import { reportActions, selectEarlierAlarms } from './reports-slice';
import { adoptSos, raiseAnew } from './sos-engine';
import { rideOfSos } from './sos-ride';
import { type SosRide, selectIsSosRunning, selectSos, sosActions } from './sos-slice';

/**
 * Whom an SOS can be about: who is in one of the rides that are on or have just ended,
 * or the rider, wherever they are.
 */
export const selectSosSubjects = (state: AppState): SosRide[] => [
  ...[...new Set([...selectRidesUnderWay(state), ...selectRidesJustLeft(state)])]
    .map(bookingId => rideOfSos(state, bookingId))
    .filter(({ rideId }) => rideId),
  rideOfSos(state, undefined),
];

/**
 * Makes the SOS that counts down or runs one about somebody else, or another ride. The backend
 * keeps an SOS with the ride for which it was raised, so a second one is raised then. The first is
 * kept as a report, and ends with it.
 */
export function changeSosSubject(to: SosRide) {
  const state = store.getState();
  const { rideId, passenger, sosId, unsent, inWorkSince } = selectSos(state);
  if (!selectIsSosRunning(state) || to.rideId === rideId) return void dispatch(sosActions.setSosSubject(to));
  // The rider may change their mind, and go back to one that was raised before.
  const earlier = selectEarlierAlarms(state).find(alarm => alarm.rideId === to.rideId);
  if (sosId || unsent?.wasSent) {
    const alarm = { flow: 'SafetyFlow', wasAlarm: true, isFollowed: passenger !== 'other' } as const;
    const atBackend = { rideId, sosId, wasSent: true, inWorkSince };
    dispatch(reportActions.reportMade({ id: nanoid(), madeAt: serverNow(), ...alarm, ...atBackend }));
  }
  dispatch(sosActions.setSosSubject(to));
  if (earlier) dispatch(reportActions.forgetReport(earlier.id));
  if (earlier?.sosId) adoptSos({ sosId: earlier.sosId });
  else raiseAnew(!!earlier);
}
