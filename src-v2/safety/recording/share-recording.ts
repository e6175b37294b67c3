import { wait } from '@/app/async/wait';
import { uploadFile } from '@/app/files/upload-file';
import { url } from '@/app/http/address';
import { logger } from '@/app/log/logger';
import { type AppState, store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { selectHasSafetyCentre } from '../centre/has-safety-centre';
import { selectReport, selectSosIdFor } from '../sos/reports-slice';
import { reportToTeam } from '../sos/sos-commands';
import { type SosRide, selectIsSosRunning } from '../sos/sos-slice';
import { reportSafetyAudioIssue } from './report-safety-audio';
import { changeRecorder, discardRecording, selectRecordedRideId, selectRecorder } from './safety-recorder';

const SOS_WITHIN_MS = 8000;
const STEP_MS = 200;

/**
 * Where a recording goes, whatever it is sent from: with the rider's SOS, or as an issue to support. The
 * latter in editions without an SOS, since sending it there would raise one.
 */
type ShareVia = 'sos' | 'issue';
const selectShareVia = (state: AppState): ShareVia =>
  selectIsSosRunning(state) || (selectAppConfig(state).sosConfig.enableSos && !selectHasSafetyCentre(state))
    ? 'sos'
    : 'issue';

/** The id of the SOS that gets the recording. Without an SOS or a report, a report is sent first. */
async function sosIdFor(rideId: string | undefined) {
  reportToTeam('SafetyFlow', rideId);
  for (let waited = 0; waited < SOS_WITHIN_MS; waited += STEP_MS) {
    const sosId = selectSosIdFor(store.getState(), rideId);
    if (sosId) return sosId;
    await wait(STEP_MS);
  }
  throw new Error('The SOS has not been sent yet');
}

/**
 * Support takes any recording. With an SOS it goes if there is one, or a report,
 * or a ride in which it was made.
 */
export function selectCanBeSent(state: AppState, ride: SosRide) {
  const rideId = selectRecordedRideId(state, ride);
  return (
    selectShareVia(state) === 'issue' ||
    !!rideId ||
    selectIsSosRunning(state) ||
    !!selectReport(state, rideId)
  );
}

/**
 * Sends the recording, under its own name or `sentAs`. Tells where it has gone; nothing when
 * that failed and it is still kept.
 */
export async function shareRecordedAudio(ride: SosRide, sentAs?: string): Promise<ShareVia | undefined> {
  const { status, uri, fileName } = selectRecorder(store.getState());
  if (status === 'Uploading' || !uri || !fileName) return undefined;
  const shareVia = selectShareVia(store.getState());
  const file = { uri, fileName: sentAs ?? fileName, contentType: 'audio/mpeg' };
  const rideId = selectRecordedRideId(store.getState(), ride);
  changeRecorder({ status: 'Uploading' });
  try {
    if (shareVia === 'issue') {
      await reportSafetyAudioIssue(file, rideId);
      // The file stays, since the support chat plays it. The next recording deletes it.
      changeRecorder({ status: 'none', fileName: undefined, uri: undefined });
    } else {
      const path = url`/sos/${await sosIdFor(rideId)}/upload`;
      await uploadFile({ path, file, part: 'payload', fields: { fileType: 'Audio' } });
      await discardRecording();
    }
    return shareVia;
  } catch (error) {
    logger.error('Upload failed:', error);
    changeRecorder({ status: 'Failed' });
    return undefined;
  }
}
