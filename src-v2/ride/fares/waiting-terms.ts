import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { selectActiveRideSearchId } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import type { AppState } from '@/app/store/store';
import { selectSelectedPricingItems } from '../search/record/search-selectors';

/** What waiting costs the rider. */
export interface WaitingTerms {
  freeMinutes: number;
  /** In the currency's main unit; 0 where waiting costs nothing. */
  ratePerMinute: number;
}

export const usualTerms: WaitingTerms = { freeMinutes: 5, ratePerMinute: 0 };

/** The terms in a fare's lines. What can't be read is passed over. */
export function waitingTermsOf(
  lines: readonly { title: string; priceWithCurrency: { amount: unknown } }[],
): WaitingTerms {
  const amountOf = (title: string) =>
    lines
      .filter(line => line.title === title)
      .map(line => Number(line.priceWithCurrency.amount))
      .find(Number.isFinite);
  return {
    freeMinutes: amountOf('FREE_WAITING_TIME_IN_MINUTES') ?? usualTerms.freeMinutes,
    ratePerMinute: amountOf('WAITING_CHARGE_RATE_PER_MIN') ?? usualTerms.ratePerMinute,
  };
}

/**
 * The booked option among those that the rider chose. It is missing after a change of the
 * ride type, or on another phone.
 */
export function selectBookedOption(state: AppState, booking?: BookingAPIEntity) {
  const searchId = selectActiveRideSearchId(state, booking?.id);
  if (!searchId) return undefined;
  return selectSelectedPricingItems(state, searchId).find(
    item => !booking?.serviceTierName || item.serviceTierName === booking.serviceTierName,
  );
}

/** A booking's own fare lines, in the form of an option's. */
export const fareLinesOf = (booking?: BookingAPIEntity) =>
  (booking?.estimatedFareBreakup ?? []).map(line => ({
    title: line.description,
    priceWithCurrency: line.amountWithCurrency,
  }));

export const selectWaitingTerms = (state: AppState, booking?: BookingAPIEntity) =>
  waitingTermsOf(selectBookedOption(state, booking)?.fareBreakup ?? fareLinesOf(booking));

export const getFreeWaitingTimeInMinutes = (state: AppState, booking?: BookingAPIEntity) =>
  selectWaitingTerms(state, booking).freeMinutes;

export const useIsWaitingChargeApplicable = (booking?: BookingAPIEntity) =>
  useAppSelector(state => selectWaitingTerms(state, booking).ratePerMinute > 0);
