import { pathLengthMetres } from '@/maps/geometry/route-position';
import { extraLinesOf, reductionsOf } from '../choose-ride/fare-extras';
import { cityAt, hasAutos, inCurrency, toRupees } from '../city/served-cities';
import { mockClock } from '../mock-clock';
import { roadCharges } from '../safety/road-charges';
import type { ScenarioState } from '../scenario-engine';
import { scenarios } from '../scenarios';
import { type MockTrip, tripCategories, tripRoad } from './mock-trip';
import { hasOneTier } from './ride-switches';
import { ambulanceTiers, type VehicleTier, vehicleTiers } from './vehicle-tiers';

const SURGE_FACTOR = 1.5;
/** The fare is multiplied by this for each end at which the rider walks. */
const WALK_FACTOR = 0.92;
/** Drivers may ask for a little more than the lowest fare. */
export const HIGHEST_FARE = 1.12;
const VALID_MS = 15 * 60_000;
const CAR_SEATS = 4;
/** Rupees for each minute that the driver waits. */
const WAITING_MINUTE = 2;

/** For each tier, the tiers that a wider search adds to it. */
const boostedWith: Partial<Record<string, string[]>> = {
  AUTO_RICKSHAW: ['HATCHBACK'],
  HATCHBACK: ['SEDAN'],
  BIKE: ['AUTO_RICKSHAW'],
};

export const later = (ms: number) => mockClock.iso(ms);

/** Turns rupees into the money of the trip's city. */
export function moneyOf({ pickup }: MockTrip) {
  const currency = cityAt(pickup)?.currency ?? 'INR';
  // Whole amounts, but for what would then be free, such as a minute.
  const inCity = (rupees: number) =>
    Math.round(inCurrency(rupees, currency, 1)) || inCurrency(rupees, currency, 0.1);
  return {
    currency,
    price: (rupees: number) => ({ amount: inCity(rupees), currency }),
    /** For a minute or a kilometre, which costs less than a whole euro. */
    rate: (rupees: number) => ({ amount: inCurrency(rupees, currency), currency }),
    inRupees: (amount: number) => toRupees(amount, currency),
  };
}

const AIRPORT_TOLL = 115;
const TOLL_ROAD_KM = 20;

/** Rupees for the toll road, for a long one-way trip with a start time. `fareOf` includes them. */
async function tollOf({ kind, startTime, ...trip }: MockTrip): Promise<number> {
  if (kind !== 'ONE_WAY' || !startTime) return 0;
  const kilometres = pathLengthMetres(await tripRoad({ kind, startTime, ...trip })) / 1000;
  return kilometres > TOLL_ROAD_KM ? AIRPORT_TOLL : 0;
}

/** The lines that a cab's fare has for the road, with their rupees. */
export async function roadChargesOf(trip: MockTrip): Promise<(readonly [string, number])[]> {
  const toll = await tollOf(trip);
  return toll
    ? [...roadCharges().filter(([line]) => line !== 'TOLL_CHARGES'), ['TOLL_CHARGES', toll]]
    : roadCharges();
}

/** A day out of town pays part of the driver's way back. */
const ROUND_TRIP_FACTOR = 1.6;

/** The lowest fare in rupees. */
export async function fareOf(tier: VehicleTier, trip: MockTrip, hasSurge: boolean): Promise<number> {
  const owed = trip.cancellationCharges ?? 0;
  if (trip.rental) return tier.baseFare + (trip.rental.distance / 1000) * tier.perKm + owed;
  const kilometres = pathLengthMetres(await tripRoad(trip)) / 1000;
  if (trip.returnTime) return Math.round(tier.baseFare + tier.perKm * kilometres * ROUND_TRIP_FACTOR + owed);
  return Math.round(
    (await tollOf(trip)) +
      (tier.baseFare + tier.perKm * kilometres) *
        (hasSurge ? SURGE_FACTOR : 1) *
        WALK_FACTOR ** (trip.walkedEnds ?? 0) +
      owed,
  );
}

async function estimate(tier: VehicleTier, trip: MockTrip, estimateId: string, hasSurge: boolean) {
  const { price, rate, currency } = moneyOf(trip);
  const lowest = await fareOf(tier, trip, hasSurge);
  const highest = Math.round(lowest * HIGHEST_FARE);
  const road = tier.type.includes('AUTO') ? [] : await roadChargesOf(trip);
  const toll = road.find(([title]) => title === 'TOLL_CHARGES')?.[1];
  const line = (title: string, amount: number) => ({
    title,
    price: amount,
    priceWithCurrency: { ...price(0), amount },
  });
  return {
    id: estimateId,
    serviceTierType: tier.type,
    serviceTierName: tier.name,
    serviceTierShortDesc: tier.shortDesc,
    vehicleVariant: tier.type,
    estimatedFareWithCurrency: price(lowest),
    totalFareRange: {
      minFare: price(lowest).amount,
      minFareWithCurrency: price(lowest),
      maxFare: price(highest).amount,
      maxFareWithCurrency: price(highest),
    },
    estimateFareBreakup: [
      line('MIN_FARE', price(tier.baseFare).amount),
      line('PLANNED_PER_KM_CHARGE', price(tier.perKm).amount),
      line('DEAD_KILOMETER_FARE', price(10).amount),
      line('WAITING_CHARGE_RATE_PER_MIN', rate(WAITING_MINUTE).amount),
      line('FREE_WAITING_TIME_IN_MINUTES', 3),
      ...(trip.cancellationCharges
        ? [line('CANCELLATION_CHARGES', price(trip.cancellationCharges).amount)]
        : []),
      ...road.map(([title, amount]) => line(title, price(amount).amount)),
      ...extraLinesOf(tier, price(lowest)).map(([title, amount]) => line(title, amount)),
    ],
    tollChargesInfo: toll && { tollNames: ['Elevated Expressway'], tollChargesWithCurrency: price(toll) },
    ...reductionsOf(tier, price(lowest)),
    waitingCharges: {
      waitingChargePerMin: rate(WAITING_MINUTE).amount,
      waitingChargePerMinWithCurrency: rate(WAITING_MINUTE),
    },
    tipOptions: currency === 'INR' ? [10, 20, 30] : [1, 2, 3],
    smartTipSuggestion: currency === 'INR' ? 30 : undefined,
    smartTipReason: 'Many riders are asking for a ride nearby',
    boostSearchPreSelectionServiceTierConfig: boostedWith[tier.type],
    isAirConditioned: tier.isAC,
    isInsured: true,
    isValueAddNP: true,
    tripCategory: tripCategories.ONE_WAY,
    validTill: later(VALID_MS),
    vehicleServiceTierSeatingCapacity: tier.seating,
    vehicleServiceTierLuggageCapacity: tier.luggage,
  };
}

export const idOf = (search: string, tier: VehicleTier) => `${search}-${tier.type.toLowerCase()}`;

/** The tier behind an estimate's id. */
export const tierOfEstimate = (estimateId: string | undefined): VehicleTier | undefined =>
  [...vehicleTiers, ...ambulanceTiers].find(tier => estimateId?.endsWith(`-${tier.type.toLowerCase()}`));

export const estimateIdsOf = (search: string, tierTypes: readonly string[]) =>
  tierTypes.flatMap(type => {
    const tier = vehicleTiers.find(other => other.type === type);
    return tier ? [idOf(search, tier)] : [];
  });

/** All tiers that the scenario offers. They keep their ids for as long as the search lasts. */
export function estimatesOf(
  trip: MockTrip,
  { name, estimateId }: Pick<ScenarioState, 'name' | 'estimateId'>,
) {
  const { estimateCount, hasSurge } = scenarios[name];
  return Promise.all(
    vehicleTiers
      .filter(tier => tier.seating >= CAR_SEATS || hasAutos(trip.pickup))
      .slice(0, hasOneTier.get() ? 1 : estimateCount)
      .map(tier => estimate(tier, trip, idOf(estimateId ?? 'mock-estimate', tier), hasSurge)),
  );
}
