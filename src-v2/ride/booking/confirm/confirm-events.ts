/*
 * Reports bookings and requested quotes to analytics, and hands a new booking what was kept for it
 * before it had an id. The caller, goOnFrom in confirm-ride, uses noteBooked once the answer holds
 * a booking id. beginSearch uses logQuoteRequestedEvents for searches that aren't a boost, so a
 * fixed fare that is searched for at once passes through both, noteBooked first. Both take the
 * chosen items as they were sent, while trip places and funnel come from the store at the time of
 * the call.
 */
import { logEvent } from '@/app/analytics/log-event';
import { getSearchFunnel, logBookingFunnelEvent } from '@/app/analytics/telemetry/booking/booking-funnel';
import { selectDestination } from '@/app/session/session-selectors';
import { dispatch, store } from '@/app/store/store';
import { assignPendingSpecialAssistance, bookingActions } from '@/booking/store/booking-slice';
import { getCurrency } from '@/i18n/formats/money';
import { placeProperties } from '../../search/flow/search-events';
import type { PricingItem } from '../../search/pricing/pricing-item';
import { selectIsScheduled } from '../../search/time/use-schedule-ride';

function logQuoteConfirmed(item?: PricingItem) {
  const state = store.getState();
  logEvent('VR_USER_QUOTE_CONFIRMED', {
    trip_category: item?.tripCategory,
    ...placeProperties('source', state.session.searchedSource),
    ...placeProperties('destination', selectDestination(state)),
  });
}

interface Booked {
  bookingId: string;
  bookingFeePending?: boolean;
}

/** A fixed fare was booked: its booking gets what the rider asked for before there was one. */
export function noteBooked({ bookingId, bookingFeePending }: Booked, item: PricingItem) {
  const state = store.getState();
  logQuoteConfirmed(item);
  // confirmOnce stored the rider's wishes under PENDING_BOOKING_ID before the request went out.
  // Only here is the real id known.
  dispatch(assignPendingSpecialAssistance({ id: bookingId }));
  if (item.isRoundTrip) dispatch(bookingActions.setIsRoundTrip({ id: bookingId, payload: true }));
  const funnel = getSearchFunnel(state.session.fareProductType, selectIsScheduled(state));
  logBookingFunnelEvent(funnel, 'confirmed', {
    booking_id: bookingId,
    booking_fee_pending: !!bookingFeePending,
  });
}

/**
 * One item gives its bare amount, such as 100. Several give one string, such as "Auto : 100 ,
 * Sedan : 150 ,", in which an item without a tier name leaves an empty piece. The currency in the
 * key is the first item's. Without items the result is empty, so spreading it adds no property.
 */
function fareProperty(items: readonly PricingItem[]) {
  const [first] = items;
  if (!first) return {};
  const amountOf = ({ estimatedFareWithCurrency }: PricingItem) => estimatedFareWithCurrency.amount;
  const tierAndFare = (item: PricingItem) =>
    item.serviceTierName ? `${item.serviceTierName} : ${amountOf(item)} ,` : '';
  const fare = items.length === 1 ? amountOf(first) : items.map(tierAndFare).join(' ');
  return { [`Estimate Fare (${getCurrency(first.estimatedFareWithCurrency.currency)})`]: fare };
}

export function logQuoteRequestedEvents(items: readonly PricingItem[], distance?: number) {
  logEvent('VR_USER_REQUEST_QUOTES');
  logEvent('VR_USER_REQUEST_QUOTES_7D');
  logEvent('VR_USER_REQUEST_QUOTES_30D');
  const request = {
    'Request Type': 'Auto Assign',
    'Estimated Ride Distance': distance,
    ...fareProperty(items),
  };
  logEvent('VR_RIDER_REQUEST_QUOTE', request);
  logEvent('VR_RIDER_REQUEST_QUOTE_7D', request);
  logEvent('VR_RIDER_REQUEST_QUOTE_30D', request);
  logEvent('VR_USER_AUTO_CONFIRM');
  logEvent('VR_USER_AUTO_CONFIRM_7D');
  logEvent('VR_USER_AUTO_CONFIRM_30D');
}
