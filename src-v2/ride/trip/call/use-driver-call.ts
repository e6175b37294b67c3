import { useRef } from 'react';
import { logEvent } from '@/app/analytics/log-event';
import { logger } from '@/app/log/logger';
import { selectUserId } from '@/app/rider/user-selectors';
import { dispatch, store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { showToast } from '@/design/toast/show-toast';
import { colors } from '@/design/tokens/colors';
import { openOutside } from '@/platform/links/incoming-links';
import { selectIsSilentReallocationActive } from '../../booking/reallocation/silent-reallocation';
import { selectBookingWithId } from '../../booking/store/booking-selectors';
import { setCustomerCallOptionClicked } from '../../booking/store/ride-driver-flags';
import { useRide } from '../use-ride';
import { driverNumbersOf } from './driver-numbers';
import { resolveCallAction } from './resolve-call-action';

const events = { DIRECT: 'VR_USER_DIRECT_CALL_CLICK', ANONYMOUS: 'VR_USER_ANONYMOUS_CALL_CLICK' } as const;
type NumberType = keyof typeof events;

/** Hands a number to the phone's dialler. */
export function dialDriver(bookingId: string, number: string, numberType: NumberType) {
  const state = store.getState();
  logEvent(events[numberType], { trip_id: bookingId, user_id: selectUserId(state) });
  const { rideId } = selectBookingWithId(state, bookingId);
  dispatch(setCustomerCallOptionClicked({ bookingId, rideId, payload: true }));
  openOutside(`tel:${number}`).catch(error => logger.error('[useDriverCall] Failed to open dialler:', error));
}

/** Calls the driver: at once where there is one way to do it, else over a sheet with the ways to choose from. */
export function useDriverCall(bookingId: string) {
  const { booking, ride } = useRide(bookingId);
  const callSheet = useRef<SheetHandle>(null);
  const triggerCall = () => {
    const state = store.getState();
    if (selectIsSilentReallocationActive(state, bookingId)) {
      showToast('ConnectingYouToYourDriver', { backgroundColor: colors.black850, durationMs: 2000 });
      return;
    }
    const { driverNumber, exoNumber, codeHelpNumber } = driverNumbersOf(booking, ride);
    const action = resolveCallAction({
      showOtpHelp: codeHelpNumber !== undefined,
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
