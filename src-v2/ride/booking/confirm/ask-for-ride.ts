import { watchPress } from '@/app/async/watch-press';
import { changeRider } from '@/app/rider/change-rider';
import { selectSearchId } from '@/app/rider/user-selectors';
import { isSearchRunning } from '@/app/session/driver-search';
import { dispatch, store } from '@/app/store/store';
import { selectNewFeatureFlags } from '@/config/selectors';
import { bookedOfferId } from '@/offers/fares/offer-fares';
import {
  keepRideCard,
  learnDefaultCard,
  rideBooked,
  selectRidePaymentMethod,
  watchPaymentMethod,
  watchRequests,
} from '@/payments/cards/saved-cards';
import { estimateApi, type Select2Body } from '../../lifecycle/driver-search/estimate-endpoints';
import { isAmbulance } from '../../search/options/service-tiers';
import { isFixedFare, type PricingItem } from '../../search/pricing/pricing-item';
import {
  selectIsAutoAssign,
  selectSearch,
  selectSelectedPricingItems,
} from '../../search/record/search-selectors';
import { NotBooked } from './booking-refusal';
import {
  getSelectedPaymentInstrument,
  getSelectedPaymentMethodId,
  resolvePaymentMethod,
  toPaymentInstrumentQueryParam,
} from './payment-method';
import { quoteConfirmApi } from './quote-confirm-endpoint';

export interface Selection {
  searchId: string | null;
  /** The first one decides how the ride is booked. */
  items: readonly [PricingItem, ...PricingItem[]];
  customerTip?: number;
  /** It takes the place of an earlier selection of the same search. */
  isBoost?: boolean;
}

/** A booking exists at once for a fixed fare only; otherwise a driver has to accept first. */
export interface Selected {
  bookingId?: string;
  bookingFeePending?: boolean;
  bookingDepositAmount?: number;
}

/**
 * How the rider pays for an option. Cards count only where they are taken. A search that is under way keeps
 * the card that it began with, so there "none" means cash, also while the cards can't be asked for. An
 * ambulance doesn't wait for the cards.
 */
async function payment(item: PricingItem | undefined, isUnderWay = false) {
  const isUrgent = !!item && isAmbulance(item);
  const isStillMeant = watchPress();
  const isKnown = isUrgent || (await learnDefaultCard());
  // Without the rider's cards, a ride by card would become a cash one.
  if (!(isKnown || isUnderWay) || !isStillMeant()) throw new NotBooked('cards-unknown');
  // It is paid as it is asked for: a card that is listed only later doesn't take over.
  watchPaymentMethod();
  watchRequests();
  const state = store.getState();
  const { enableStripePayments } = selectNewFeatureFlags(state);
  const method = resolvePaymentMethod(selectRidePaymentMethod(state), enableStripePayments);
  if (method && method !== 'Cash') keepRideCard(method);
  return {
    paymentMethodId: getSelectedPaymentMethodId(method),
    paymentInstrument: getSelectedPaymentInstrument(method),
  };
}

async function select2Body({ searchId, items, customerTip, isBoost }: Selection): Promise<Select2Body> {
  const paidWith = await payment(items[0], isBoost);
  const state = store.getState();
  const search = selectSearch(state, searchId);
  const [first, ...others] = items;
  // A boost keeps the offer of the option that the rider chose it for.
  const [offered = first] = selectSelectedPricingItems(state, searchId);
  const { currency } = first.estimatedFareWithCurrency;
  return {
    otherSelectedEstimates: others.map(({ id }) => id),
    autoAssignEnabled: selectIsAutoAssign(state, searchId, items),
    isPetRide: state.session.isPetRide,
    billingCategory: search.tripTypeSelection ?? 'PERSONAL',
    customerExtraFeeWithCurrency: customerTip ? { amount: customerTip, currency } : undefined,
    selectedOfferId: bookedOfferId(offered, search),
    ...paidWith,
  };
}

/** Takes a fixed fare or a driver's offer. `supportsBookingDeposit`: the caller can ask for a deposit. */
export async function confirmQuote(
  quoteId: string,
  searchId: string | null = null,
  { supportsBookingDeposit, isUnderWay }: { supportsBookingDeposit?: boolean; isUnderWay?: boolean } = {},
) {
  const [chosen] = selectSelectedPricingItems(store.getState(), searchId);
  const { paymentInstrument, ...method } = await payment(chosen, isUnderWay);
  const search = selectSearch(store.getState(), searchId);
  const { rideSearchQuotesQuoteIdConfirmPost: confirm } = quoteConfirmApi.endpoints;
  const confirmation = {
    ...method,
    quoteId,
    paymentInstrument: toPaymentInstrumentQueryParam(paymentInstrument),
    selectedOfferId: bookedOfferId(chosen, search),
    supportsBookingDeposit,
  };
  const answer = await dispatch(confirm.initiate(confirmation)).unwrap();
  dispatch(rideBooked(method.paymentMethodId));
  return answer;
}

/** Asks for the chosen options: the one call with which every booking begins. */
export async function askForRide(selection: Selection): Promise<Selected> {
  const [first] = selection.items;
  const { id } = first;
  if (isFixedFare(first)) return confirmQuote(id, selection.searchId, { supportsBookingDeposit: true });
  const body = await select2Body(selection);
  await dispatch(estimateApi.endpoints.postSelect2.initiate({ estimateId: id, body })).unwrap();
  // The answer for a journey's cab may come while drivers are asked for another ride.
  if (!isSearchRunning() || selectSearchId(store.getState()) === selection.searchId)
    changeRider.setConfirmedEstimateId(id);
  dispatch(rideBooked(body.paymentMethodId));
  return {};
}
