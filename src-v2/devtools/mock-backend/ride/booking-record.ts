/*
 * Builds the full record of a booking, as the app receives it, from the mock trip and the
 * scenario's state. The road's length gives distance and duration, the tier gives the usual fare,
 * and extras, tip and offer are added to that. The total is then split into lines, and the phase
 * times decide which parts exist yet: a ride appears once there is one, and final prices once it
 * is completed. Estimate and final bill share the same base, so they differ by extra time alone.
 * Settlement details are added last, around the finished record.
 */
import { pathLengthMetres } from '@/maps/geometry/route-position';
import { fareChangeOf } from '../choose-ride/fare-extras';
import { mockClock } from '../mock-clock';
import { selectedOffersOf } from '../offers/ride-offers';
import { mockAlarms } from '../safety/mock-alarms';
import type { ScenarioState } from '../scenario-engine';
import { scenarios } from '../scenarios';
import { fareOf, moneyOf, roadChargesOf } from './estimates';
import { EXTRA_MINUTE } from './fixed-quotes';
import { LATER_MS, statusesOf } from './mock-bookings';
import { driverOf } from './mock-drivers';
import { type MockBooking, type MockTrip, QUEUE_CATEGORY, tripCategories, tripRoad } from './mock-trip';
import { paysByCard } from './ride-switches';
import { drivingSeconds, metres } from './route-info';
import { CARD, withSettlement } from './settlement';
import { specialBookingFields, specialRideFields } from './special-forms';
import { tierOfType, vehicleTiers } from './vehicle-tiers';

const SERVICE_CHARGE = 10;
const QUEUE_CODE = '4817';

/**
 * Passes undefined through, since a phase that was not reached has no time and new
 * Date(undefined).toISOString() would throw.
 */
export const timeText = (ms: number | undefined) =>
  ms === undefined ? undefined : new Date(ms).toISOString();

function bookingDetails({ kind, stops, drop, pickup, isQueued }: MockTrip, distance: number) {
  // A trip without a drop ends where it began, so the app still gets a destination. A rental
  // instead reports its drop as a stop, which may be missing.
  const toLocation = drop ?? pickup;
  const way = { estimatedDistance: distance, estimatedDistanceWithUnit: metres(distance), stops, toLocation };
  if (isQueued)
    return { fareProductType: 'OneWaySpecialZoneAPIDetails', contents: { ...way, otpCode: QUEUE_CODE } };
  return { fareProductType: kind, contents: kind === 'RENTAL' ? { stopLocation: drop } : way };
}

export function cancellationReasonOf(trip: MockTrip, { currentPhase }: ScenarioState): unknown {
  if (currentPhase === 'RIDER_CANCELLED') return trip.cancellationReason ?? { source: 'ByUser' };
  if (currentPhase !== 'DRIVER_CANCELLED') return undefined;
  return { source: 'ByDriver', reasonCode: 'VEHICLE_ISSUE', reasonStage: 'OnAssign' };
}

/**
 * Rupees for the minutes beyond those that a rental or a round trip includes. One that
 * was set to its end has no start.
 */
function extraTimeFare({ rental, startTime, returnTime }: MockTrip, start?: number, end?: number) {
  // Covers a ride still under way, which has no end, and one set straight to its end, which has no
  // start.
  if (!start || !end) return 0;
  // A driver who comes late has to be back as much later.
  const lateMs = startTime ? Math.max(0, start - Date.parse(startTime)) : 0;
  // A rental's duration is in seconds: with 3600 and a ride of 65.5 minutes, 5 full minutes are
  // charged. For a round trip from 10:00 to 12:00 that starts at 10:15, the included time lasts
  // until 12:15, so an end at 12:20 also gives 5. Without a return time the sum is NaN, which
  // falls back to the end and costs nothing.
  const includedUntil = rental
    ? start + rental.duration * 1000
    : Date.parse(returnTime ?? '') + lateMs || end;
  return Math.max(0, Math.floor((end - includedUntil) / 60_000)) * EXTRA_MINUTE;
}

/** The panel can lead past the phase in which a ride ends. */
const endOf = ({ phaseTimes }: ScenarioState) =>
  phaseTimes.RIDE_COMPLETED ?? phaseTimes.RATING_PENDING ?? phaseTimes.PAYMENT_FAILED ?? phaseTimes.DONE;

/** Whether the ride is booked for later. The start time alone doesn't tell: a rental for now has one too. */
const isBookedAhead = ({ trip: { startTime }, state: { phaseTimes } }: MockBooking) =>
  Date.parse(startTime ?? '') - (phaseTimes.BOOKING_REQUESTED ?? mockClock.now()) > LATER_MS;

/** A booking the way the backend tells it. */
export async function bookingRecord(booking: MockBooking) {
  const { trip, state } = booking;
  const statuses = statusesOf(booking);
  const { phaseTimes, bookingId, rideId } = state;
  // An unknown or missing tier type falls back to the first tier, so the throw below is reached
  // just when there are no tiers at all.
  const tier = tierOfType(trip.tierTypes[0]) ?? vehicleTiers[0];
  if (!tier) throw new Error('No vehicle tier');
  const { price, rate, inRupees } = moneyOf(trip);
  const tip = inRupees(trip.tip);
  const lineOf = (description: string, price: { amount: number; currency: string }) => ({
    description,
    amount: price.amount,
    amountWithCurrency: price,
  });
  const line = (description: string, rupees: number) => lineOf(description, price(rupees));

  const distance = Math.round(pathLengthMetres(await tripRoad(trip)));
  const duration = drivingSeconds(distance);
  const usualFare = await fareOf(tier, trip, scenarios[state.name].hasSurge);
  const fare =
    usualFare + inRupees(fareChangeOf(tier, trip, price(usualFare))) + tip + (trip.offer?.extra ?? 0);
  // Autos pay no road charges. The result is copied into a new array because the cancellation
  // charge is pushed onto it next.
  const charges = tier.type.includes('AUTO') ? [] : [...(await roadChargesOf(trip))];
  if (trip.cancellationCharges) charges.push(['CANCELLATION_CHARGES', trip.cancellationCharges]);
  // The base fare is what remains, so that the lines add up to the fare. With a fare of 220, a tip
  // of 20 and 30 in charges, it is 220 - 10 - 20 - 30 = 160, and 160 + 10 + 30 + 20 is 220 again.
  const baseFare = charges.reduce((rest, [, rupees]) => rest - rupees, fare - SERVICE_CHARGE - tip);
  const added = charges.map(([description, rupees]) => line(description, rupees));
  if (tip) added.push(line('CUSTOMER_SELECTED_FARE', tip));
  const fareLines = [line('BASE_FARE', baseFare), line('SERVICE_CHARGE', SERVICE_CHARGE), ...added];

  const isOver = statuses.ride === 'COMPLETED';
  const createdAt = timeText(phaseTimes.BOOKING_REQUESTED ?? mockClock.now());
  const start = phaseTimes.RIDE_IN_PROGRESS;
  // A completed ride needs an end even if no closing phase has a time, so the mock clock's present
  // serves as the last resort.
  const end = isOver ? (endOf(state) ?? mockClock.now()) : undefined;
  const extraTime = extraTimeFare(trip, start, end);
  // Once the way back has begun, the distance counts double: 12,000 metres become 24,000.
  const driven = trip.returnStartedAt ? 2 * distance : distance;
  const driver = driverOf(
    trip.offer?.id ?? rideId ?? '',
    trip.form === 'upgraded' ? 'SUV' : tier.type,
    trip.pickup,
  );
  // A ride without a recorded start gets one worked back from its end: 900 seconds of driving and
  // an end at 10:30 give 10:15. The special fields are spread after the ordinary ones and so
  // override them, while the computed price, with extra time included, comes last and is present
  // only after completion.
  const ride = {
    id: rideId,
    shortRideId: rideId?.slice(-6),
    createdAt: timeText(phaseTimes.DRIVER_ASSIGNED) ?? createdAt,
    status: statuses.ride,
    driverArrivalStatus: statuses.driverArrival,
    driverArrivalTime: timeText(phaseTimes.DRIVER_ARRIVED),
    driverName: driver.name,
    driverNumber: driver.phone,
    driverRatings: driver.rating,
    driverImage: driver.photoPath,
    rideOtp: driver.startCode,
    rideStartTime: timeText(start ?? (end && end - duration * 1000)),
    rideEndTime: timeText(end),
    rideRating: trip.rating,
    vehicleColor: driver.vehicleColor,
    vehicleModel: driver.vehicleModel,
    vehicleNumber: driver.vehicleNumber,
    vehicleVariant: driver.vehicleVariant,
    selectedOffers: selectedOffersOf(trip, price(usualFare), price(fare)),
    ...specialRideFields(booking),
    ...(isOver && {
      chargeableRideDistance: driven,
      chargeableRideDistanceWithUnit: metres(driven),
      computedPrice: price(fare + extraTime).amount,
      computedPriceWithCurrency: price(fare + extraTime),
    }),
  };

  // The estimate folds the service charge into the base fare, so in the example above its first
  // line is 170 instead of 160 and 10. The final breakdown stays empty until the ride is over. The
  // special fields close the object and therefore win over any field of the same name.
  const record = {
    billingCategory: trip.isBusiness ? 'BUSINESS' : 'PERSONAL',
    isPetRide: trip.isPetRide,
    bookingDetails: bookingDetails(trip, distance),
    cancellationReason: cancellationReasonOf(trip, state),
    createdAt,
    estimatedDistance: distance,
    estimatedDistanceWithUnit: metres(distance),
    estimatedDuration: duration,
    // The lines of the estimate, which doesn't name the service charge.
    estimatedFareBreakup: [
      line('BASE_FARE', baseFare + SERVICE_CHARGE),
      ...added,
      ...(trip.form === 'chargesWaiting'
        ? [line('WAITING_CHARGE_RATE_PER_MIN', 2), line('FREE_WAITING_TIME_IN_MINUTES', 3)]
        : []),
      ...(['RENTAL', 'INTER_CITY'].includes(trip.kind)
        ? [
            lineOf('UNPLANNED_PER_KM_CHARGE', rate(tier.perKm)),
            lineOf('PER_MINUTE_CHARGE', rate(EXTRA_MINUTE)),
          ]
        : []),
    ],
    estimatedFareWithCurrency: price(fare),
    estimatedTotalFare: price(fare).amount,
    estimatedTotalFareWithCurrency: price(fare),
    fareBreakup: isOver ? [...fareLines, ...(extraTime ? [line('TIME_BASED_FARE', extraTime)] : [])] : [],
    fromLocation: trip.pickup,
    id: bookingId ?? 'mock-booking-001',
    isAirConditioned: tier.isAC,
    isScheduled: isBookedAhead(booking),
    merchantExoPhone: '08068724000',
    paymentInstrument: trip.paymentInstrument ?? (paysByCard.get() ? CARD : { instrumentType: 'Cash' }),
    rideList: rideId && statuses.ride ? [ride] : [],
    rideScheduledTime: trip.startTime,
    rideStartTime: ride.rideStartTime,
    rideEndTime: ride.rideEndTime,
    serviceTierName: tier.name,
    serviceTierShortDesc: tier.shortDesc,
    sosStatus: mockAlarms.ofRide(rideId)?.status,
    status: statuses.booking,
    tripCategory: trip.isQueued ? QUEUE_CATEGORY : tripCategories[trip.kind],
    vehicleServiceTierSeatingCapacity: tier.seating,
    vehicleServiceTierType: tier.type,
    ...specialBookingFields(booking, bookingDetails(trip, distance).contents, isOver),
  };
  return withSettlement(record, booking);
}
