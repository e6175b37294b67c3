import { stopAudio } from '@/app/audio/audio';
import { goBack } from '@/app/routes/navigate';
import { finishRecording } from './recording/safety-recorder';
import { stopSiren } from './sos/siren';

/** Neither the siren nor the microphone outlives the screen on which they can be stopped. */
export function leaveSafetyScreen() {
  stopSiren();
  void stopAudio();
  void finishRecording();
  goBack();
}
