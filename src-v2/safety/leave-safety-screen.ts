import { stopAudio } from '@/app/audio/audio';
import { goBack } from '@/app/routes/navigate';
import { finishRecording } from './recording/safety-recorder';
import { stopSiren } from './sos/siren';

/** Back from a safety screen ends what the rider has turned on there. On any other way, it goes on and stays at hand. */
export function leaveSafetyScreen() {
  stopSiren();
  void stopAudio();
  void finishRecording();
  goBack();
}
