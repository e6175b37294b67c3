/*
 * Builds one confirmed journey of three legs, with helpers that fill in what the legs have in
 * common. Leg order starts at 0 and also forms the leg ids, so the number passed to a helper must
 * match the leg's position in the list. Totals on the journey are typed in, not summed: 340 + 5120
 * + 200 gives 5660 metres. Its duration of 1200 spans 04:33 to 04:53, while the legs alone take
 * 1090 seconds.
 */
import { inr, metres } from './amounts';

const created = '2026-03-19T04:30:00.000Z';

/**
 * Uses street for the area too, so the two are equal in these places.
 */
const place = (id: string, lat: number, lon: number, street: string) => ({
  address: { area: street, city: 'Bangalore', country: 'India', state: 'Karnataka', street },
  createdAt: created,
  id,
  lat,
  lon,
  updatedAt: created,
});
const mgRoad = place('place-mg-road', 12.9716, 77.6197, 'MG Road');
/**
 * Has the same coordinates as originStop in the metro leg, so the first walk ends where the train
 * is boarded.
 */
const trinity = place('place-trinity', 12.973, 77.617, 'Trinity');
const majesticStation = place('place-majestic-station', 12.9757, 77.5728, 'Majestic');
const majestic = place('place-majestic', 12.9767, 77.5713, 'Kempegowda Road');

/**
 * Must be spread first: byMetro sets bookingAllowed to true after the spread, and with the order
 * reversed the false from here would win. An order of 0 yields the ids leg-0 and leg-search-0.
 */
const leg = (order: number, startTime: string) => ({
  bookingAllowed: false,
  journeyLegId: `leg-${order}`,
  merchantId: 'merchant',
  merchantOperatingCityId: 'bangalore',
  order,
  personId: 'rider',
  searchId: `leg-search-${order}`,
  startTime,
});

/**
 * Walks keep the bookingAllowed false that leg gives them. Starting at 04:33:00, the first walk of
 * 270 seconds ends at 04:37:30, which leaves 90 seconds before the metro departs at 04:39.
 */
const walk = (
  order: number,
  startTime: string,
  origin: object,
  destination: object,
  distance: number,
  estimatedDuration: number,
) => ({
  ...leg(order, startTime),
  bookingStatus: { tag: 'Initial', contents: 'BOOKING_PENDING' },
  estimatedDistance: metres(distance),
  estimatedDuration,
  legExtraInfo: {
    tag: 'Walk',
    contents: { destination, id: `walk-${order}`, origin, trackingStatus: 'InPlan' },
  },
  travelMode: 'Walk',
});

/**
 * The price of 30 less 5%, which is 1.5, gives the offered 28.5; the metro leg's fares and the
 * journey's offer repeat these figures.
 */
const adults = {
  categoryId: 'adult',
  categoryName: 'ADULT',
  categoryOfferedPrice: inr(28.5),
  categoryPrice: inr(30),
  categorySelectedQuantity: 1,
};

/**
 * Leaves at 04:39 and takes 660 seconds, so it arrives at 04:50, when the second walk begins. The
 * ticket number stands in ticketNo and again inside the JSON text in tickets, so both must change
 * together. Validity ends at 18:29:59 UTC, the last second of the day in India.
 */
const byMetro = {
  ...leg(1, '2026-03-19T04:39:00.000Z'),
  bookingAllowed: true,
  bookingStatus: { tag: 'FRFSTicket', contents: 'ACTIVE' },
  entrance: { exit: 'A', isEntrance: true, lat: 12.9729, lon: 77.6173, streetName: 'MG Road' },
  estimatedDistance: metres(5120),
  estimatedDuration: 660,
  estimatedMaxFare: inr(30),
  estimatedMinFare: inr(30),
  estimatedTotalFare: inr(28.5),
  exit: {
    absoluteDirection: 'AbsoluteDirectionWEST',
    exit: 'C',
    isEntrance: false,
    lat: 12.9759,
    lon: 77.5722,
  },
  isCancellable: true,
  legExtraInfo: {
    tag: 'Metro',
    contents: {
      bookingId: 'metro-booking',
      categories: [adults],
      providerName: 'Bangalore Metro',
      routeInfo: [
        {
          allAvailableRoutes: ['PURPLE-W'],
          destinationStop: {
            code: 'MJST',
            lat: 12.9757,
            lon: 77.5728,
            name: 'Majestic',
            regionalName: 'ಮೆಜೆಸ್ಟಿಕ್',
          },
          frequency: 300,
          lineColor: 'Purple',
          lineColorCode: '#8F3F97',
          originStop: { code: 'TRTY', lat: 12.973, lon: 77.617, name: 'Trinity', regionalName: 'ಟ್ರಿನಿಟಿ' },
          platformNumber: '2',
          routeCode: 'PURPLE-W',
          subOrder: 1,
          trackingStatus: 'InPlan',
        },
      ],
      ticketNo: ['MT260319001'],
      ticketValidity: ['2026-03-19T18:29:59.000Z'],
      tickets: ['{"ticket":"MT260319001"}'],
      ticketsCreatedAt: [created],
    },
  },
  pricingId: 'metro-quote',
  totalFare: inr(28.5),
  travelMode: 'Metro',
  validTill: '2026-03-19T18:29:59.000Z',
};

/** From MG Road to Majestic: a walk, the metro with a booked ticket, another walk. */
export const metroJourney = {
  createdAt: created,
  endTime: '2026-03-19T04:53:00.000Z',
  estimatedDistance: metres(5660),
  estimatedDuration: 1200,
  estimatedMaxFare: inr(30),
  estimatedMinFare: inr(30),
  isSingleMode: false,
  journeyId: 'journey-by-metro',
  journeyStatus: 'CONFIRMED',
  legs: [
    walk(0, '2026-03-19T04:33:00.000Z', mgRoad, trinity, 340, 270),
    byMetro,
    walk(2, '2026-03-19T04:50:00.000Z', majesticStation, majestic, 200, 160),
  ],
  merchantOperatingCityName: 'Bangalore',
  offer: {
    offerDescription: '5% off metro tickets',
    offerIds: ['metro-5'],
    offerListResp: [
      {
        amountSaved: 1.5,
        autoApply: true,
        estimatedAmountSaved: 1.5,
        estimatedPostOfferAmount: 28.5,
        isHidden: false,
        offerCode: 'METRO5',
        offerId: 'metro-5',
        offerTitle: '5% off',
        offerType: 'DISCOUNT',
        postOfferAmount: 28.5,
      },
    ],
    offerSponsoredBy: ['Bangalore Metro'],
    offerTitle: '5% off',
    promoCard: { header: 'Metro', subtitle: 'On every ticket', title: '5% off' },
  },
  startTime: '2026-03-19T04:33:00.000Z',
};
