import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { selectActiveRideSearchId } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import type { AppState } from '@/app/store/store';
import type { PricingItem } from '../../search/pricing/pricing-item';
import { selectSelectedPricingItems } from '../../search/record/search-selectors';

/** What waiting costs the rider. */
export interface WaitingTerms {
  freeMinutes: number;
  /** In the currency's main unit; 0 where waiting costs nothing. */
  ratePerMinute: number;
}

export const usualTerms: WaitingTerms = { freeMinutes: 5, ratePerMinute: 0 };

/** The terms of the booked option among those that the rider chose. */
export function waitingTermsOf(items: readonly PricingItem[], serviceTierName?: string): WaitingTerms {
  const booked = items.find(item => !serviceTierName || item.serviceTierName === serviceTierName) ?? items[0];
  const amountOf = (title: string) =>
    booked?.fareBreakup
      .filter(line => line.title === title)
      .map(line => Number(line.priceWithCurrency.amount))
      .find(Number.isFinite);
  return {
    freeMinutes: amountOf('FREE_WAITING_TIME_IN_MINUTES') ?? usualTerms.freeMinutes,
    ratePerMinute: amountOf('WAITING_CHARGE_RATE_PER_MIN') ?? usualTerms.ratePerMinute,
  };
}

/** The search on screen may be another one by now: the terms are those of the search that the ride came from. */
export function selectWaitingTerms(state: AppState, serviceTierName?: string) {
  const searchId = selectActiveRideSearchId(state);
  return waitingTermsOf(searchId ? selectSelectedPricingItems(state, searchId) : [], serviceTierName);
}

export const useIsWaitingChargeApplicable = (booking?: BookingAPIEntity) =>
  useAppSelector(state => selectWaitingTerms(state, booking?.serviceTierName).ratePerMinute > 0);
