/*
 * Asks for the results of the rider's estimate once a second while a silent reallocation is
 * active, and moves the ride screen to the booking that an answer names. The polling hook decides
 * when to look and which id is new; the swap hook then fetches that booking, changes the ids in
 * the store and last the route parameter. A ref shared by both effects of the polling hook
 * remembers the id that was gone over to.
 */
import { useEffect, useRef } from 'react';
import { logEvent } from '@/app/analytics/log-event';
import { usePolling } from '@/app/async/use-polling';
import { answerOf } from '@/app/http/answer-of';
import { logger } from '@/app/log/logger';
import { selectToken } from '@/app/rider/auth-slice';
import { selectActiveRideSearchId } from '@/app/rider/user-selectors';
import { userActions } from '@/app/rider/user-slice';
import { useSetParams } from '@/app/routes/use-set-params';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { bookingApi } from '@/booking/endpoints/booking-endpoints';
import { TripMode } from '../../search/pricing/pricing-item';
import { selectSelectedPricingItems } from '../../search/record/search-selectors';
import { selectAskedEstimateId } from '../driver-search/asked-estimate';
import { estimateApi } from '../driver-search/estimate-endpoints';
import { useIsSilentReallocationActive } from './silent-reallocation';

const LOOK_EVERY_MS = 1000;

/** Lets the ride screen go on with another booking, as if it had been that one all along. */
export function useSwapToBooking() {
  const setParams = useSetParams<'taxiRideTracking'>();
  return async (from: string, to: string, reason: string) => {
    try {
      // The details are awaited before the ids change. unwrap turns a failed request into an
      // exception, which is only logged: the swap goes ahead without them.
      await dispatch(bookingApi.endpoints.getBookingDetails.initiate(to)).unwrap();
    } catch (error) {
      logger.logWarnWithPayload(`${reason}_swap_prefetch_failed`, reason, { to, error: String(error) });
    }
    // Read after the wait, so the ids are written under the token that holds at that moment.
    const id = selectToken(store.getState());
    // The new id is added and put in front before the old one is removed, so the rider isn't left
    // without either in between.
    dispatch(userActions.addActiveBookingIds({ id, payload: to }));
    dispatch(userActions.setBookingId({ id, payload: to }));
    dispatch(userActions.removeActiveBookingId({ id, payload: from }));
    setParams({ bookingId: to });
  };
}

/** Watches for the booking of the next driver while one is looked for in silence, and goes over to it. */
export function useSilentReallocationSwap({ bookingId }: { bookingId: string }) {
  const isActive = useIsSilentReallocationActive(bookingId);
  const searchId = useAppSelector(selectActiveRideSearchId);
  const [item] = useAppSelector(state => selectSelectedPricingItems(state, searchId));
  const estimateId = useAppSelector(state => selectAskedEstimateId(state, searchId));
  const swapToBooking = useSwapToBooking();
  const lastTarget = useRef<string>(undefined);

  // Once the reallocation is over, the same id may be a target again in a later one.
  useEffect(() => {
    if (!isActive) lastTarget.current = undefined;
  }, [isActive]);

  usePolling({
    callApiFn: (id: string) => {
      const { estimateResults } = estimateApi.endpoints;
      // Without forceRefetch, RTK Query could answer a repeated look from its cache, and a new
      // booking would go unseen.
      return answerOf(dispatch(estimateResults.initiate(id, { forceRefetch: true })));
    },
    params: estimateId ?? '',
    pollingInterval: LOOK_EVERY_MS,
    async postApiCall({ bookingIdV2: to }) {
      // With bookingId 'a', the answers none, 'a', 'b', 'b' lead to one swap, at the first 'b'.
      if (!to || to === bookingId || to === lastTarget.current) return;
      // Set before the wait below, so an answer that comes during the swap doesn't start it again.
      lastTarget.current = to;
      const source = 'silent_reallocation_estimate_poll';
      logEvent('VR_USER_RIDE_REALLOCATED', { source, bookingId });
      logger.logInfoWithPayload('silent_reallocation_swap', 'silent_reallocation', { from: bookingId, to });
      await swapToBooking(bookingId, to, 'silent_reallocation');
    },
    enable: isActive && !!estimateId && item?.tripMode === TripMode.DynamicOffer,
  });
}
