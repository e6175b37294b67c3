/*
 * Tells from a quote how the ride is booked and what kind of trip it is. A trip category is read
 * through two tables, its contents giving the mode and its tag the category; without one,
 * fareProductType decides both. A mode that no table lists counts as StaticOffer.
 */
import type { QuoteAPIEntity } from '@/api/entities/rides/quotes';
import { TripCategory, TripMode } from './pricing-item';

const { DynamicOffer, RideOtp, StaticOffer } = TripMode;

const tripModes: Record<string, TripMode> = {
  OneWayRideOtp: RideOtp,
  OneWayOnDemandDynamicOffer: DynamicOffer,
  RideOtp,
};

const categories = {
  OneWay: TripCategory.OneWay,
  Delivery: TripCategory.OneWay,
  Ambulance: TripCategory.Ambulance,
  CrossCity: TripCategory.CrossCity,
  InterCity: TripCategory.InterCity,
  Rental: TripCategory.Rental,
  RideShare: TripCategory.Rental,
} as const;

/**
 * A type that isn't listed falls back to OneWay: RENTAL gives Rental, while
 * OneWaySpecialZoneAPIDetails gives OneWay, booked as RideOtp.
 */
const categoriesOfDetails: Record<string, TripCategory> = {
  AMBULANCE: TripCategory.Ambulance,
  INTER_CITY: TripCategory.InterCity,
  RENTAL: TripCategory.Rental,
};

interface TripKind {
  tripMode: TripMode;
  tripCategory: TripCategory;
}

/**
 * How a quote is booked and for which kind of trip. Quotes without a trip category tell it by their details.
 */
export function tripKindOf({ tripCategory, quoteDetails }: QuoteAPIEntity): TripKind {
  if (!tripCategory) {
    const { fareProductType } = quoteDetails;
    return {
      tripMode: fareProductType === 'OneWaySpecialZoneAPIDetails' ? RideOtp : StaticOffer,
      tripCategory: categoriesOfDetails[fareProductType] ?? TripCategory.OneWay,
    };
  }
  return {
    tripMode: tripModes[tripCategory.contents] ?? StaticOffer,
    tripCategory: categories[tripCategory.tag],
  };
}
