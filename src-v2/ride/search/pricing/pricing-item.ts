import type { CumulativeOfferResp } from '@/api/entities/money/combined-offers';
import type { PriceAPIEntity } from '@/api/entities/money/money';
import type { ServiceTierType, VehicleVariant } from '@/api/enums/api-enums';

const named = <const Names extends readonly string[]>(...names: Names) =>
  Object.fromEntries(names.map(name => [name, name])) as { readonly [Name in Names[number]]: Name };

/** How a ride option is booked: drivers make offers on a DynamicOffer, the others are fixed quotes. */
export const TripMode = named('DynamicOffer', 'RideOtp', 'StaticOffer');
export type TripMode = keyof typeof TripMode;

export const TripCategory = named('OneWay', 'Rental', 'InterCity', 'CrossCity', 'Ambulance');
export type TripCategory = keyof typeof TripCategory;

/** One line of a fare. Its title is a code such as "PET_CHARGES". */
interface FareBreakupLine {
  title: string;
  priceWithCurrency: PriceAPIEntity;
}

/** One choice within a card that stands for several options. */
export interface ExpandedOption {
  name: string;
  /** The id of the option behind it. */
  value: string;
  service: ServiceTierType;
  isAc: boolean;
  description: string;
  cost: number;
  toCost: number;
  currency: string;
  vehicleIconUrl?: string;
  agencyName?: string;
}

/** One ride option that the rider can choose, made from an estimate or from a quote. */
export interface PricingItem {
  id: string;
  tripMode: TripMode;
  tripCategory: TripCategory;
  serviceTierName?: string;
  serviceTierType?: ServiceTierType | VehicleVariant;
  serviceTierShortDesc: string;
  vehicleVariant?: VehicleVariant;
  vehicleIconUrl?: string;
  /** The fare's lower and upper end. */
  cost: number;
  toCost?: number;
  estimatedFareWithCurrency: PriceAPIEntity;
  fareBreakup: readonly FareBreakupLine[];
  smartTipSuggestion: { value?: number; description?: string };
  tipOptions?: readonly number[];
  minVehicleServiceTierSeatingCapacity: number;
  maxVehicleServiceTierSeatingCapacity: number;
  minLuggageCapacity?: number;
  maxLuggageCapacity?: number;
  isValueAddNP?: boolean;
  isAirConditioned?: boolean;
  isInsured: boolean;
  isRoundTrip: boolean;
  validTill?: string;
  /** The pickup zone it belongs to. */
  area?: string;
  navigationInstruction?: string;
  agencyName?: string;
  offerInfo?: CumulativeOfferResp;
  businessDiscountInfo?: {
    businessDiscount?: number;
    maxBusinessDiscount?: number;
    businessDiscountPercentage?: number;
  };
  personalDiscountInfo?: {
    personalDiscount?: number;
    maxPersonalDiscount?: number;
    personalDiscountPercentage?: number;
  };
  expandedData?: readonly ExpandedOption[];
}

/**
 * Whether the fare stands before there is a driver. Such an option is booked at once and only once, nobody
 * can raise it with a tip, and its driver isn't told of the rider's wishes.
 */
export const isFixedFare = ({ tripMode }: Pick<PricingItem, 'tripMode'>) =>
  tripMode !== TripMode.DynamicOffer;

/** Whether the driver comes for a pet, too, and the fare counts it. */
export const bringsPet = (item: PricingItem, isPetRide: boolean) => isPetRide && !isFixedFare(item);

/**
 * What tells a ride option from the others of its search. It is the same in a later search for the same trip.
 */
export const offerKeyOf = ({ serviceTierType, tripMode, agencyName }: PricingItem) =>
  `${serviceTierType ?? ''}/${tripMode}/${agencyName ?? ''}`;

/** Tells a tier from the others, however it is booked: "SEDAN", or "Metro Cabs::SEDAN". */
export function getTierKey({ agencyName, serviceTierType, serviceTierName, id }: PricingItem) {
  const tier = serviceTierType || serviceTierName || id;
  return agencyName ? `${agencyName}::${tier}` : tier;
}

/** The first option of each kind. */
export function withoutRepeats(items: readonly PricingItem[]): PricingItem[] {
  const seen = new Set<string>();
  return items.filter(item => {
    const key = offerKeyOf(item);
    return !seen.has(key) && seen.add(key);
  });
}
