import { wasRefused } from '@/app/http/api-error';
import { hear } from '@/app/http/heard';
import { selectLocationSharingContext } from '@/app/session/session-selectors';
import { dispatch, store } from '@/app/store/store';
import { whenState } from '@/app/store/when-state';
import { tellUntilSeen } from '@/design/toast/tell-until-seen';
import { safetyTexts } from '../safety-texts';
import { tellSharingEnd } from '../sharing/sharing-driver';
import { endAllAlarms, endSos } from './mark-safe';
import { reportActions, selectEarlierAlarms } from './reports-slice';
import { tellPoliceNotCalled } from './sos-commands';
import { fetchSosDetails } from './sos-details';
import { sosCalls, untracked } from './sos-endpoints';
import { adoptSos } from './sos-engine';
import { rideOfFoundSos } from './sos-ride';
import { selectIsSosRunning, selectSos, selectSosStage, sosActions } from './sos-slice';

const ASK_EVERY_MS = 19_000;

let asked: { sosId: string; at: number } | undefined;

async function isResolved(sosId: string) {
  const { data } = await dispatch(sosCalls.sosSosIdTrackingGet.initiate({ sosId }, untracked));
  if (data) hear(`sos ${sosId}`);
  return !!data && ['Resolved', 'MockResolved'].includes(data.status);
}

interface OtherAlarm {
  id: string;
  rideId?: string;
  ticketId?: string;
}

/**
 * What else the rider has raised and nobody has ended: for somebody else, as a double, or on another phone.
 * Null if there is nothing, undefined if the backend doesn't say.
 */
async function findOtherAlarm(
  sosId: string,
  ofRide: string | undefined,
): Promise<OtherAlarm | null | undefined> {
  for (const { sosId: earlierId, rideId } of selectEarlierAlarms(store.getState()).reverse()) {
    if (earlierId && !(await isResolved(earlierId))) return { id: earlierId, rideId };
    if (earlierId) dispatch(reportActions.reportsClosed(earlierId));
  }
  try {
    const { alarm } = await fetchSosDetails(ofRide);
    return alarm && alarm.id !== sosId ? alarm : null;
  } catch (error) {
    return wasRefused(error) ? null : undefined;
  }
}

function goOnWith({ id, rideId, ticketId }: OtherAlarm) {
  const state = store.getState();
  const isShared = !!selectLocationSharingContext(state)?.sosOrigin;
  const known = selectEarlierAlarms(state).find(({ sosId }) => sosId === id);
  if (known) dispatch(reportActions.forgetReport(known.id));
  if (rideId !== selectSos(state).rideId) dispatch(sosActions.setSosSubject(rideOfFoundSos(state, rideId)));
  adoptSos({ sosId: id, kaptureTicketId: ticketId }, isShared);
}

/**
 * Ends the SOS on this phone once it is resolved. Where the safety team did that, another one that is still
 * open takes its place: nobody has said that the rider is safe. A call that fails never ends it.
 */
export async function endSosIfResolved() {
  const { sosId, rideId, saidSafeAt } = selectSos(store.getState());
  if (!sosId || (asked?.sosId === sosId && Math.abs(Date.now() - asked.at) < ASK_EVERY_MS)) return;
  asked = { sosId, at: Date.now() };
  if (!(await isResolved(sosId))) return;
  const other = saidSafeAt ? null : await findOtherAlarm(sosId, rideId);
  const now = selectSos(store.getState());
  if (other === undefined || now.sosId !== sosId || now.isMarkingSafe) return;
  if (other) return goOnWith(other);
  const wasFollowed =
    now.passenger !== 'other' && !!selectLocationSharingContext(store.getState())?.sosOrigin;
  if (saidSafeAt) endAllAlarms();
  else endSos();
  // While the police are being dialled, news would lie on the button for that.
  await whenState(state => selectSosStage(state) !== 'CallingPolice');
  tellUntilSeen({
    about: 'sos',
    message: safetyTexts.SosWasResolved,
    // Who has raised another one waits for help.
    options: { durationMs: 8000, isTrue: state => !selectIsSosRunning(state) },
  });
  const isFollowed = !!selectLocationSharingContext(store.getState());
  if (wasFollowed && !isFollowed && !saidSafeAt) tellSharingEnd(safetyTexts.SosLocationNotShared);
  // Until then, the SOS has offered that call.
  if (now.isPoliceAwaited && !saidSafeAt) tellPoliceNotCalled(now);
}
