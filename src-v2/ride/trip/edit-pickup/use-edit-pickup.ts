import { useState } from 'react';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { isEditLocationAttemptsExhaustedError } from '@/app/http/api-error';
import type { LocationObject } from '@/app/session/places';
import { dispatch } from '@/app/store/store';
import { showToast } from '@/design/toast/show-toast';
import { bookingActions } from '../../booking/store/booking-slice';
import { changeApi } from '../changes/change-endpoints';
import { useCanChange } from '../changes/change-rules';
import { changeTexts } from '../changes/change-texts';
import { changeTrip, editLocationOf, failureTextOf, isAt } from '../changes/change-trip';
import { useCloseEdit } from '../changes/use-close-edit';

const { rideBookingRideBookingIdEditLocationPost: editLocation } = changeApi.endpoints;

/** Sends the new pickup and closes the screen, or says why not. */
export function useEditPickup(bookingId: string) {
  const { isRunning, run } = useOneAtATime();
  const [confirmError, setConfirmError] = useState<string>();
  const close = useCloseEdit(useCanChange(bookingId, 'pickup'));

  const confirm = async (place: LocationObject) => {
    const origin = editLocationOf(place);
    if (!origin) return;
    setConfirmError(undefined);
    const result = await changeTrip({
      bookingId,
      send: () =>
        dispatch(editLocation.initiate({ rideBookingId: bookingId, body: { origin } }, { track: false })),
      isMade: ({ bookedSource }) => isAt(bookedSource, origin.gps),
    });
    if (result.isDone) {
      showToast(changeTexts.PickupUpdatedSuccessfully, { tone: 'success', durationMs: 1500 });
      return close();
    }
    if (isEditLocationAttemptsExhaustedError(result.error)) {
      dispatch(bookingActions.setEditPickupAttemptsExhausted({ id: bookingId, payload: true }));
    }
    setConfirmError(failureTextOf(result.error));
  };

  return {
    handleConfirmLocation: (place: LocationObject) => run(() => confirm(place)),
    finalIsLoading: isRunning,
    confirmError,
    dismissConfirmError: () => setConfirmError(undefined),
  };
}
