import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import type { BookingAPIEntityV2 } from '@/app/endpoints/booking-list-v2';
import { isUpcomingBooking, rideThatCounts } from '@/booking/booking-kind';
import { getShortDateParts } from '@/i18n/formats/dates';
import { getCurrency } from '@/i18n/formats/money';
import { getPlaceArea } from '@/places/addresses/location-transforms';
import { fareAfterOffers, isCancelledBooking } from '@/ride/fares/bill/ride-bill';
import { getPriceOrCurrencyForJourney } from '@/transit/journey/journey-prices';
import { journeyStageOf } from '@/transit/journey/journey-stage';
import { getTransitLocation } from '@/transit/legs/leg-places';
import { isBookingConfirmed } from '@/transit/legs/leg-status';
import { getTicketStatus } from '@/transit/tickets/ticket-status';

export enum RideHistoryStatus {
  Active,
  Upcoming,
  Cancelled,
  Completed,
  Failed,
}

/** One entry of the rides list: a ride booking or a journey. */
export interface BookingDetailCardProps {
  date?: string;
  time?: string;
  /** A bare number. */
  price: string;
  /** A symbol. */
  currency: string;
  vehicleServiceTier: string;
  /** The tag of a booking's trip category. */
  type: string;
  from: string;
  /** A rental has none. */
  to?: string;
  /** In the backend's words. */
  status: string;
  rideStatus: RideHistoryStatus;
  isCancelled: boolean;
  /** An address, or the name of a drawing. */
  vehicleIconUrl: string;
  bookingDetail: BookingAPIEntity | null;
  journeyId: string | null;
  journeyInfoResp: JourneyInfoResp | null;
  rideId?: string;
  driverNumber?: string;
  closerDriverAssigned?: boolean;
  replacedBooking?: BookingAPIEntity;
}

function getRideStatus(booking: BookingAPIEntity): RideHistoryStatus {
  if (booking.status === 'COMPLETED') return RideHistoryStatus.Completed;
  if (isCancelledBooking(booking)) return RideHistoryStatus.Cancelled;
  return isUpcomingBooking(booking) ? RideHistoryStatus.Upcoming : RideHistoryStatus.Active;
}

const hasFailedTicketBooking = ({ legs }: JourneyInfoResp) =>
  legs.some(({ bookingStatus: { tag, contents } }) => tag === 'FRFSBooking' && contents === 'FAILED');

function getRideStatusFromJourney(journey: JourneyInfoResp): RideHistoryStatus {
  const { journeyStatus: status } = journey;
  if (journeyStageOf(status) === 'ended') return RideHistoryStatus.Completed;
  if (status === 'CANCELLED') return RideHistoryStatus.Cancelled;
  if (status === 'FAILED' || hasFailedTicketBooking(journey)) return RideHistoryStatus.Failed;
  // A ticket can be used as soon as it is paid, so the journey needn't have begun.
  const ticket = getTicketStatus(journey);
  if (ticket === 'live') return RideHistoryStatus.Active;
  const isToCome = ticket === 'upcoming' || (ticket === 'issuing' && status === 'CONFIRMED');
  return isToCome ? RideHistoryStatus.Upcoming : RideHistoryStatus.Completed;
}

/** {date: "Mon, 5 Aug", time: "2:05pm"} */
export const convertTimestamp = (timestamp?: string): { date?: string; time?: string } =>
  getShortDateParts(timestamp) ?? {};

export function getPropsFromBookingDetails(booking: BookingAPIEntity): BookingDetailCardProps {
  const { fromLocation, bookingDetails, vehicleServiceTierType = '' } = booking;
  const ride = rideThatCounts(booking);
  return {
    ...convertTimestamp(booking.rideScheduledTime ?? booking.createdAt),
    price: String(fareAfterOffers(booking)),
    currency: getCurrency(booking.estimatedFareWithCurrency.currency),
    vehicleServiceTier: booking.serviceTierName ?? vehicleServiceTierType,
    type: booking.tripCategory?.tag ?? '',
    from: fromLocation ? getPlaceArea(fromLocation) : '',
    to:
      bookingDetails.fareProductType === 'RENTAL'
        ? undefined
        : getPlaceArea(bookingDetails.contents.toLocation),
    status: booking.status ?? '',
    rideStatus: getRideStatus(booking),
    isCancelled: isCancelledBooking(booking),
    vehicleIconUrl: booking.vehicleIconUrl || vehicleServiceTierType,
    bookingDetail: booking,
    journeyId: null,
    journeyInfoResp: null,
    rideId: ride?.id,
    driverNumber: ride?.driverNumber,
  };
}

/** The legs at which a journey begins and ends. A single ride begins where it is boarded. */
export const endLegsOf = ({ legs, isSingleMode }: JourneyInfoResp) => ({
  first: legs.at(isSingleMode ? -1 : 0),
  last: legs.at(-1),
});

export function getPropsFromJourneyDetails(journey: JourneyInfoResp): BookingDetailCardProps {
  const { first, last } = endLegsOf(journey);
  const start = journey.legs[0]?.legExtraInfo;
  const taxi = start?.tag === 'Taxi' ? start.contents : undefined;
  const rideStatus = getRideStatusFromJourney(journey);
  const isCancelled = rideStatus === RideHistoryStatus.Cancelled || rideStatus === RideHistoryStatus.Failed;
  const wasRiddenUnpaid =
    rideStatus === RideHistoryStatus.Completed && !journey.legs.some(isBookingConfirmed);
  return {
    ...convertTimestamp(journey.createdAt),
    vehicleServiceTier: '',
    type: '',
    vehicleIconUrl: '',
    bookingDetail: null,
    // For several people, and of tickets that came back, only the legs know what was
    // paid. On a pass it is nothing.
    price:
      isCancelled || wasRiddenUnpaid || journey.legs.some(leg => leg.totalFare)
        ? getPriceOrCurrencyForJourney(journey.legs).price
        : String(journey.estimatedMinFare.amount),
    currency: getCurrency(journey.estimatedMinFare.currency),
    from: getTransitLocation(first, true),
    to: getTransitLocation(last, false),
    status: journey.journeyStatus,
    rideStatus,
    isCancelled,
    journeyId: journey.journeyId,
    journeyInfoResp: journey,
    rideId: taxi?.rideId,
    driverNumber: taxi?.driverMobileNumber,
  };
}

export const toHistoryEntry = ({ tag, contents }: BookingAPIEntityV2) =>
  tag === 'Ride' ? getPropsFromBookingDetails(contents) : getPropsFromJourneyDetails(contents);

export const getUniqueId = ({ journeyId, bookingDetail, date, time, from, to }: BookingDetailCardProps) =>
  journeyId ?? bookingDetail?.id ?? [date, time, from, to].join('-');

/**
 * A ride that is a leg of a listed journey shows within that alone. Of a journey that is
 * nothing but a ride, the ride shows.
 */
export function mergeLegRides(entries: readonly BookingDetailCardProps[]): BookingDetailCardProps[] {
  const bookings = new Set(entries.map(({ bookingDetail }) => bookingDetail?.id));
  const ridesOf = ({ journeyInfoResp }: BookingDetailCardProps) =>
    journeyInfoResp?.legs.flatMap(({ legExtraInfo: { tag, contents } }) =>
      tag === 'Taxi' && contents.bookingId ? contents.bookingId : [],
    ) ?? [];
  const isOnlyRide = (entry: BookingDetailCardProps) =>
    entry.journeyInfoResp?.legs.length === 1 && ridesOf(entry).some(id => bookings.has(id));
  const journeys = entries.filter(entry => !isOnlyRide(entry));
  const legRides = new Set<string | undefined>(journeys.flatMap(ridesOf));
  return journeys.filter(({ bookingDetail }) => !legRides.has(bookingDetail?.id));
}

/**
 * A booking that a closer driver took over shows only as the booking that
 * replaced it, once that is loaded too.
 */
export function mergeSwappedRides(entries: readonly BookingDetailCardProps[]): BookingDetailCardProps[] {
  const bookings = entries.flatMap(({ bookingDetail }) => bookingDetail ?? []);
  const ids = new Set<string | undefined>(bookings.map(({ id }) => id));
  const predecessors = new Map(bookings.map(booking => [booking.supersededByBookingId, booking]));
  return entries
    .filter(({ bookingDetail }) => !ids.has(bookingDetail?.supersededByBookingId))
    .map(entry => {
      const replacedBooking = entry.bookingDetail && predecessors.get(entry.bookingDetail.id);
      return replacedBooking ? { ...entry, closerDriverAssigned: true, replacedBooking } : entry;
    });
}
