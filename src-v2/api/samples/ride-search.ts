/*
 * Builds the sample answer to one ride search from MG Road to Majestic, combining cab estimates, a
 * rental quote, a metro quote, a journey with walks and a cheaper pickup. Estimates come from raw
 * tiers through a helper; the other parts are mostly literals that repeat agreed figures. The same
 * suggestedEstimates object is reached both directly and through the alternates, and the whole
 * result is then wrapped with the route and the expiry. Constants are evaluated from top to
 * bottom, so tiers, stations and helpers must stay above their use.
 */
import { inr, metres } from './amounts';

const created = '2026-03-19T04:30:00.000Z';
/**
 * Shared by the estimates, the rental quote and searchExpiry, so they lapse together, 15 minutes
 * after created.
 */
const validTill = '2026-03-19T04:45:00.000Z';

const mgRoad = {
  area: 'Ashok Nagar',
  areaCode: '560001',
  city: 'Bangalore',
  country: 'India',
  id: 'location-mg-road',
  lat: 12.9716,
  lon: 77.6197,
  placeId: 'mock_place_mg_road',
  state: 'Karnataka',
  street: 'MG Road',
};
const majestic = {
  area: 'Majestic',
  areaCode: '560009',
  city: 'Bangalore',
  country: 'India',
  id: 'location-majestic',
  lat: 12.9767,
  lon: 77.5713,
  placeId: 'mock_place_majestic',
  state: 'Karnataka',
  street: 'Kempegowda Road',
};

/**
 * The traffic segments index into points: eleven points have indexes 0 to 10, and the segments 0
 * to 4, 4 to 7 and 7 to 10 cover them without a gap, each later one starting where the previous
 * ended. Adding or removing a point means renumbering the segments. The first and last points
 * equal the two snapped waypoints and the coordinates of mgRoad and majestic.
 */
export const mgRoadToMajestic = {
  distance: 6180,
  distanceWithUnit: metres(6180),
  duration: 1320,
  points: [
    { lat: 12.9716, lon: 77.6197 },
    { lat: 12.9731, lon: 77.617 },
    { lat: 12.9745, lon: 77.612 },
    { lat: 12.9755, lon: 77.6067 },
    { lat: 12.9763, lon: 77.601 },
    { lat: 12.9781, lon: 77.595 },
    { lat: 12.9797, lon: 77.5907 },
    { lat: 12.9763, lon: 77.5874 },
    { lat: 12.9768, lon: 77.5806 },
    { lat: 12.975, lon: 77.5768 },
    { lat: 12.9767, lon: 77.5713 },
  ],
  snappedWaypoints: [
    { lat: 12.9716, lon: 77.6197 },
    { lat: 12.9767, lon: 77.5713 },
  ],
  staticDuration: 1080,
  trafficSegments: [
    { endIndex: 4, speed: 'TrafficNormal', startIndex: 0 },
    { endIndex: 7, speed: 'TrafficSlow', startIndex: 4 },
    { endIndex: 10, speed: 'TrafficJam', startIndex: 7 },
  ],
};

/**
 * Raw input for estimate, not an answer shape: seats, luggage and the three fares are renamed,
 * regrouped or computed on the way to the output.
 */
interface Tier {
  id: string;
  serviceTierType: string;
  serviceTierName: string;
  serviceTierShortDesc: string;
  seats: number;
  luggage: number;
  isAirConditioned: boolean;
  baseFare: number;
  minFare: number;
  maxFare: number;
}

/**
 * Takes five fields out of the tier first, so the spread copies just the ones that keep their name
 * and place in the answer. The fare is split from minFare: for autoTier, 85 - 30 gives a distance
 * part of 55, and a minFare below baseFare would make that part negative. The waiting line is a
 * rate per minute and stays outside the sum. Its plain price is 1 while the currency object holds
 * 1.5, so the two forms do not compare equal here.
 */
const estimate = ({ seats, luggage, baseFare, minFare, maxFare, ...tier }: Tier) => ({
  ...tier,
  estimatedFareWithCurrency: inr(minFare),
  estimateFareBreakup: [
    { price: baseFare, priceWithCurrency: inr(baseFare), title: 'BASE_FARE' },
    { price: minFare - baseFare, priceWithCurrency: inr(minFare - baseFare), title: 'DIST_BASED_FARE' },
    { price: 1, priceWithCurrency: inr(1.5), title: 'WAITING_CHARGE_RATE_PER_MIN' },
  ],
  isInsured: true,
  isValueAddNP: true,
  tipOptions: [0, 10, 20, 30],
  totalFareRange: {
    maxFare,
    maxFareWithCurrency: inr(maxFare),
    minFare,
    minFareWithCurrency: inr(minFare),
  },
  validTill,
  vehicleServiceTierLuggageCapacity: luggage,
  vehicleServiceTierSeatingCapacity: seats,
  vehicleVariant: tier.serviceTierType,
  waitingCharges: { waitingChargePerMin: 1, waitingChargePerMinWithCurrency: inr(1.5) },
});

/**
 * Kept as raw input, because suggestedEstimates spreads it again with another id, minFare 74 and
 * maxFare 96. There the distance part becomes 74 - 30 = 44, and the lowest fare is 11 below the 85
 * from the original pickup.
 */
const autoTier = {
  id: 'estimate-auto',
  serviceTierType: 'AUTO_RICKSHAW',
  serviceTierName: 'Auto',
  serviceTierShortDesc: 'Convenient & Affordable',
  seats: 3,
  luggage: 1,
  isAirConditioned: false,
  baseFare: 30,
  minFare: 85,
  maxFare: 110,
};
const auto = estimate(autoTier);
/**
 * The id matches estimateId in the awaitingOffers case of flowStatuses, where estimate-suv is the
 * other selected estimate.
 */
const sedan = estimate({
  id: 'estimate-sedan',
  serviceTierType: 'SEDAN',
  serviceTierName: 'Sedan',
  serviceTierShortDesc: 'Comfortable AC Ride',
  seats: 4,
  luggage: 2,
  isAirConditioned: true,
  baseFare: 60,
  minFare: 180,
  maxFare: 230,
});
const suv = estimate({
  id: 'estimate-suv',
  serviceTierType: 'SUV',
  serviceTierName: 'SUV',
  serviceTierShortDesc: 'Spacious & Premium',
  seats: 6,
  luggage: 4,
  isAirConditioned: true,
  baseFare: 90,
  minFare: 280,
  maxFare: 350,
});

/**
 * Worked out for two hours: 240 base plus 2 × 120 per hour gives 480, and 2 × 10 included km gives
 * the 20 km in the description. The sums are typed in, so a new hourly charge means retyping them.
 */
const rentalCab = {
  id: 'quote-rental',
  estimatedFareWithCurrency: inr(480),
  isAirConditioned: true,
  isValueAddNP: true,
  quoteDetails: {
    fareProductType: 'RENTAL',
    contents: {
      baseFare: 240,
      baseFareWithCurrency: inr(240),
      deadKmFare: inr(0),
      includedDistancePerHrWithUnit: metres(10000),
      includedKmPerHr: 10,
      perExtraKmRate: 14,
      perExtraKmRateWithCurrency: inr(14),
      perExtraMinRate: 2,
      perExtraMinRateWithCurrency: inr(2),
      perHourCharge: 120,
      perHourChargeWithCurrency: inr(120),
      plannedPerKmRate: 12,
      plannedPerKmRateWithCurrency: inr(12),
    },
  },
  quoteFareBreakup: [
    { priceWithCurrency: inr(240), title: 'BASE_FARE' },
    { priceWithCurrency: inr(240), title: 'TIME_BASED_FARE' },
  ],
  serviceTierName: 'Sedan',
  serviceTierShortDesc: '2 hours, 20 km',
  tripCategory: { tag: 'Rental', contents: 'OnDemandStaticOffer' },
  validTill,
  vehicleServiceTierSeatingCapacity: 4,
  vehicleVariant: 'SEDAN',
};

/**
 * Agrees with the metro leg of byMetro: 04:39 to 04:50 is that leg's 660 seconds, between the same
 * stations at the same price of 30.
 */
const metroOffer = {
  createdAt: created,
  description: 'Purple Line',
  rideSearchId: 'search-mg-road-majestic',
  rides: [
    {
      arrivalStation: { name: 'Majestic', point: { lat: 12.9757, lon: 77.5728 }, stationCode: 'MJST' },
      departureStation: { name: 'Trinity', point: { lat: 12.973, lon: 77.617 }, stationCode: 'TRTY' },
      price: 30,
      schedule: [{ arrivalTime: '2026-03-19T04:50:00.000Z', departureTime: '2026-03-19T04:39:00.000Z' }],
    },
  ],
};

/**
 * The order goes into both the id and journeyLegOrder, so order 0 becomes option-leg-0; the metro
 * leg between the walks has its 1 written by hand.
 */
const walk = (order: number, from: object, to: object, distance: number, duration: number) => ({
  distance: metres(distance),
  duration,
  fromLatLong: from,
  journeyLegId: `option-leg-${order}`,
  journeyLegOrder: order,
  journeyMode: 'Walk',
  routeDetails: [],
  toLatLong: to,
});

const trinity = { lat: 12.973, lon: 77.617 };
const majesticStation = { lat: 12.9757, lon: 77.5728 };

/**
 * Matches metroJourney in its journeyId, start and end times and totals, with 340 + 5120 + 200 =
 * 5660 metres again. modes has one entry per leg, in leg order. Just lat and lon are picked from
 * mgRoad and majestic, so their address fields do not end up in the walks.
 */
const byMetro = {
  distance: metres(5660),
  duration: 1200,
  endTime: '2026-03-19T04:53:00.000Z',
  hasPreferredTransitModes: true,
  journeyId: 'journey-by-metro',
  journeyLegs: [
    walk(0, { lat: mgRoad.lat, lon: mgRoad.lon }, trinity, 340, 270),
    {
      color: 'Purple',
      colorCode: '#8F3F97',
      distance: metres(5120),
      duration: 660,
      estimatedMaxFare: 30,
      estimatedMinFare: 30,
      fromLatLong: trinity,
      fromStationCode: 'TRTY',
      journeyLegId: 'option-leg-1',
      journeyLegOrder: 1,
      journeyMode: 'Metro',
      routeDetails: [
        {
          alternateShortNames: [],
          color: 'Purple',
          colorCode: '#8F3F97',
          fromStationCode: 'TRTY',
          fromStationLatLong: trinity,
          fromStationPlatformCode: '2',
          routeCode: 'PURPLE-W',
          toStationCode: 'MJST',
          toStationLatLong: majesticStation,
        },
      ],
      toLatLong: majesticStation,
      toStationCode: 'MJST',
    },
    walk(2, majesticStation, { lat: majestic.lat, lon: majestic.lon }, 200, 160),
  ],
  modes: ['Walk', 'Metro', 'Walk'],
  relevanceScore: 0.92,
  startTime: '2026-03-19T04:33:00.000Z',
  totalMaxFare: 30,
  totalMinFare: 30,
};

/** A ride from MG Road to Majestic, cheaper from a pickup point around the corner. */
export const suggestedEstimates = {
  alternatives: [
    {
      kind: 'DROP',
      suggestedDrop: { lat: 12.9752, lon: 77.5735 },
      walkDistanceFromDrop: 290,
      rideDistanceSaved: 450,
    },
  ],
  estimates: [estimate({ ...autoTier, id: 'estimate-auto-after-walk', minFare: 74, maxFare: 96 })],
  isDefault: true,
  kind: 'PICKUP',
  rideDistanceSaved: 620,
  searchId: 'search-after-walk',
  suggestedPickup: { lat: 12.9731, lon: 77.617 },
  walkDistanceToPickup: 340,
};

/**
 * Each quote is an object with a single key that names its kind, onRentalCab or metro.
 */
export const searchResults = {
  allJourneysLoaded: true,
  alternateSuggestions: { allLoaded: true, alternates: [suggestedEstimates] },
  estimates: [auto, sedan, suv],
  fromLocation: mgRoad,
  journey: [byMetro],
  paymentMethods: [
    {
      collectedBy: 'BPP',
      id: 'payment-cash',
      paymentInstrument: { instrumentType: 'Cash' },
      paymentType: 'ON_FULFILLMENT',
    },
  ],
  quotes: [{ onRentalCab: rentalCab }, { metro: metroOffer }],
  stops: [],
  suggestedEstimates,
  toLocation: majestic,
};

/**
 * The searchId equals rideSearchId in the metro offer, while the suggestion carries an id of its
 * own, search-after-walk.
 */
export const searchBegun = {
  hasAlternates: true,
  results: searchResults,
  routeInfo: mgRoadToMajestic,
  searchExpiry: validTill,
  searchId: 'search-mg-road-majestic',
};
