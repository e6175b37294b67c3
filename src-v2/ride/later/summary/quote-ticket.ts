/*
 * Turns a fare from the search into the same kind of ticket that a booking gets, out of the search
 * record and the session. It takes the state as an argument and uses no hooks, so it can run
 * outside a render.
 */
import { selectIsPetRide, selectIsRentalSearch } from '@/app/session/session-selectors';
import type { AppState } from '@/app/store/store';
import { CURRENCY_SYMBOL } from '@/config/running-edition';
import { formatDistance } from '@/i18n/formats/distance';
import { secondsToHours } from '@/i18n/formats/times';
import { extraCharges } from '../../fares/extra-charges';
import { coveredBy } from '../../fares/fare-line';
import { fareOfCard } from '../../search/options/price-display';
import { type PricingItem, TripCategory } from '../../search/pricing/pricing-item';
import { selectSearch } from '../../search/record/search-selectors';
import { selectTimeAhead } from '../../search/time/use-schedule-ride';
import { ScheduledRideType } from '../../shared/ride-kind';
import { placeOf, type Ticket, tollIn } from '../ticket/ticket';

/**
 * Categories that aren't listed here become one-way rides below.
 */
const rideTypes: Partial<Record<TripCategory, ScheduledRideType>> = {
  [TripCategory.Rental]: ScheduledRideType.Rental,
  [TripCategory.InterCity]: ScheduledRideType.Intercity,
};

/** The ride that a chosen fare stands for, as its ticket will show it. */
export function ticketOfQuote(state: AppState, item: PricingItem): Ticket {
  const { session } = state;
  const {
    tripTypeSelection: tripType,
    selectedOfferId,
    appliedCouponState,
    searchRequest,
  } = selectSearch(state);
  const rideType = rideTypes[item.tripCategory] ?? ScheduledRideType.OneWay;
  const { duration, distance = 0 } = searchRequest?.routeInfo ?? {};
  // All three are in seconds, so 7200 stands for two hours whichever kind of ride it is.
  const seconds = {
    [ScheduledRideType.OneWay]: duration,
    [ScheduledRideType.Rental]: session.rentalDuration,
    [ScheduledRideType.Intercity]: session.rideDuration,
  }[rideType];
  // The route is measured in one direction: 150,000 metres with a ride back make 300,000.
  const ownMetres = item.isRoundTrip ? 2 * distance : distance;
  // A rental that was found among other fares has its own hours, which its description tells.
  const isDescribed = rideType === ScheduledRideType.Rental && !selectIsRentalSearch(state);
  // A rental shows the distance that its package includes, whatever the route between the places
  // is.
  const metres = rideType === ScheduledRideType.Rental ? session.rentalDistance : ownMetres;
  const offers = { countsOffers: true, selectedOfferId, appliedCouponState };
  const basis = { isPetRide: selectIsPetRide(state), tripType, ...offers };
  // A rental with its own description gets no distance, as the session's package isn't the one it
  // offers; neither does a ride of zero metres. Stops that were left empty are dropped.
  return {
    rideType,
    isOver: false,
    pickupTime: selectTimeAhead(state),
    returnTime: item.isRoundTrip ? (session.dropTime ?? undefined) : undefined,
    fare: fareOfCard([item], basis).fare,
    duration: isDescribed ? item.serviceTierShortDesc : secondsToHours(seconds),
    distance: metres && !isDescribed ? formatDistance(metres) : '',
    serviceTierType: item.serviceTierType,
    vehicleName: item.serviceTierName,
    origin: placeOf(session.searchedSource),
    stops: session.searchedStops.flatMap(stop => (stop ? [placeOf(stop)] : [])),
    toll: tollIn(item.fareBreakup),
    covered: coveredBy(item.fareBreakup),
    ...extraCharges(item.fareBreakup, CURRENCY_SYMBOL.value),
  };
}
