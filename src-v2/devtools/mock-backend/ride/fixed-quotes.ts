/*
 * Builds the quotes for trips whose fare is fixed before a driver is found, one for each suitable
 * tier. The kind of trip picks the details, the category and the tiers, while the road charges are
 * fetched once and shared by the quotes. Each quote then takes its total from `fareOf` and splits
 * it into lines. Amounts stay in rupees until `price` or `rate` turns them into the city's money.
 */
import type { ScenarioState } from '../scenario-engine';
import { fareOf, idOf, later, moneyOf, roadChargesOf } from './estimates';
import { type MockTrip, tripCategories } from './mock-trip';
import { metres } from './route-info';
import { ambulanceTiers, type VehicleTier, vehicleTiers } from './vehicle-tiers';

/**
 * Counted from the mock clock whenever quotes are built, so asking again gives the same ids a
 * later expiry.
 */
const VALID_MS = 15 * 60_000;
const KM_PER_HOUR = 10;
const LATER_CATEGORY = { tag: 'OneWay', contents: 'OneWayOnDemandStaticOffer' };
/** Rupees for each minute beyond those that a fixed fare includes. */
export const EXTRA_MINUTE = 2;

/** Rentals, trips out of town, rides for later and ambulances have fares that are known before. */
export async function fixedQuotesOf(
  trip: MockTrip,
  { estimateId, name }: Pick<ScenarioState, 'name' | 'estimateId'>,
) {
  const { price, rate } = moneyOf(trip);

  // The multiples here fill only the terms shown with a rental. The total comes from `fareOf`, so
  // changing them doesn't move it.
  const rental = (tier: VehicleTier) => ({
    fareProductType: 'RENTAL',
    contents: {
      baseFare: price(tier.baseFare * 3).amount,
      baseFareWithCurrency: price(tier.baseFare * 3),
      deadKmFare: price(0),
      includedDistancePerHrWithUnit: metres(KM_PER_HOUR * 1000),
      includedKmPerHr: KM_PER_HOUR,
      perExtraKmRate: rate(tier.perKm).amount,
      perExtraKmRateWithCurrency: rate(tier.perKm),
      perExtraMinRate: rate(EXTRA_MINUTE).amount,
      perExtraMinRateWithCurrency: rate(EXTRA_MINUTE),
      perHourCharge: price(tier.perKm * 7).amount,
      perHourChargeWithCurrency: price(tier.perKm * 7),
      plannedPerKmRate: price(tier.perKm).amount,
      plannedPerKmRateWithCurrency: price(tier.perKm),
    },
  });
  const outOfTown = (tier: VehicleTier, quoteId: string) => ({
    fareProductType: 'INTER_CITY',
    contents: {
      baseFare: price(tier.baseFare * 5),
      deadKmFare: price(0),
      kmPerPlannedExtraHour: metres(20_000),
      perDayMaxHourAllowance: 12,
      perExtraKmRate: rate(tier.perKm),
      perExtraMinRate: rate(EXTRA_MINUTE),
      perHourCharge: price(tier.perKm * 5),
      plannedPerKmRateOneWay: price(tier.perKm),
      plannedPerKmRateRoundTrip: price(tier.perKm * 0.8),
      quoteId,
      roundTrip: trip.isRoundTrip,
    },
  });

  const ambulance = () => ({
    fareProductType: 'AMBULANCE',
    contents: { driverName: 'City Ambulance', isUpgradedToCab: false, validTill: later(VALID_MS) },
  });

  const oneWay = () => ({
    fareProductType: 'ONE_WAY',
    contents: { distanceToNearestDriver: 900, distanceToNearestDriverWithUnit: metres(900) },
  });

  // Nothing is called here: `quoteFor` runs the chosen function for each tier with the tier and
  // the quote's id, and those that need neither ignore them.
  const { details, category } = {
    ONE_WAY: { details: oneWay, category: LATER_CATEGORY },
    RENTAL: { details: rental, category: tripCategories.RENTAL },
    INTER_CITY: { details: outOfTown, category: tripCategories.INTER_CITY },
    AMBULANCE: { details: ambulance, category: tripCategories.AMBULANCE },
  }[trip.kind];
  const tiers = trip.kind === 'AMBULANCE' ? ambulanceTiers : vehicleTiers.filter(({ isAC }) => isAC);
  // Copied, because the next line may push onto it and `roadChargesOf` can hand on the very array
  // that `roadCharges` returned.
  const charges = [...(await roadChargesOf(trip))];
  // `fareOf` has already added this debt, so as a line of its own it must also come off the base
  // fare.
  if (trip.cancellationCharges) charges.push(['CANCELLATION_CHARGES', trip.cancellationCharges]);
  const line = (title: string, rupees: number) => ({ title, priceWithCurrency: price(rupees) });

  const quoteFor = async (tier: VehicleTier) => {
    const id = idOf(estimateId ?? 'mock-quote', tier);
    const fare = await fareOf(tier, trip, false);
    // The base fare is what the charges leave of the total: of 500 rupees with a toll of 115 and
    // 20 owed, 365 remain. The two rates at the end are no part of that sum.
    const quote = {
      id,
      estimatedFareWithCurrency: price(fare),
      isAirConditioned: tier.isAC,
      isValueAddNP: true,
      quoteDetails: details(tier, id),
      quoteFareBreakup: [
        line(
          'BASE_FARE',
          charges.reduce((rest, [, rupees]) => rest - rupees, fare),
        ),
        ...charges.map(([title, rupees]) => line(title, rupees)),
        { title: 'UNPLANNED_PER_KM_CHARGE', priceWithCurrency: rate(tier.perKm) },
        { title: 'PER_MINUTE_CHARGE', priceWithCurrency: rate(EXTRA_MINUTE) },
      ],
      serviceTierName: tier.name,
      serviceTierShortDesc: tier.shortDesc,
      tripCategory: category,
      validTill: later(VALID_MS),
      vehicleServiceTierSeatingCapacity: tier.seating,
      vehicleServiceTierLuggageCapacity: tier.luggage,
      vehicleVariant: tier.type,
    };
    return trip.kind === 'RENTAL' ? { onRentalCab: quote } : { onDemandCab: quote };
  };
  return name === 'noDrivers' ? [] : Promise.all(tiers.map(quoteFor));
}
