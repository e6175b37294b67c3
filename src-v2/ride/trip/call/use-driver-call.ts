/*
 * Turns a press on "call" into one of four results: a running call is brought back, nothing is
 * dialled while a driver is still being connected, a number is dialled, or the sheet with the
 * choices opens. The hook gathers the numbers, the call options and the consent, and
 * `resolveCallAction` decides between dialling and the sheet. A dialled call is logged and marked
 * on the ride before the number goes to the dialler.
 */
import { createSelector } from '@reduxjs/toolkit';
import { logEvent } from '@/app/analytics/log-event';
import { selectUserId } from '@/app/rider/user-selectors';
import { type AppState, dispatch, store } from '@/app/store/store';
import { selectBookingWithId } from '@/booking/store/booking-selectors';
import { setCustomerCallOptionClicked } from '@/booking/store/ride-driver-flags';
import { useRide } from '@/booking/use-ride';
import type { CallOption } from '@/config/editions/defaults/ride-ui';
import { selectAppConfig } from '@/config/selectors';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { voice } from '@/platform/voice/voice';
import { useShareNumberConsent } from '@/safety/settings/use-share-number-consent';
import { dial } from '@/safety/sos/dial';
import { driverNumbersOf } from '../../driver/driver-numbers';
import { isStillConnecting } from '../../lifecycle/reach-driver';
import { changeCall, selectHasCall } from './in-app/call-slice';
import { resolveCallAction } from './resolve-call-action';

const events = {
  IN_APP: 'VR_USER_IN_APP_CALL_CLICK',
  ANONYMOUS: 'VR_USER_ANONYMOUS_CALL_CLICK',
  DIRECT: 'VR_USER_DIRECT_CALL_CLICK',
} as const;

/** The edition's ways to call, as far as this build has them. */
export const selectCallOptions = createSelector(
  [(state: AppState) => selectAppConfig(state).uiConfig.callOptions],
  options => options.filter(option => option !== 'IN_APP' || voice.isAvailable()),
);

/**
 * Logs the choice and marks the ride as one whose driver the rider tried to call. The ride's id is
 * read from the store at this moment, so the mark belongs to the ride that the booking has now.
 */
export function noteCallChoice(bookingId: string, option: CallOption) {
  const state = store.getState();
  logEvent(events[option], { trip_id: bookingId, user_id: selectUserId(state) });
  const { rideId } = selectBookingWithId(state, bookingId);
  dispatch(setCustomerCallOptionClicked({ bookingId, rideId, payload: true }));
}

/** Hands a number to the phone's dialler. */
export function dialDriver(bookingId: string, number: string, numberType: 'DIRECT' | 'ANONYMOUS') {
  // Noted first, so the choice is on record even where the dialler then fails to open.
  noteCallChoice(bookingId, numberType);
  dial(number);
}

/**
 * Calls the driver: at once where there is one way to do it, else over a sheet with the ways to choose from.
 * A call that is running is brought back instead.
 */
export function useDriverCall(bookingId: string) {
  const { booking, ride } = useRide(bookingId);
  const { featureEnabled, consent } = useShareNumberConsent();
  const callSheet = useRefsContext().callDriverBottomsheetModalRef;
  const triggerCall = () => {
    // Read at the press and not at render, so that a call begun since the last render is seen.
    const state = store.getState();
    if (selectHasCall(state)) {
      changeCall({ isMinimised: false });
      return;
    }
    // Comes after the check for a running call, which can therefore be brought back even while
    // connecting.
    if (isStillConnecting(bookingId)) return;
    const { driverNumber, exoNumber, codeHelpNumber } = driverNumbersOf(booking, ride);
    // With `ANONYMOUS` as the only option and an `exoNumber`, this dials; without that number, or
    // with a `codeHelpNumber`, it opens the sheet.
    const action = resolveCallAction({
      showOtpHelp: codeHelpNumber !== undefined,
      callOptions: selectCallOptions(state),
      shareNumberFeatureEnabled: featureEnabled,
      consent,
      driverNumber,
      exoNumber,
    });
    if (action.type === 'dial') dialDriver(bookingId, action.number, action.numberType);
    else callSheet.current?.present();
  };
  return { callSheet, triggerCall };
}
