import { useRef, useState } from 'react';
import { latestRun } from '@/app/async/latest-only';
import { watchPress } from '@/app/async/watch-press';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { type AppState, store } from '@/app/store/store';
import { stageOf } from '@/booking/rides';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { showToast } from '@/design/toast/show-toast';
import { takeBackNews, tellUntilSeen } from '@/design/toast/tell-until-seen';

/**
 * Whether the rider still wants to cancel, while the app waits for answers. Only "Keep ride" takes the press
 * back, and that they board; who closes the sheet takes the ride for cancelled. Call it outside of the sheet:
 * "Keep ride" also counts once that was opened again.
 */
export function useCancelIntent(bookingId = '') {
  const isKept = useRef<() => boolean>(() => false);
  const isStillMeant = useRef<() => boolean>(() => false);
  const [beginPress] = useState(latestRun);
  const about = `cancelling ${bookingId}`;
  const isRiding = () => {
    const booking = selectBookingDetailsWithId(store.getState(), bookingId);
    return !!booking && stageOf(booking) === 'riding';
  };
  const isRideKept = () => isKept.current();
  return {
    /** Gives a function that tells whether this is still the newest press. */
    begin() {
      const wasRiding = isRiding();
      isKept.current = () => !wasRiding && isRiding();
      isStillMeant.current = watchPress();
      takeBackNews(about);
      return beginPress();
    },
    keepRide() {
      isKept.current = () => true;
    },
    isStillWanted: () => !isRideKept() && isStillMeant.current(),
    isRideKept,
    /** For who doesn't see by then that it was: they have closed the sheet, or decided otherwise too late. */
    tellCancelled(isSheetClosed: boolean) {
      if (isSheetClosed || isRideKept()) showToast('RideWasCancelled', { durationMs: 5000 });
    },
    /** For who has closed the sheet, which would have asked again. */
    tellRideGoesOn() {
      const isTrue = (state: AppState) => selectActiveBookingIds(state).includes(bookingId);
      if (isRideKept() || !isTrue(store.getState())) return;
      const message = 'RidecancellationfailednPleaseretry';
      const options = { tone: 'danger', durationMs: 8000, isTrue } as const;
      tellUntilSeen({ about, message, options });
    },
  };
}

export type CancelIntent = ReturnType<typeof useCancelIntent>;
