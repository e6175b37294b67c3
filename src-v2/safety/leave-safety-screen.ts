import { stopAudio } from '@/app/audio/audio';
import { goBack } from '@/app/routes/navigate';
import { finishRecording } from './recording/safety-recorder';
import { stopSiren } from './sos/siren';

/**
 * Leaves a safety screen, and ends the siren and the recording: other screens have no button to stop them.
 */
export function leaveSafetyScreen() {
  stopSiren();
  void stopAudio();
  void finishRecording();
  goBack();
}
