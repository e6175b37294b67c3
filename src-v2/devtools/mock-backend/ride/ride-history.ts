/*
 * Builds the long list of finished and cancelled bookings behind the rider's history. Each booking
 * is computed from its index: time, places, tier, rating and payment follow simple cycles, and the
 * seeds in `special` override them for the first few. The switches decide whether there is a
 * history and which kind. Nothing is stored here except, through `dayOfDemo`, the day that all
 * times count back from, so repeated calls give the same rides at the same times.
 */
import { AIRPORT, CUBBON_PARK, KORAMANGALA, MAJESTIC, MG_ROAD, WHITEFIELD } from '../city/mock-places';
import { drawnCity, inCurrency, tierIn } from '../city/served-cities';
import { scenarioEngine } from '../scenario-engine';
import type { MockPhase } from '../scenarios';
import { type MockBooking, type MockTrip, type Settlement, tripPlace } from './mock-trip';
import { dayOfDemo } from './past-rides';
import { hasPastRides, pastRidesKind } from './ride-switches';
import { CARD } from './settlement';

const HOUR_MS = 3_600_000;
const DAY_MS = 24 * HOUR_MS;
/** Longer than the longest of these rides takes. */
const BOOKED_AHEAD_MS = 75 * 60_000;
/**
 * Taken in turn by index, then passed through `tierIn` for the city of the pickup.
 */
const TIERS = ['SEDAN', 'AUTO_RICKSHAW', 'HATCHBACK', 'SUV'];

const drawnPlaces = () =>
  [KORAMANGALA, MG_ROAD, WHITEFIELD, MAJESTIC, CUBBON_PARK].map(place => tripPlace(place.placeId, place));
const airport = () => tripPlace('airport', AIRPORT);
/**
 * Written out by hand instead of through `tripPlace`, so the title doubles as the id.
 */
const inAmsterdam = (title: string, lat: number, lon: number) => ({
  id: title,
  title,
  city: 'Amsterdam',
  country: 'Netherlands',
  lat,
  lon,
});
/**
 * At least three places are needed: the drop lies two entries after the pickup, and with two
 * entries both would be the same place.
 */
const amsterdam = [
  inAmsterdam('De Pijp', 52.3537, 4.8938),
  inAmsterdam('Zuidas', 52.3386, 4.8733),
  inAmsterdam('Centraal Station', 52.3791, 4.9003),
];

/**
 * What a special ride changes. `phase` and `isSwapped` are taken out first; all other fields are
 * spread over the default trip, so even an explicit undefined replaces a default, as for a missing
 * rating or a rental's drop.
 */
interface Seed extends Partial<MockTrip> {
  phase?: MockPhase;
  /** Its driver was replaced by that of the ride listed before it. */
  isSwapped?: boolean;
}

const byCard = (settlement?: Settlement): Seed => ({ paymentInstrument: CARD, settlement });
/**
 * Since the phase isn't DONE, such a ride gets no rating and no completion time.
 */
const cancelled = (settlement?: Settlement): Seed => ({ ...byCard(settlement), phase: 'RIDER_CANCELLED' });
/**
 * Returns an object with a `refunds` key, so that it can be spread into a settlement as well as
 * into a deposit.
 */
const refunded = (status: string, amount = 40) => ({ refunds: [{ status, amount }] });
const deposit = (status: string, refunds?: Settlement) =>
  cancelled({ deposit: { amount: 100, status, ...refunds } });

/** The newest rides, each with something to see. The older ones are plain. */
const special: Record<'bangalore' | 'amsterdam', () => Seed[]> = {
  // The position in this list is the index of the ride, so the order matters: a swapped ride has
  // to come right after the ride of the driver who took over, and can't be first.
  bangalore: () => [
    { ...byCard(), rating: undefined },
    cancelled({ cancellationFee: 30 }),
    byCard({
      refunds: [
        { status: 'SUCCESS', amount: 50 },
        { status: 'PENDING', amount: 20 },
      ],
    }),
    { ...byCard({ toll: 115, tips: [30] }), drop: airport(), isBusiness: true, form: 'insured' },
    {},
    { isSwapped: true, phase: 'DRIVER_CANCELLED' },
    { kind: 'RENTAL', drop: undefined, rental: { duration: 2 * 3600, distance: 20_000 } },
    { stops: drawnPlaces().slice(0, 2), settlement: { offer: 40 }, isPetRide: true },
    { phase: 'DRIVER_CANCELLED' },
    cancelled({ cancellationFee: 25, ...refunded('SUCCESS', 175) }),
    byCard(refunded('PENDING')),
    byCard(refunded('MANUAL_REVIEW')),
    byCard(refunded('FAILURE')),
    deposit('REFUND_IN_PROGRESS'),
    deposit('REFUNDED', refunded('SUCCESS', 100)),
    deposit('REFUND_FAILED', refunded('FAILURE', 100)),
    deposit('FORFEITED'),
  ],
  amsterdam: () => [
    byCard({ toll: 2.5, ...refunded('SUCCESS', 3) }),
    { ...byCard(), rating: undefined },
    cancelled({ cancellationFee: 5 }),
  ],
};

/** These amounts are given in rupees. */
const inCityMoney = (settlement: Settlement = {}): Settlement =>
  JSON.parse(JSON.stringify(settlement), (_, value) =>
    typeof value === 'number' ? inCurrency(value, drawnCity()?.currency) : value,
  );

/**
 * Rides lie 2.4 days apart on average, so the last of 37 ended 87 days before the demo began. A
 * count below the number of special rides would cut some of them off.
 */
const COUNTS = { bangalore: 37, amsterdam: 12, thousand: 1000 };
/**
 * Counts from 1, so index 4 is mock-booking-old-5. Swapped rides use it to point at the booking
 * before them.
 */
const bookingIdOf = (i: number) => `mock-booking-old-${i + 1}`;

/** The rest of the rider's history: what the rides list shows beyond the habits of `pastRides`. */
export function rideHistory(): MockBooking[] {
  if (!hasPastRides.get()) return [];
  const kind = pastRidesKind.get();
  const places = kind === 'amsterdam' ? amsterdam : drawnPlaces();
  // The thousand rides are all plain; they use the same places as the Bangalore ones.
  const specialRides = kind === 'thousand' ? [] : special[kind]();
  const today = dayOfDemo();
  const blank = scenarioEngine.getState();
  // Index 0 ended one day before the demo's day at 15:36 UTC, index 1 three days before at 11:42.
  // The days grow by at least two per step, which keeps the list newest first.
  const endOf = (i: number) => today - Math.floor(1 + i * 2.4) * DAY_MS + (15.6 - (i % 4) * 3.9) * HOUR_MS;

  return Array.from({ length: COUNTS[kind] }, (_, i) => {
    const { phase = 'DONE', isSwapped, ...own } = specialRides[i] ?? {};
    // A swapped ride ends a minute before the one that replaced it, so it stays next to it in
    // time. Rounding removes the fractions that the decimal hours can leave.
    const end = Math.round(isSwapped ? endOf(i - 1) - 60_000 : endOf(i));
    // The airport only satisfies the type here, as the lists are never empty. With five places,
    // index 4 goes from the fifth to the second.
    const [pickup = airport(), drop] = [places[i % places.length], places[(i + 2) % places.length]];
    const tierTypes = [kind === 'amsterdam' ? 'SEDAN' : tierIn(pickup, TIERS[i % TIERS.length] ?? 'SEDAN')];
    // Stars run 5, 4, 3 and start again.
    const rating = phase === 'DONE' ? 5 - (i % 3) : undefined;
    return {
      trip: {
        kind: 'ONE_WAY',
        pickup,
        drop,
        stops: [],
        tierTypes,
        tip: 0,
        rating,
        paymentInstrument: i % 3 ? { instrumentType: 'Cash' } : CARD,
        ...own,
        settlement: kind === 'amsterdam' ? own.settlement : inCityMoney(own.settlement),
      },
      state: {
        ...blank,
        name: 'happyPath',
        currentPhase: phase,
        bookingId: bookingIdOf(i),
        rideId: `mock-ride-${472100 + i}`,
        phaseTimes: {
          BOOKING_REQUESTED: end - BOOKED_AHEAD_MS,
          ...(phase === 'DONE' && { RIDE_COMPLETED: end }),
        },
      },
      supersededBy: isSwapped ? bookingIdOf(i - 1) : undefined,
    };
  });
}
