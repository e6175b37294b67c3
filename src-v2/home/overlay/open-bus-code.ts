import { logEvent } from '@/app/analytics/log-event';
import { popTo } from '@/app/routes/navigate';
import {
  selectCurrentLocationCoords,
  selectValidBusOtpLastClickLocation,
} from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';

/** Keeps where the rider first wanted to enter a bus's code. That counts as the place where they got on. */
export function keepBoardingPlace() {
  const state = store.getState();
  const coords = selectCurrentLocationCoords(state)?.coords;
  if (coords && !selectValidBusOtpLastClickLocation(state))
    dispatch(sessionActions.setBusOtpLastClickLocation(coords));
}

/** The way to a ticket by the code of the bus. */
export function openBusCode() {
  logEvent('ZV_HOME_BUS_OTP_LOTTIE_CLICK');
  keepBoardingPlace();
  popTo('busOtpFlow', { state: 'Booking' });
}
