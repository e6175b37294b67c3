import { stopAudio } from '@/app/audio/audio';
import { goBack } from '@/app/routes/navigate';
import { finishRecording } from './recording/safety-recorder';
import { stopSiren } from './sos/siren';

/** Leaves a safety screen. The siren and the recording end, since other screens can't stop them. */
export function leaveSafetyScreen() {
  stopSiren();
  void stopAudio();
  void finishRecording();
  goBack();
}
