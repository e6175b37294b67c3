import { dispatch, store } from '@/app/store/store';
import { keepAtHand } from '@/design/at-hand/AtHand';
import { showToast } from '@/design/toast/show-toast';
import { microphoneIcon } from '@/design/voice/voice-icons';
import { recordingTexts } from './recording/recording-texts';
import { finishRecording, selectIsRecording, selectRecorder } from './recording/safety-recorder';
import { selectCanBeSent, shareRecordedAudio } from './recording/share-recording';
import { safetyTexts } from './safety-texts';
import { stopSiren } from './sos/siren';
import { openSosScreen, sosRideOf } from './sos/sos-screen';
import {
  getSirenPlaying,
  selectIsSosRunning,
  selectSosId,
  selectSosStage,
  sosActions,
} from './sos/sos-slice';
import { toolIcons } from './tool-icons';

// What a frightened rider has turned on can be seen and ended on every screen.

const isAtTools = (front: string) => ['safetyTools', 'safetyTab_homeScreen', 'safetyCentre'].includes(front);

keepAtHand({
  id: 'sos',
  icon: 'shield',
  textKey: state => (selectSosId(state) ? safetyTexts.SosIsActive : safetyTexts.SosNotSentYet),
  tone: 'danger',
  isOutOfReach: (state, front) =>
    (selectIsSosRunning(state) || selectSosStage(state) === 'Activating') && !isAtTools(front),
  open: openSosScreen,
});

keepAtHand({
  id: 'siren',
  icon: toolIcons.volumeOff,
  textKey: safetyTexts.StopSiren,
  tone: 'danger',
  isOutOfReach: (state, front) => getSirenPlaying(state) && !isAtTools(front),
  open: stopSiren,
});

async function sendRecording() {
  const isSent = await shareRecordedAudio(sosRideOf(store.getState()), 'sos');
  if (isSent) {
    dispatch(sosActions.setAudioShared(true));
    showToast(recordingTexts.AudioSharedSuccessfullyWithSOSTeam, { tone: 'success' });
  } else {
    const action = { textKey: 'Retry', onPress: sendRecording } as const;
    showToast(recordingTexts.AudioSharingFailed, { tone: 'danger', durationMs: 15_000, action });
  }
}

async function endRecording() {
  await finishRecording();
  const state = store.getState();
  if (!selectRecorder(state).uri) return;
  const action = { textKey: recordingTexts.SafetyRecordingSend, onPress: sendRecording };
  showToast(recordingTexts.SafetyRecordingKept, {
    durationMs: 15_000,
    action: selectCanBeSent(state, sosRideOf(state)) ? action : undefined,
  });
}

keepAtHand({
  id: 'recording',
  icon: microphoneIcon,
  textKey: recordingTexts.SafetyRecordingStop,
  tone: 'danger',
  isOutOfReach: (state, front) => selectIsRecording(state) && !isAtTools(front),
  open: endRecording,
});
