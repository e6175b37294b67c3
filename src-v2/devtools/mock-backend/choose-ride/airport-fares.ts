/*
 * Turns the ordinary estimates of a trip into what an airport pickup offers. Every gate gets its
 * own copy of the estimates, told apart by id and area, and the sedan and SUV tiers also become
 * fixed quotes for the queue at the nearest gate. Trips that start elsewhere keep their estimates
 * and get no quotes.
 */
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { airportZone, isAtAirport } from '../city/airport-zone';
import type { estimatesOf } from '../ride/estimates';
import { type MockTrip, QUEUE_CATEGORY } from '../ride/mock-trip';
import { tierOfType } from '../ride/vehicle-tiers';
import { offersOf, queueFareOf } from './fare-extras';

type Estimate = Awaited<ReturnType<typeof estimatesOf>>[number];

const QUEUE_TIERS = ['SEDAN', 'SUV'];
/**
 * Takes the place of the last hyphen in an estimate's id: `s1-SEDAN` becomes `s1-queue-SEDAN`.
 * `isQueueQuote` knows a queue quote by this alone.
 */
const QUEUE_MARK = '-queue-';

export const isQueueQuote = (id = '') => id.includes(QUEUE_MARK);

/** Ids begin with their search and end with their tier, so a mark goes in between. */
const marked = (id: string, mark: string) => id.replace(/-(?=[^-]*$)/, mark);

const areaOf = (gateId?: string) => `Pickup_${airportZone.id}_Gate_${gateId}`;

function queueQuote(estimate: Estimate, gateId?: string) {
  const id = marked(estimate.id, QUEUE_MARK);
  const fare = queueFareOf(estimate.estimatedFareWithCurrency);
  const tier = tierOfType(estimate.serviceTierType);
  const tolls = estimate.estimateFareBreakup.filter(({ title }) => title === 'TOLL_CHARGES');
  // The tolls come out of the queue fare, so that the lines of the breakup add up to it. An
  // estimate of 500 with a toll of 100 has a queue fare of 460, of which 360 is the base fare.
  const amount = tolls.reduce((rest, toll) => rest - toll.price, fare.amount);
  const onDemandCab = {
    ...estimate,
    id,
    area: areaOf(gateId),
    estimatedFareWithCurrency: fare,
    customerOffers: tier && offersOf(tier, fare),
    quoteDetails: { fareProductType: 'OneWaySpecialZoneAPIDetails', contents: { quoteId: id } },
    quoteFareBreakup: [{ title: 'BASE_FARE', priceWithCurrency: { ...fare, amount } }, ...tolls],
    tripCategory: QUEUE_CATEGORY,
  };
  return { onDemandCab };
}

/** From the airport each gate has estimates of its own, and cabs also wait in a queue at a fixed fare. */
export function withAirportFares({ pickup }: MockTrip, estimates: Estimate[]) {
  if (!isAtAirport(pickup)) return { estimates, quotes: [] };
  // The nearest gate keeps the estimates' own ids. The others need ids of their own, such as
  // `s1-airport_t2-SEDAN`, or the copies would clash.
  const [nearest, ...others] = [...airportZone.gatesInfo].sort(
    (a, b) => distanceMetres(a.point, pickup) - distanceMetres(b.point, pickup),
  );
  return {
    estimates: [
      ...estimates.map(estimate => ({ ...estimate, area: areaOf(nearest?.id) })),
      ...others.flatMap(gate =>
        estimates.map(estimate => ({
          ...estimate,
          id: marked(estimate.id, `-${gate.id}-`),
          area: areaOf(gate.id),
        })),
      ),
    ],
    quotes: estimates
      .filter(({ serviceTierType }) => QUEUE_TIERS.includes(serviceTierType))
      .map(estimate => queueQuote(estimate, nearest?.id)),
  };
}
