/*
 * Sends a new pickup for a booking and turns the answer into what the screen shows. A confirmed
 * place becomes an origin, goes through `changeTrip`, and ends either in a toast and a closed
 * screen or in a failure kept for display. What must outlast the screen, that the pickup moved or
 * that no edits are left, goes to the booking store, and the latter comes back from there as
 * `isUsedUp`.
 */
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { isEditLocationAttemptsExhaustedError } from '@/app/http/api-error';
import type { LocationObject } from '@/app/session/places';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { selectBookingWithId } from '@/booking/store/booking-selectors';
import { bookingActions } from '@/booking/store/booking-slice';
import { showToast } from '@/design/toast/show-toast';
import { useCanChange } from '../../shared/changes/change-rules';
import { changeTexts } from '../../shared/changes/change-texts';
import { changeApi } from '../changes/change-endpoints';
import { changeTrip, editLocationOf, isAt } from '../changes/change-trip';
import { useChangeFailure } from '../changes/use-change-failure';
import { useCloseEdit } from '../changes/use-close-edit';

/** Sends the new pickup and closes the screen, or says why not. */
export function useEditPickup(bookingId: string) {
  const { isRunning, run } = useOneAtATime();
  const { failure: confirmError, clearFailure, tellFailure } = useChangeFailure();
  const [editLocation] = changeApi.useRideBookingRideBookingIdEditLocationPostMutation();
  const isUsedUp = useAppSelector(state => selectBookingWithId(state, bookingId).editPickupAttemptsExhausted);
  const close = useCloseEdit(useCanChange(bookingId, 'pickup'));

  const confirm = async (editPickupLocation: LocationObject) => {
    const origin = editLocationOf(editPickupLocation);
    // A place that yields no origin ends here: nothing is sent, and an earlier failure stays on
    // show because it is cleared further down.
    if (!origin) return;
    clearFailure();
    const result = await changeTrip({
      bookingId,
      what: 'pickup',
      send: () => editLocation({ rideBookingId: bookingId, body: { origin } }),
      // Tells `changeTrip` how to recognise the change on a booking: its source lies at the point
      // that was sent.
      isMade: ({ bookedSource }) => isAt(bookedSource, origin.gps),
    });
    if (result.isDone) {
      dispatch(bookingActions.setIsPickupMoved({ id: bookingId, payload: true }));
      showToast(changeTexts.PickupUpdatedSuccessfully, { tone: 'success', durationMs: 1500 });
      return close();
    }
    // Running out of edits is noted for the booking and also told like other failures. The stored
    // flag then keeps `dismissConfirmError` from clearing the message.
    if (isEditLocationAttemptsExhaustedError(result.error)) {
      dispatch(bookingActions.setEditPickupAttemptsExhausted({ id: bookingId, payload: true }));
    }
    tellFailure(result.error);
  };

  return {
    handleConfirmLocation: (place: LocationObject) => run(() => confirm(place)),
    finalIsLoading: isRunning,
    confirmError,
    isUsedUp,
    /** The message that no edits are left stays, since another place wouldn't help. */
    dismissConfirmError: () => isUsedUp || clearFailure(),
  };
}
