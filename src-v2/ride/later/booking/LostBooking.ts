import { useEffect } from 'react';
import { quietly } from '@/app/async/quietly';
import { lineBackOrMs } from '@/app/http/connection/line';
import { navigationRef } from '@/app/routes/navigation-ref';
import { whenInUse } from '@/app/session/when-in-use';
import { useAppSelector } from '@/app/store/hooks';
import { type AppState, dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { tellLoss } from '@/design/toast/tell-until-seen';
import { BOOKED_WITHIN_MS } from '../../lifecycle/outcome/find-outcome';
import { REPEATED_FOR_MS, SURELY_ARRIVED_MS } from '../../lifecycle/outcome/request-times';
import { selectIsBeingBooked, selectSelectedPricingItems } from '../../search/record/search-selectors';
import { type AskedQuote, bookingSettled, selectAskedQuote, selectIsUnanswered } from './asked-booking';
import { bookQuote, lookForBooking, tellMayBeBooked } from './book-quote';

const LOOK_EVERY_MS = 5000;

/** The fare that never was booked, if its rider waits for it and it was asked for only once. */
function selectStillWanted(state: AppState, { quoteId, at, lastAt }: AskedQuote) {
  const [item] = selectSelectedPricingItems(state);
  const isWaitedFor =
    navigationRef.getCurrentRoute()?.name === 'preBookRideSummary' && serverNow() - at < REPEATED_FOR_MS;
  return isWaitedFor && at === lastAt && item?.id === quoteId ? item : undefined;
}

/**
 * Asks until it is known what became of the booking, and leads the rider to it, or
 * tells them that they have none.
 */
function takeUpBooking() {
  let isOn = true;
  async function look() {
    const isKnown = (await quietly('No look for a booking:', lookForBooking)) !== undefined;
    const asked = selectAskedQuote(store.getState());
    if (!isOn || !asked) return;
    const item = isKnown ? selectStillWanted(store.getState(), asked) : undefined;
    if (item) return void bookQuote(item);
    if (serverNow() - asked.lastAt > (isKnown ? SURELY_ARRIVED_MS : BOOKED_WITHIN_MS)) {
      dispatch(bookingSettled());
      return tellLoss('booking', isKnown ? 'CouldNotBookRide' : 'NotKnownWhetherItWentThrough');
    }
    await lineBackOrMs(LOOK_EVERY_MS);
    await whenInUse();
    if (isOn) void look();
  }
  tellMayBeBooked();
  void look();
  return () => {
    isOn = false;
  };
}

/**
 * Takes up a booking that nobody has answered, whatever screen is open, and
 * after a restart. It shows nothing.
 */
export function LostBooking() {
  const isLost = useAppSelector(state => selectIsUnanswered(state) && !selectIsBeingBooked(state));
  useEffect(() => (isLost ? takeUpBooking() : undefined), [isLost]);
  return null;
}
