import { logEvent } from '@/app/analytics/log-event';
import { selectDestination } from '@/app/session/session-selectors';
import { store } from '@/app/store/store';
import { getCurrency } from '@/i18n/formats/money';
import { placeProperties } from '../../search/flow/search-events';
import type { PricingItem } from '../../search/pricing/pricing-item';

export function logQuoteConfirmed(item?: PricingItem) {
  const state = store.getState();
  logEvent('VR_USER_QUOTE_CONFIRMED', {
    trip_category: item?.tripCategory,
    ...placeProperties('source', state.session.searchedSource),
    ...placeProperties('destination', selectDestination(state)),
  });
}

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
