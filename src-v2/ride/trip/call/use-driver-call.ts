import { useRef } from 'react';
import { logEvent } from '@/app/analytics/log-event';
import { selectUserId } from '@/app/rider/user-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import type { SheetHandle } from '@/design/sheet/refs-context';
import { colors } from '@/design/tokens/colors';
import { openOutside } from '@/platform/links/incoming-links';
import { selectBookingWithId } from '../../booking/booking-selectors';
import { selectIsSilentReallocationActive } from '../../booking/reallocation/silent-reallocation';
import { setCustomerCallOptionClicked } from '../../booking/ride-driver-flags';
import { selectRideDetailsWithId } from '../ride-selectors';
import { formatPhone } from './format-phone';
import { resolveCallAction } from './resolve-call-action';

const events = { DIRECT: 'VR_USER_DIRECT_CALL_CLICK', ANONYMOUS: 'VR_USER_ANONYMOUS_CALL_CLICK' } as const;
export type NumberType = keyof typeof events;

/** The numbers that reach a booking's driver. */
export function driverNumbersOf(bookingId: string) {
  const state = store.getState();
  const { bookingDetails, rideId } = selectBookingWithId(state, bookingId);
  return {
    rideId,
    driverNumber: formatPhone(selectRideDetailsWithId(state, rideId)?.driverNumber),
    exoNumber: formatPhone(bookingDetails?.merchantExoPhone),
  };
}

/** Hands a number to the phone's dialler. */
export function dialDriver(bookingId: string, number: string, numberType: NumberType) {
  const state = store.getState();
  logEvent(events[numberType], { trip_id: bookingId, user_id: selectUserId(state) });
  const { rideId } = selectBookingWithId(state, bookingId);
  dispatch(setCustomerCallOptionClicked({ bookingId, rideId, payload: true }));
  openOutside(`tel:${number}`).catch(error =>
    console.error('[useDriverCall] Failed to open dialler:', error),
  );
}

/** Calls the driver: at once where there is one way to do it, else over a sheet with the ways to choose from. */
export function useDriverCall(bookingId: string) {
  const callSheet = useRef<SheetHandle>(null);
  const triggerCall = () => {
    const state = store.getState();
    if (selectIsSilentReallocationActive(state, bookingId)) {
      const toast = { visible: true, backgroundColor: colors.black850, autoDismissAfter: 2000 };
      dispatch(sessionActions.setToastProps({ ...toast, messageTextKey: 'ConnectingYouToYourDriver' }));
      return;
    }
    const { driverNumber, exoNumber } = driverNumbersOf(bookingId);
    const action = resolveCallAction({
      showOtpHelp: false,
      callOptions: selectAppConfig(state).uiConfig.callOptions,
      shareNumberFeatureEnabled: false,
      driverNumber,
      exoNumber,
    });
    if (action.type === 'dial') dialDriver(bookingId, action.number, action.numberType);
    else callSheet.current?.present();
  };
  return { callSheet, triggerCall };
}
