import { stopAudio } from '@/app/audio/audio';
import { goBack } from '@/app/routes/navigate';
import { endRecording } from './recording/end-recording';
import { stopSiren } from './sos/siren';

/** Back from a safety screen ends what the rider has turned on there. On any other way, it goes on and stays at hand. */
export function leaveSafetyScreen() {
  stopSiren();
  void stopAudio();
  void endRecording();
  goBack();
}
