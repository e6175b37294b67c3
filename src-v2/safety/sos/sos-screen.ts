import { Keyboard } from 'react-native';
import { clearFront, holdFront } from '@/app/routes/hold-front';
import { popTo } from '@/app/routes/navigate';
import { store } from '@/app/store/store';
import { selectSos } from './sos-slice';

/** Shows the SOS that is counting down or running, over whatever is open. */
export function openSosScreen() {
  const { bookingId = null, isRideEnded } = selectSos(store.getState());
  holdFront();
  clearFront({ isSos: true });
  Keyboard.dismiss();
  popTo('safetyTools', { bookingId, isRideEnded });
}
