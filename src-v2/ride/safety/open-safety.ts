import { logEvent } from '@/app/analytics/log-event';
import { navigate } from '@/app/routes/navigate';
import { dispatch, store } from '@/app/store/store';
import { selectHasSafetyCentre } from '@/safety/centre/has-safety-centre';
import { sosActions } from '@/safety/sos/sos-slice';
import { isSosRunning } from '../sos-running';

/** The safety centre where the edition has one, else the tools. A running SOS goes before both. */
export function onSafetyBtnClick(bookingId: string) {
  const state = store.getState();
  logEvent('VR_IC_SAFETY_CENTER_CLICKED');
  if (selectHasSafetyCentre(state) && !isSosRunning(state, bookingId))
    navigate('safetyCentre', { bookingId });
  else navigate('safetyTools', { bookingId });
}

export function onPostRideSosClick(bookingId: string) {
  logEvent('VR_IC_SAFETY_CENTER_CLICKED');
  dispatch(sosActions.resetSosState());
  navigate('safetyTools', { bookingId });
}
