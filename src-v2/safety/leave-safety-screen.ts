import { stopAudio } from '@/app/audio/audio';
import { goBack } from '@/app/routes/navigate';
import { stopSiren } from './sos/siren';

/**
 * Back ends the siren. A recording goes on, with a button to end it: who feels
 * unsafe looks at the map meanwhile.
 */
export function leaveSafetyScreen() {
  stopSiren();
  void stopAudio();
  goBack();
}
