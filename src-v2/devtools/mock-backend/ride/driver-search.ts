import { fareChangeOf } from '../choose-ride/fare-extras';
import { mockClock } from '../mock-clock';
import type { ScenarioState } from '../scenario-engine';
import { scenarios } from '../scenarios';
import { storedRecord } from '../stored-record';
import { timeText } from './booking-record';
import { fareOf, moneyOf } from './estimates';
import { driverOf } from './mock-drivers';
import { mockTrip } from './mock-trip';
import { nobodyAnswers, slowness } from './ride-switches';
import { tierOfType } from './vehicle-tiers';

/** Drivers take a moment to answer. */
const ANSWER_MS = 10_000;
const BATCH_SECONDS = 10;
const BATCHES = 3;
const OFFER_MS = 60_000;
/** What each driver asks beyond the lowest fare, in rupees, and how many minutes away they are. */
const offers = [
  { extra: 0, minutes: 4 },
  { extra: 10, minutes: 2 },
  { extra: 20, minutes: 3 },
];

/** How often drivers were asked anew, and how often while those asked before hadn't been called off. */
export const selections = storedRecord('selections', { made: 0, overlapping: 0 });

export function batchConfigOf({ phaseTimes }: ScenarioState) {
  const start = phaseTimes.BOOKING_REQUESTED;
  const batchTime = BATCH_SECONDS * slowness();
  return (
    start && {
      batchTime,
      totalBatches: BATCHES,
      batchingStartedAt: timeText(start),
      batchingExpireAt: timeText(start + batchTime * BATCHES * 1000),
    }
  );
}

const haveDriversAnswered = ({ phaseTimes }: ScenarioState) =>
  !nobodyAnswers.get() && mockClock.now() - (phaseTimes.BOOKING_REQUESTED ?? 0) >= ANSWER_MS;

/** Whether the rider may know of the booking: not while drivers are still being asked. */
export function isBookingKnown(state: ScenarioState): boolean {
  const { isConfirmed, isChoosing, hasHadDriver } = mockTrip.get();
  if (!state.bookingId || isConfirmed) return !!state.bookingId;
  // A search that was called off before a driver took it has no booking.
  if (state.currentPhase === 'RIDER_CANCELLED') return !!(state.rideId || hasHadDriver);
  if (state.currentPhase !== 'BOOKING_REQUESTED') return true;
  return !isChoosing && haveDriversAnswered(state);
}

const offerIds = ({ bookingId }: ScenarioState) => offers.map((_, i) => `${bookingId}-offer-${i + 1}`);

/** Gives the ride to the driver of an offer; any other quote is no offer. */
export function acceptOffer(quoteId: string | undefined, state: ScenarioState): boolean {
  const offer = offers[offerIds(state).indexOf(quoteId ?? '')];
  if (quoteId && offer) mockTrip.update({ offer: { id: quoteId, extra: offer.extra } });
  return offer !== undefined;
}

/** The drivers' offers, for riders who want to choose. */
export async function offersOf(state: ScenarioState) {
  const trip = mockTrip.get();
  const tier = tierOfType(trip.tierTypes[0]);
  const isAwaited = trip.isChoosing && !trip.isConfirmed && state.currentPhase === 'BOOKING_REQUESTED';
  if (!isAwaited || !tier || !haveDriversAnswered(state)) return undefined;
  const { price, inRupees } = moneyOf(trip);
  const usualFare = await fareOf(tier, trip, scenarios[state.name].hasSurge);
  const fare = usualFare + inRupees(trip.tip + fareChangeOf(tier, trip, price(usualFare)));
  const validTill = timeText((state.phaseTimes.BOOKING_REQUESTED ?? 0) + ANSWER_MS + OFFER_MS);
  const ids = offerIds(state);
  return offers.map(({ extra, minutes }, i) => {
    const id = ids[i] ?? '';
    const { name, rating } = driverOf(id, tier.type);
    return {
      id,
      estimatedFareWithCurrency: price(fare + extra),
      isAirConditioned: tier.isAC,
      isValueAddNP: true,
      quoteDetails: {
        fareProductType: 'DRIVER_OFFER',
        contents: {
          driverName: name,
          rating,
          isUpgradedToCab: false,
          durationToPickup: minutes * 60,
          distanceToPickup: minutes * 300,
          validTill,
        },
      },
      serviceTierName: tier.name,
      validTill,
      vehicleVariant: tier.type,
    };
  });
}
