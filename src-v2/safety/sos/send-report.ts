import type { SosRes } from '@/api/entities/rider/sos';
import { wasRefused } from '@/app/http/api-error';
import { logger } from '@/app/log/logger';
import { dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { hearServerTime } from './hear-server-time';
import { INCIDENT_MS, type Report, reportActions, selectReports, selectUnsentReport } from './reports-slice';
import { fetchSosDetails } from './sos-details';
import { sosCalls, untracked } from './sos-endpoints';
import { getSafetyCreatePostBody } from './sos-position';
import { sosActions } from './sos-slice';

let sendingId: string | undefined;

/** Looks first whether an earlier try got through although its answer was lost. */
async function submit({ flow, rideId, wasSent }: Report): Promise<SosRes> {
  if (wasSent) {
    const { open } = await fetchSosDetails(rideId);
    const known = selectReports(store.getState()).map(({ sosId }) => sosId);
    const found = open.find(({ id, flow: { tag } }) => tag === flow && !known.includes(id));
    if (found) return { sosId: found.id, kaptureTicketId: found.ticketId };
  }
  const create = (ofRide: string | undefined) => {
    const body = getSafetyCreatePostBody(ofRide, flow, ['KAPTURE']);
    return dispatch(sosCalls.sosCreatePost.initiate({ body }, untracked)).unwrap();
  };
  // The backend may take none for a ride that is over.
  return create(rideId).catch(error => {
    if (rideId && wasRefused(error)) return create(undefined);
    throw error;
  });
}

async function sendUnlessOld(report: Report) {
  const { id, madeAt } = report;
  const isOld = () => serverNow() - madeAt > INCIDENT_MS;
  // The phone's date may have been put right a moment ago, so only the server's time lets a report go.
  if (isOld() && !(await hearServerTime())) return;
  if (isOld()) return void dispatch(reportActions.forgetReport(id));
  dispatch(reportActions.changeReport({ id, wasSent: true }));
  try {
    const { sosId, kaptureTicketId } = await submit(report);
    dispatch(reportActions.changeReport({ id, sosId, isUnsent: false }));
    if (kaptureTicketId) dispatch(sosActions.setKaptureTicketId(kaptureTicketId));
  } catch (error) {
    logger.warn('Error in create sos api', error);
    if (wasRefused(error)) dispatch(reportActions.forgetReport(id));
  }
}

/** Sends the waiting report. If that fails, `useBackgroundLocationSharing` has it tried again. */
export async function sendReport() {
  const report = selectUnsentReport(store.getState());
  if (!report || report.id === sendingId) return;
  sendingId = report.id;
  await sendUnlessOld(report);
  if (sendingId === report.id) sendingId = undefined;
}
