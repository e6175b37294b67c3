import { isFixedFare, type PricingItem } from '../pricing/pricing-item';
import {
  AMBULANCE_SERVICE,
  BOOK_ANY,
  canBeBooked,
  getValidServiceTierType,
  isAmbulance,
} from './service-tiers';

type Items = readonly PricingItem[];

const BOOK_ANY_SIZE = 3;

const lowest = (items: Items) => Math.min(...items.map(({ cost }) => cost));
const highest = (items: Items) => Math.max(...items.map(({ cost, toCost = cost }) => toCost));

/** What a card for several options takes over from the first of them. */
const sharedBy = (first: PricingItem) => ({
  id: first.id,
  tripMode: first.tripMode,
  tripCategory: first.tripCategory,
  validTill: first.validTill,
  estimatedFareWithCurrency: first.estimatedFareWithCurrency,
  fareBreakup: first.fareBreakup,
  isInsured: first.isInsured,
  area: first.area,
  navigationInstruction: first.navigationInstruction,
  isValueAddNP: true,
  isRoundTrip: false,
  smartTipSuggestion: {},
});

/**
 * One card for all ambulances, with a list to pick from. `isSuppressed` when they are all that is looked for.
 */
export function buildAmbulanceServiceObject(
  items: Items,
  ambulances: Items,
  isSuppressed = false,
): PricingItem[] {
  const [first] = ambulances;
  if (!first || isSuppressed) return [];
  const expandedData = items.filter(isAmbulance).map(item => ({
    name: item.serviceTierName ?? '',
    value: item.id,
    service: getValidServiceTierType(item.serviceTierType, 'AMBULANCE_TAXI'),
    isAc: item.isAirConditioned ?? false,
    description: item.serviceTierShortDesc,
    cost: item.cost,
    toCost: item.toCost ?? item.cost,
    currency: item.estimatedFareWithCurrency.currency,
    vehicleIconUrl: item.vehicleIconUrl,
    agencyName: item.agencyName,
  }));
  const card: PricingItem = {
    ...sharedBy(first),
    vehicleIconUrl: first.vehicleIconUrl,
    serviceTierName: AMBULANCE_SERVICE,
    serviceTierShortDesc: 'Emergency',
    minVehicleServiceTierSeatingCapacity: 1,
    maxVehicleServiceTierSeatingCapacity: 2,
    isAirConditioned: true,
    cost: lowest(ambulances),
    toCost: Math.max(...ambulances.map(({ toCost = 0 }) => toCost)),
    expandedData,
  };
  return [card];
}

const withinFirstAgency = (items: Items): Items =>
  items.filter(({ agencyName }) => agencyName === items[0]?.agencyName);

/** Those of the offered options that "Book Any" asks for at once: whoever answers first takes the ride. */
export const bookAnyGroup = (offered: Items): Items =>
  withinFirstAgency(offered.filter(item => !isFixedFare(item) && canBeBooked(item))).slice(0, BOOK_ANY_SIZE);

/** The card of such a group. Its fare spans the fares of the group, each end less the discount on it. */
export function buildBookAnyObject(group: Items): PricingItem | undefined {
  const [first] = group;
  if (!first || group.length < 2) return undefined;
  const byFare = [...group].sort((a, b) => a.cost - b.cost);
  const [cheapest, dearest] = [byFare[0], byFare.at(-1)];
  const seats = group.map(item => item.minVehicleServiceTierSeatingCapacity);
  return {
    ...sharedBy(first),
    id: BOOK_ANY,
    serviceTierName: BOOK_ANY,
    serviceTierShortDesc: '',
    minVehicleServiceTierSeatingCapacity: Math.min(...seats),
    maxVehicleServiceTierSeatingCapacity: Math.max(...seats),
    cost: lowest(group),
    toCost: highest(group),
    businessDiscountInfo: {
      businessDiscount: cheapest?.businessDiscountInfo?.businessDiscount,
      maxBusinessDiscount: dearest?.businessDiscountInfo?.businessDiscount,
    },
    personalDiscountInfo: {
      personalDiscount: cheapest?.personalDiscountInfo?.personalDiscount,
      maxPersonalDiscount: dearest?.personalDiscountInfo?.personalDiscount,
    },
  };
}
