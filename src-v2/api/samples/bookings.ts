/*
 * Builds one sample cab trip and the records around it as plain literals. The booked trip is the
 * base, the finished trip spreads it and replaces what payment and completion change, and the flow
 * statuses then embed both. Spreads are shallow, so nested values such as the pickup, the drop and
 * the estimated fare lines are the same objects in both trips, and editing one shows up in the
 * other. Sums and times agree across the records, so a change to a fare or a clock time has to be
 * carried through by hand.
 */
import { inr, metres } from './amounts';

/**
 * This shape also types the argument of journeyPlace, so dropping area, city, lat or lon here
 * would break the journey places as well.
 */
const pickup = {
  area: 'MG Road',
  areaCode: '560001',
  city: 'Bengaluru',
  country: 'India',
  id: 'mock-from-loc-001',
  lat: 12.9716,
  lon: 77.5946,
  placeId: 'mock-place-from',
  state: 'Karnataka',
  street: 'MG Road',
  title: 'MG Road Metro Station',
};
/**
 * Keeps the same fields as pickup, because journeyPlace accepts it as a typeof pickup and a
 * missing field would not compile.
 */
const drop = {
  area: 'Koramangala',
  areaCode: '560034',
  city: 'Bengaluru',
  country: 'India',
  id: 'mock-to-loc-001',
  lat: 12.9352,
  lon: 77.6245,
  placeId: 'mock-place-to',
  state: 'Karnataka',
  street: '80 Feet Road',
  title: 'Koramangala 4th Block',
};

/**
 * Writes the amount twice, bare and as a currency object, from one argument so the two cannot
 * drift apart: fareLine('BASE_FARE', 130) gives amount 130 beside { amount: 130, currency: 'INR'
 * }. finishedTrip uses it to append a tip of 20, so its lines sum to 170 while the computed price
 * stays 150.
 */
const fareLine = (description: string, amount: number) => ({
  amount,
  amountWithCurrency: inr(amount),
  description,
});

/**
 * The estimate adds up: 130 base fare plus 20 service charge is the 150 in the estimated totals.
 * fareBreakup stays empty and the ride is NEW, without start or end time, since finishedTrip
 * supplies those. That trip copies rideList[0], so this list must not become empty. The distance
 * is written as 5200 and as metres(5200), both here and in bookingDetails, and the four values
 * must change together.
 */
export const bookedTrip = {
  billingCategory: 'PERSONAL',
  bookingDetails: {
    fareProductType: 'ONE_WAY',
    contents: {
      estimatedDistance: 5200,
      estimatedDistanceWithUnit: metres(5200),
      isUpgradedToCab: false,
      stops: [],
      toLocation: drop,
    },
  },
  createdAt: '2026-03-19T10:00:00Z',
  estimatedDistance: 5200,
  estimatedDistanceWithUnit: metres(5200),
  estimatedDuration: 1200,
  estimatedEndTimeRange: { end: '2026-03-19T10:40:00Z', start: '2026-03-19T10:30:00Z' },
  estimatedFareBreakup: [fareLine('BASE_FARE', 130), fareLine('SERVICE_CHARGE', 20)],
  estimatedFareWithCurrency: inr(150),
  estimatedTotalFare: 150,
  estimatedTotalFareWithCurrency: inr(150),
  fareBreakup: [],
  fromLocation: pickup,
  id: 'mock-booking-001',
  insuredAmount: '500000',
  isAirConditioned: true,
  isPetRide: false,
  isScheduled: false,
  paymentInstrument: { instrumentType: 'Cash' },
  rideList: [
    {
      createdAt: '2026-03-19T10:05:00Z',
      driverArrivalStatus: 'DRIVER_ON_THE_WAY',
      driverName: 'Mock Driver',
      driverNumber: '9999900000',
      driverRatings: 4.8,
      id: 'mock-ride-001',
      rideOtp: '4821',
      shortRideId: 'MR001',
      status: 'NEW',
      vehicleColor: 'White',
      vehicleModel: 'Maruti Suzuki Swift',
      vehicleNumber: 'KA 01 AB 1234',
      vehicleVariant: 'SEDAN',
    },
  ],
  serviceTierName: 'Sedan',
  serviceTierShortDesc: 'Comfortable AC Ride',
  status: 'TRIP_ASSIGNED',
  tripCategory: { tag: 'OneWay', contents: 'OneWayOnDemandDynamicOffer' },
  vehicleServiceTierSeatingCapacity: 4,
  vehicleServiceTierType: 'SEDAN',
};

/**
 * The figures fit the 150 fare of bookedTrip: it clears the minimum of 100, and 150 less the 25
 * saved leaves the 125 in postOfferAmount. finishedTrip repeats 25 and 125 in its ride's
 * selectedOffers and puts this very array inside, so a new saving has to be changed in both
 * places.
 */
export const rideOffers = [
  {
    amountSaved: 25,
    appliedCount: 1,
    autoApply: true,
    estimatedAmountSaved: 25,
    estimatedPostOfferAmount: 125,
    frequencyType: 'WEEKLY',
    isHidden: false,
    maxApplyCount: 5,
    minimumAmount: 100,
    offerCode: 'FIVERIDES',
    offerDescription: '₹25 back on each of five rides',
    offerId: 'offer-five-rides',
    offerTitle: 'Five rides, five times cashback',
    offerTnc: 'Paid back within two days.',
    offerType: 'CASHBACK',
    postOfferAmount: 125,
    showMilestoneCard: true,
  },
];

/**
 * One refund object serves two places in finishedTrip, the deposit's refunds and the booking's
 * own. Its 40 equals the whole deposit, which fits the deposit status REFUNDED. The times run in
 * order: created at 11:00, after the ride ended at 10:35, then the ARN at 06:00 the next day and
 * completion half an hour later.
 */
const refund = {
  amount: 40,
  arnGeneratedAt: '2026-03-20T06:00:00Z',
  completedAt: '2026-03-20T06:30:00Z',
  createdAt: '2026-03-19T11:00:00Z',
  id: 'refund-001',
  reference: '74332160',
  referenceType: 'ARN',
  status: 'SUCCESS',
};

/** The same trip once it is over: paid, with an offer, a stop on the way and a part given back. */
export const finishedTrip = {
  ...bookedTrip,
  cardInfo: { cardBrand: 'VISA', cardLastFourDigits: '4242', cardType: 'CREDIT' },
  depositInfo: { amount: 40, refunds: [refund], status: 'REFUNDED' },
  fareBreakup: [...bookedTrip.estimatedFareBreakup, fareLine('RIDE_TIP', 20)],
  paymentInstrument: { instrumentType: 'Card', instrumentName: 'DefaultCardType' },
  refunds: [refund],
  rideEndTime: '2026-03-19T10:35:00Z',
  rideList: [
    {
      ...bookedTrip.rideList[0],
      chargeableRideDistance: 5350,
      chargeableRideDistanceWithUnit: metres(5350),
      computedPrice: 150,
      computedPriceWithCurrency: inr(150),
      driverArrivalStatus: 'DRIVER_REACHED',
      driverArrivalTime: '2026-03-19T10:10:00Z',
      rideEndTime: '2026-03-19T10:35:00Z',
      rideStartTime: '2026-03-19T10:15:00Z',
      selectedOffers: {
        estimatedPostOfferAmount: inr(125),
        estimatedTotalAmountSaved: inr(25),
        offers: rideOffers,
        totalAmountSaved: 25,
        totalAmountSavedV2: inr(25),
        totalPostOfferAmount: 125,
        totalPostOfferAmountV2: inr(125),
      },
      status: 'COMPLETED',
      stopsInfo: [
        {
          createdAt: '2026-03-19T10:20:00Z',
          id: 'stop-visit-001',
          rideId: 'mock-ride-001',
          stopId: 'stop-001',
          stopOrder: 1,
          updatedAt: '2026-03-19T10:23:00Z',
          waitingTimeEnd: '2026-03-19T10:23:00Z',
          waitingTimeStart: '2026-03-19T10:20:00Z',
        },
      ],
    },
  ],
  rideStartTime: '2026-03-19T10:15:00Z',
  status: 'COMPLETED',
};

/**
 * Reshapes a location for the travelling case of flowStatuses: area and city move under address
 * while lat and lon stay at the top. The id comes from the caller, because pickup and drop carry
 * ids of their own that are not copied. For journeyPlace('journey-from', pickup) the address is {
 * area: 'MG Road', city: 'Bengaluru' }.
 */
const journeyPlace = (id: string, { area, city, lat, lon }: typeof pickup) => ({
  address: { area, city },
  createdAt: '2026-03-19T10:00:00Z',
  id,
  lat,
  lon,
  updatedAt: '2026-03-19T10:00:00Z',
});

/** What the backend says the rider is in the middle of, by case. */
export const flowStatuses = {
  idle: { currentStatus: { status: 'IDLE' }, isValueAddNP: false },
  riding: { currentStatus: { status: 'ACTIVE_BOOKINGS', list: [bookedTrip] }, oldStatus: { status: 'IDLE' } },
  travelling: {
    currentStatus: {
      status: 'ACTIVE_JOURNEYS',
      journeys: [
        {
          convenienceCost: 0,
          createdAt: '2026-03-19T10:00:00Z',
          estimatedDistance: metres(6180),
          estimatedDuration: 1980,
          fromLocation: journeyPlace('journey-from', pickup),
          id: 'journey-001',
          isPublicTransportIncluded: true,
          merchantId: 'merchant',
          merchantOperatingCityId: 'bangalore',
          modes: ['Walk', 'Metro'],
          riderId: 'mock-profile-001',
          searchRequestId: 'search-001',
          status: 'INPROGRESS',
          toLocation: journeyPlace('journey-to', drop),
          totalLegs: 2,
          updatedAt: '2026-03-19T10:10:00Z',
        },
      ],
    },
  },
  rating: { currentStatus: { status: 'FEEDBACK_PENDING', info: finishedTrip } },
  awaitingOffers: {
    currentStatus: {
      status: 'WAITING_FOR_DRIVER_OFFERS',
      estimateId: 'estimate-sedan',
      otherSelectedEstimates: ['estimate-suv'],
      searchRequestId: 'search-001',
      tripCategory: { tag: 'InterCity', contents: 'OneWayOnDemandStaticOffer', city: 'Mysore' },
      validTill: '2026-03-19T10:10:00Z',
    },
  },
  awaitingDriver: {
    currentStatus: {
      status: 'WAITING_FOR_DRIVER_ASSIGNMENT',
      bookingId: 'mock-booking-001',
      fareProductType: 'DRIVER_OFFER',
      validTill: '2026-03-19T10:10:00Z',
    },
  },
};
