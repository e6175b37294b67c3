import type { PriceAPIEntity } from '@/api/entities/money/money';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import type { LocationObject } from '@/app/session/places';
import { isBookingOver, returnTimeOf } from '@/booking/booking-kind';
import type { TextKey } from '@/i18n/english';
import { formatDistance } from '@/i18n/formats/distance';
import { formatCurrencyWithSymbol } from '@/i18n/formats/money';
import { secondsToHours } from '@/i18n/formats/times';
import { extraCharges } from '../../fares/extra-charges';
import { coveredBy, type FareLine } from '../../fares/fare-line';
import { ticketTexts as texts } from '../../lifecycle/booked/ticket-texts';
import { type DepositStep, depositStep, depositText } from '../../lifecycle/deposit/deposit-step';
import { rideTypeOf, type ScheduledRideType } from '../../shared/ride-kind';

export interface PlaceSummary {
  title?: string;
  address?: string;
}

/** What the cards of a booked ride show. */
export interface Ticket {
  rideType: ScheduledRideType;
  isOver: boolean;
  /** ISO times. */
  pickupTime?: string;
  /** When a round trip is back. */
  returnTime?: string;
  fare: string;
  /** "2 hr 5 min"; empty for less than a minute. */
  duration: string;
  distance: string;
  /** A tier or a vehicle's variant. */
  serviceTierType?: string;
  vehicleName?: string;
  origin: PlaceSummary;
  stops: PlaceSummary[];
  /** Tolls that the fare holds already. */
  toll?: PriceAPIEntity;
  /** The codes of all that the fare holds, such as "DRIVER_ALLOWANCE". */
  covered: readonly string[];
  deposit?: string;
  /** How it stands, with a gap for the deposit; nothing where that isn't known. */
  depositKey?: TextKey;
  /** "₹18", for each kilometre and minute beyond what the fare includes. */
  extraPerKm?: string;
  extraPerMinute?: string;
}

export const placeOf = (place?: LocationObject | null): PlaceSummary => ({
  title: place?.title,
  address: place?.subtitle,
});

const moneyText = ({ amount, currency }: PriceAPIEntity) => formatCurrencyWithSymbol(amount, currency);

/** The tolls among the lines of a fare, where there are any. */
export function tollIn(lines: readonly FareLine[]): PriceAPIEntity | undefined {
  const toll = lines.find(({ title }) => title === 'TOLL_CHARGES')?.priceWithCurrency;
  return toll?.amount ? toll : undefined;
}

const depositKeys: Partial<Record<DepositStep['next'], TextKey>> = {
  continue: texts.BookingDepositRefundableAfterTrip,
  wait: texts.DepositIsConfirmed,
  pay: texts.DepositNotPaidYet,
};

interface Details {
  source?: LocationObject;
  stops: readonly LocationObject[];
  /** The lines of the fare that was agreed on, right after booking. */
  fareLines?: readonly FareLine[];
  editionSymbol: string;
  /** Known only on the device that has booked the ride. */
  isRoundTrip?: boolean;
}

export function ticketOf(
  booking: BookingAPIEntity,
  { source, stops, fareLines, editionSymbol, isRoundTrip }: Details,
): Ticket {
  const booked = booking.estimatedFareBreakup?.map(({ description, amountWithCurrency }) => ({
    title: description,
    priceWithCurrency: amountWithCurrency,
  }));
  const lines = fareLines ?? booked ?? [];
  const rideType = rideTypeOf(booking);
  const { estimatedDistanceWithUnit: distance, estimatedDuration } = booking;
  return {
    rideType,
    isOver: isBookingOver(booking.status),
    pickupTime: booking.rideScheduledTime ?? booking.rideStartTime,
    returnTime: returnTimeOf(booking, isRoundTrip),
    fare: moneyText(booking.estimatedTotalFareWithCurrency ?? booking.estimatedFareWithCurrency),
    duration: secondsToHours(estimatedDuration),
    distance: distance ? formatDistance(distance.value, distance.unit) : '',
    serviceTierType: booking.vehicleServiceTierType,
    vehicleName: booking.serviceTierName,
    origin: placeOf(source),
    stops: stops.map(placeOf),
    toll: tollIn([...lines, ...(booked ?? [])]),
    covered: coveredBy([...lines, ...(booked ?? [])]),
    deposit: depositText(booking),
    depositKey: depositKeys[depositStep(booking.depositInfo?.status).next],
    ...extraCharges(lines, editionSymbol),
  };
}
