import { onAction } from '@/app/store/device-writes';
import { dispatch, store } from '@/app/store/store';
import { showToast } from '@/design/toast/show-toast';
import { tellUntilSeen } from '@/design/toast/tell-until-seen';
import { sosRideOf } from '../sos/sos-ride';
import { sosActions } from '../sos/sos-slice';
import { recordingTexts } from './recording-texts';
import { finishRecording, selectIsRecording, selectRecorder } from './safety-recorder';
import { selectCanBeSent, shareRecordedAudio } from './share-recording';

async function sendRecording() {
  const sentVia = await shareRecordedAudio(sosRideOf(store.getState()));
  if (sentVia === 'sos') {
    dispatch(sosActions.setAudioShared(true));
    showToast(recordingTexts.AudioSharedSuccessfullyWithSOSTeam, { tone: 'success' });
  } else if (!sentVia) tellNotSent();
}

/** For a rider who isn't at the recorder any more. */
export function tellNotSent() {
  const action = { textKey: 'Retry', onPress: sendRecording } as const;
  showToast(recordingTexts.AudioSharingFailed, { tone: 'danger', durationMs: 15_000, action });
}

/** Ends a running recording, tells that it is kept, and offers to send it. */
export async function endRecording() {
  const wasRecording = selectIsRecording(store.getState());
  await finishRecording();
  const state = store.getState();
  if (!wasRecording || !selectRecorder(state).uri) return;
  const action = { textKey: recordingTexts.SafetyRecordingSend, onPress: sendRecording };
  tellUntilSeen({
    about: 'recording',
    message: recordingTexts.SafetyRecordingKept,
    options: {
      durationMs: 15_000,
      action: selectCanBeSent(state, sosRideOf(state)) ? action : undefined,
      isTrue: now => !!selectRecorder(now).uri,
    },
    // First the rider has to know what has become of their SOS.
    canWait: true,
  });
}

// The recording may have begun before the SOS, so the rider would think that it goes on.
onAction(sosActions.sosEnded, () => void endRecording());
