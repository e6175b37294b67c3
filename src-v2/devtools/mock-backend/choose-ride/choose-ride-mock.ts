/*
 * Sets up what the rider can meet while choosing a ride: demo settings for the airport, switches
 * for the fares, and stories that each put the app into a starting state. A story's `prepare`
 * changes the mock position, the rider, the dues or a switch, and the hint tells what to do next
 * in the app. The controls read back what was booked and have the search results fetched again.
 */
import { answerOf } from '@/app/http/answer-of';
import { selectSearchId } from '@/app/rider/user-selectors';
import { dispatch, store } from '@/app/store/store';
import { setMockPosition } from '../../screens/mock-position';
import { airportZone } from '../city/airport-zone';
import { AIRPORT } from '../city/mock-places';
import type { MockFeature } from '../mock-feature';
import { mockRider } from '../mock-rider';
import { addDue } from '../payments/mock-dues';
import { mockTrip } from '../ride/mock-trip';
import {
  firstFaresCome,
  hasMixedFares,
  hasOneTier,
  suggestsWalks,
  walkPricingFails,
} from '../ride/ride-switches';
import { currentBooking } from '../ride/routes/booking-routes';
import { airportBadges, airportDirections } from './airport-directions';
import { hasOffers, hasPersonalDiscount, isNight } from './fare-extras';

const hint = 'Press a saved place and confirm the pickup';

/**
 * A function, since AIRPORT works out its position on each read and may have moved with the city
 * by the time a story starts. The mock position wants `lng` where places have `lon`.
 */
const standAtAirport = () => setMockPosition('bangalore', { lat: AIRPORT.lat, lng: AIRPORT.lon });
const verifyBusiness = () =>
  mockRider.update({ businessEmail: 'asha@orchard.example', businessProfileVerified: true });

/** What the backend made of the rider's choice. */
async function bookedRide() {
  const { serviceTierName: option, estimatedFareWithCurrency: fare, fromLocation } = await currentBooking();
  // Read after the booking has come, so these are the trip's values at that moment.
  const { isPetRide, isBusiness, isQueued, walkedEnds } = mockTrip.get();
  // `walkedEnds` is 1 or 2 for a walked ride. Any other ride gets undefined here, not false.
  const isWalked = walkedEnds ? true : undefined;
  return { option, fare: fare.amount, pickup: fromLocation.title, isPetRide, isBusiness, isQueued, isWalked };
}

/** Lets the app ask for the results on screen once more, as it does while they are still coming. */
async function askForResultsAgain() {
  // Imported only when asked for, so that loading this mock doesn't itself load the ride search.
  const { rideSearchApi } = await import('@/ride/search/request/ride-search-api');
  // RTK Query by default keys its cache by these arguments, so both must equal what the app asked
  // with for its own entry to be refreshed.
  const search = { searchId: selectSearchId(store.getState()) ?? '', toastMessage: '' };
  // Without `forceRefetch` a cached answer would do, and no new request would reach the mock
  // backend.
  await answerOf(dispatch(rideSearchApi.endpoints.searchResults.initiate(search, { forceRefetch: true })));
}

/**
 * The directions are looked up by zone and then by gate, so the keys of `airportDirections` have
 * to match the gate ids of the airport zone. The badges hang on the zone alone.
 */
export const chooseRideMock: MockFeature = {
  demoSettings: {
    editions: {
      default: {
        uiConfig: { teshvaliOmrunConfig: { learnMoreUrl: 'https://www.rombu.example/teshvali-omrun' } },
      },
    },
    remoteValues: {
      pickup_instructions_v3: { en: { [airportZone.id]: airportDirections } },
      special_zone_gate_badges: { [airportZone.id]: airportBadges },
    },
  },
  panel: {
    subject: 'Ride',
    sections: {
      Fares: [
        isNight,
        hasPersonalDiscount,
        hasOffers,
        hasOneTier,
        hasMixedFares,
        firstFaresCome,
        suggestsWalks,
        walkPricingFails,
      ],
    },
  },
  stories: [
    { id: 'walk-and-save', title: 'Walk and save', hint },
    { id: 'business-rider', title: 'A rider with a business profile', hint, prepare: verifyBusiness },
    {
      id: 'mixed-fares',
      title: 'Ambulances and cabs by the hour among the fares',
      hint,
      // The same switch as in the Fares section, so the panel shows it as on.
      prepare: () => hasMixedFares.set(true),
    },
    {
      id: 'assisted-rider',
      title: 'A rider with a disability',
      hint,
      prepare: () => mockRider.update({ hasDisability: true }),
    },
    {
      id: 'airport',
      title: 'Just landed at the airport',
      hint: 'A sedan leads to “gate or queue”',
      prepare: standAtAirport,
    },
    {
      id: 'ferrox-business',
      title: 'Ferrox with a business profile',
      edition: 'ferrox',
      hint,
      prepare: verifyBusiness,
    },
    {
      id: 'ferrox-airport',
      title: 'Ferrox at the airport',
      edition: 'ferrox',
      hint,
      prepare: standAtAirport,
    },
    {
      id: 'ferrox-dues',
      title: 'Ferrox with unpaid dues',
      edition: 'ferrox',
      hint: 'Booking is refused until they are cleared',
      prepare: () => addDue('unpaid-ride', 185),
    },
    {
      id: 'ferrox-fares',
      title: 'Ferrox fares with offers',
      edition: 'ferrox',
      hint,
      prepare: () => hasOffers.set(true),
    },
  ],
  controls: { bookedRide, askForResultsAgain },
};
