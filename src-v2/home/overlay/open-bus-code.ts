import { logEvent } from '@/app/analytics/log-event';
import { popTo } from '@/app/routes/navigate';
import {
  selectCurrentLocationCoords,
  selectValidBusOtpLastClickLocation,
} from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';

/** The way to a ticket by the code of the bus. Where the rider got on counts, not how far the bus has come since. */
export function openBusCode() {
  logEvent('ZV_HOME_BUS_OTP_LOTTIE_CLICK');
  const state = store.getState();
  const coords = selectCurrentLocationCoords(state)?.coords;
  if (coords && !selectValidBusOtpLastClickLocation(state))
    dispatch(sessionActions.setBusOtpLastClickLocation(coords));
  popTo('busOtpFlow', { state: 'Booking' });
}
