import { quietly } from '@/app/async/quietly';
import { selectLocationSharingContext } from '@/app/session/session-selectors';
import { dispatch, store } from '@/app/store/store';
import { showToast } from '@/design/toast/show-toast';
import { safetyTexts } from '../safety-texts';
import { endSos } from './mark-safe';
import { fetchSosDetails } from './sos-details';
import { sosCalls, untracked } from './sos-endpoints';
import { adoptSos } from './sos-engine';
import { selectSos, sosActions } from './sos-slice';

const ASK_EVERY_MS = 19_000;

let asked: { sosId: string; at: number } | undefined;

/** Ends the SOS on this phone once the safety team has resolved it. A call that fails never ends it. */
export async function endSosIfResolved() {
  const { sosId, rideId, mayHaveTwin } = selectSos(store.getState());
  if (!sosId || (asked?.sosId === sosId && Math.abs(Date.now() - asked.at) < ASK_EVERY_MS)) return;
  asked = { sosId, at: Date.now() };
  const { data } = await dispatch(sosCalls.sosSosIdTrackingGet.initiate({ sosId }, untracked));
  if (!data || !['Resolved', 'MockResolved'].includes(data.status)) return;
  // The team may have closed this SOS as a duplicate. The other one then takes its place.
  const open = mayHaveTwin
    ? await quietly('The SOS details did not load:', () => fetchSosDetails(rideId))
    : { alarm: undefined };
  const now = selectSos(store.getState());
  if (!open || now.sosId !== sosId || now.isMarkingSafe) return;
  if (open.alarm) {
    const isShared = !!selectLocationSharingContext(store.getState())?.sosOrigin;
    return adoptSos({ sosId: open.alarm.id, kaptureTicketId: open.alarm.ticketId }, isShared);
  }
  dispatch(sosActions.setMayHaveTwin(false));
  endSos();
  showToast(safetyTexts.SosWasResolved, { durationMs: 8000 });
}
