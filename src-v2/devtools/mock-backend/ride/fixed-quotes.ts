import type { ScenarioState } from '../scenario-engine';
import { idOf, later, moneyOf } from './estimates';
import { type MockTrip, tripCategories } from './mock-trip';
import { metres } from './route-info';
import { ambulanceTiers, type VehicleTier, vehicleTiers } from './vehicle-tiers';

const VALID_MS = 15 * 60_000;
const KM_PER_HOUR = 10;

/** Rentals, trips out of town and ambulances have fares that are known before. */
export function fixedQuotesOf(
  trip: MockTrip,
  { estimateId, name }: Pick<ScenarioState, 'name' | 'estimateId'>,
) {
  const { price } = moneyOf(trip);

  const rental = (tier: VehicleTier) => ({
    fareProductType: 'RENTAL',
    contents: {
      baseFare: price(tier.baseFare * 3).amount,
      baseFareWithCurrency: price(tier.baseFare * 3),
      deadKmFare: price(0),
      includedDistancePerHrWithUnit: metres(KM_PER_HOUR * 1000),
      includedKmPerHr: KM_PER_HOUR,
      perExtraKmRate: price(tier.perKm).amount,
      perExtraKmRateWithCurrency: price(tier.perKm),
      perExtraMinRate: price(2).amount,
      perExtraMinRateWithCurrency: price(2),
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
      perExtraKmRate: price(tier.perKm),
      perExtraMinRate: price(2),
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

  const kinds = {
    RENTAL: { details: rental, hours: 3, km: 14 },
    INTER_CITY: { details: outOfTown, hours: 5, km: 150 },
    AMBULANCE: { details: ambulance, hours: 1, km: 10 },
  };
  const kind = trip.kind === 'ONE_WAY' ? 'INTER_CITY' : trip.kind;
  const { details, hours, km } = kinds[kind];
  const tiers = trip.kind === 'AMBULANCE' ? ambulanceTiers : vehicleTiers.filter(({ isAC }) => isAC);
  return (name === 'noDrivers' ? [] : tiers).map(tier => {
    const id = idOf(estimateId ?? 'mock-quote', tier);
    const fare = tier.baseFare * hours + tier.perKm * km;
    const quote = {
      id,
      estimatedFareWithCurrency: price(fare),
      isAirConditioned: tier.isAC,
      isValueAddNP: true,
      quoteDetails: details(tier, id),
      quoteFareBreakup: [{ title: 'BASE_FARE', priceWithCurrency: price(fare) }],
      serviceTierName: tier.name,
      serviceTierShortDesc: tier.shortDesc,
      tripCategory: tripCategories[kind],
      validTill: later(VALID_MS),
      vehicleServiceTierSeatingCapacity: tier.seats,
      vehicleServiceTierLuggageCapacity: tier.luggage,
      vehicleVariant: tier.type,
    };
    return trip.kind === 'RENTAL' ? { onRentalCab: quote } : { onDemandCab: quote };
  });
}
