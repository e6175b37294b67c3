import { useEffect, useRef } from 'react';
import { logEvent } from '@/app/analytics/log-event';
import { usePolling } from '@/app/async/use-polling';
import { bookingListApi } from '@/app/endpoints/booking-list';
import { answerOf } from '@/app/http/answer-of';
import { logger } from '@/app/log/logger';
import { selectRideSearch } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { type AppState, dispatch, store } from '@/app/store/store';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { TripMode } from '../../search/pricing/pricing-item';
import { selectSelectedPricingItems } from '../../search/record/search-selectors';
import { estimateApi } from '../driver-search/estimate-endpoints';
import { isSameRide } from '../leaving/ride-ending';
import { useIsSilentReallocationActive } from './silent-reallocation';
import { swapToBooking } from './swap-to-booking';

const LOOK_EVERY_MS = 1000;
const LOOK_UNSEEN_EVERY_MS = 30_000;

const fresh = { forceRefetch: true } as const;

/**
 * How the ride was booked. Nothing is known of a ride that was booked on another phone. After a change of
 * the ride type the estimate is missing, since drivers are asked for one that this phone doesn't know.
 */
function bookedOption(state: AppState, bookingId: string) {
  const { searchId, estimateId } = selectRideSearch(state, bookingId) ?? {};
  const items = searchId ? selectSelectedPricingItems(state, searchId) : [];
  const { vehicleServiceTierType: tier } = selectBookingDetailsWithId(state, bookingId) ?? {};
  const isTypeChanged =
    !!tier && items.length > 0 && items.every(item => item.serviceTierType && item.serviceTierType !== tier);
  return {
    tripMode: items[0]?.tripMode,
    estimateId: isTypeChanged ? undefined : (estimateId ?? items[0]?.id),
  };
}

/** The booking of the next driver: the estimate names it, or else it is another one for the same ride. */
async function findNextBooking(bookingId: string): Promise<string | undefined> {
  const state = store.getState();
  const { estimateId } = bookedOption(state, bookingId);
  if (estimateId) {
    const { estimateResults } = estimateApi.endpoints;
    return (await answerOf(dispatch(estimateResults.initiate(estimateId, fresh)))).bookingIdV2;
  }
  const wanted = { limit: 10, onlyActive: true };
  const { list } = await answerOf(
    dispatch(bookingListApi.endpoints.rideBookingListGet.initiate(wanted, fresh)),
  );
  const replaced = selectBookingDetailsWithId(state, bookingId);
  // Another ride that was searched for on this phone, such as an ambulance, goes on beside this one.
  const isOther = (id: string) => id === bookingId || !!selectRideSearch(state, id);
  return list.find(other => !isOther(other.id) && isSameRide(other, replaced))?.id;
}

/** Watches for the booking of the next driver while one is looked for in silence, and goes over to it. */
export function useSilentReallocationSwap({ bookingId }: { bookingId: string }) {
  const isActive = useIsSilentReallocationActive(bookingId);
  // At a fixed fare the next driver takes over the same booking, so there is no other one to look for.
  const mayBeReplaced = useAppSelector(
    state => (bookedOption(state, bookingId).tripMode ?? TripMode.DynamicOffer) === TripMode.DynamicOffer,
  );
  const lastTarget = useRef<string>(undefined);

  useEffect(() => {
    if (!isActive) lastTarget.current = undefined;
  }, [isActive]);

  usePolling({
    callApiFn: findNextBooking,
    params: bookingId,
    pollingInterval: LOOK_EVERY_MS,
    unseenInterval: LOOK_UNSEEN_EVERY_MS,
    async postApiCall(to) {
      if (!to || to === bookingId || to === lastTarget.current) return;
      lastTarget.current = to;
      const source = 'silent_reallocation_estimate_poll';
      logEvent('VR_USER_RIDE_REALLOCATED', { source, bookingId });
      logger.logInfoWithPayload('silent_reallocation_swap', 'silent_reallocation', { from: bookingId, to });
      await swapToBooking(bookingId, to, 'silent_reallocation');
    },
    enable: isActive && mayBeReplaced,
  });
}
