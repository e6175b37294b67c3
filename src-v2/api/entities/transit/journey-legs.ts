/*
 * Decodes the part of a journey leg that depends on how the rider travels. `decodeLegExtraInfo`
 * looks at the `tag` and hands the `contents` to the record for a bus, metro, subway, taxi or
 * walk. The three kinds of public transport share the decoders for ticket categories, refunds and
 * service tiers, while taxi and walk legs share the one for locations. Much is optional, since a
 * leg can be read before it has a booking, a vehicle or a ticket.
 */
import type { Value } from '../../codec/decoder';
import { each, list } from '../../codec/lists';
import { optional, record } from '../../codec/record';
import { int, ints, number, text, texts } from '../../codec/scalars';
import { union } from '../../codec/union';
import { apiEnums } from '../../enums/api-enums';
import { decodeDistance } from '../money/money';
import { decodeLocation } from '../places/places';
import { decodeBatchConfig } from '../rides/rides';
import {
  decodeLegCategory,
  decodeLegRefundInfo,
  decodeLegRouteInfo,
  decodeLegServiceTier,
} from './transit-bookings';
import { decodeFRFSStationAPI } from './transit-stops';

/**
 * Used by taxi, walk and bus legs; the metro and subway records have no tracking status.
 */
const { decodeTrackingStatus } = apiEnums.TrackingStatus;

/** An amount of a taxi leg's extras. */
const decodePrice = record({
  amount: number,
  amountInt: int,
  currency: apiEnums.Currency.decodeCurrency,
});
/**
 * Differs from the prices read by `decodePriceAPIEntity`. All three fields are required, and as
 * each use in a taxi leg is optional, an incomplete amount is left out and the leg stays.
 */
export type Price = Value<typeof decodePrice>;

/**
 * Only the two ends of the trip are required. The booking, ride, driver and vehicle can each be
 * missing, so code that shows them must check one by one: a `bookingId` doesn't promise a
 * `rideId`.
 */
const decodeTaxiLegExtraInfo = record({
  batchConfig: optional(decodeBatchConfig),
  bookingId: optional(text),
  bppRideId: optional(text),
  chargeableRideDistance: optional(decodeDistance),
  destination: decodeLocation,
  driverMobileNumber: optional(text),
  driverName: optional(text),
  exoPhoneNumber: optional(text),
  extraDistanceFare: optional(decodePrice),
  extraTimeFare: optional(decodePrice),
  fareProductType: optional(text),
  origin: decodeLocation,
  otp: optional(text),
  rideEndTime: optional(text),
  rideId: optional(text),
  rideStartTime: optional(text),
  serviceTierName: optional(text),
  tollDifference: optional(decodePrice),
  trackingStatus: optional(decodeTrackingStatus),
  trackingStatusLastUpdatedAt: optional(text),
  vehicleIconUrl: optional(text),
  vehicleNumber: optional(text),
  waitingCharges: optional(decodePrice),
});
export type TaxiLegExtraInfo = Value<typeof decodeTaxiLegExtraInfo>;

/**
 * Both ends and the id are required, so a walk without a destination fails to decode.
 */
const decodeWalkLegExtraInfo = record({
  destination: decodeLocation,
  id: text,
  origin: decodeLocation,
  trackingStatus: optional(decodeTrackingStatus),
  trackingStatusLastUpdatedAt: optional(text),
});
export type WalkLegExtraInfo = Value<typeof decodeWalkLegExtraInfo>;

/**
 * `tickets` holds the text of each QR code. The other lists about tickets have an entry for each of them, in
 * the same order.
 */
const decodeMetroLegExtraInfo = record({
  bookingId: optional(text),
  categories: optional(each(decodeLegCategory)),
  providerName: optional(text),
  refund: optional(decodeLegRefundInfo),
  refunds: optional(each(decodeLegRefundInfo)),
  routeInfo: list(decodeLegRouteInfo),
  ticketNo: optional(texts),
  ticketValidity: optional(texts),
  tickets: optional(texts),
  ticketsCreatedAt: optional(texts),
});
/**
 * Tickets are matched by position: `tickets[1]` goes with `ticketNo[1]` and `ticketValidity[1]`.
 * Each list is decoded by itself and may be absent, and nothing here compares their lengths, so
 * check an entry before using it. Sorting or filtering one list alone would break the match.
 */
export type MetroLegExtraInfo = Value<typeof decodeMetroLegExtraInfo>;

/**
 * Has the ticket lists of a metro leg, matched by position in the same way, and adds the device
 * id, SDK token, ticket type and service tier. `ticketValidityHours` holds numbers and isn't
 * optional, unlike `ticketValidity`, which holds texts.
 */
const decodeSubwayLegExtraInfo = record({
  bookingId: optional(text),
  deviceId: optional(text),
  providerName: optional(text),
  providerRouteId: optional(text),
  categories: optional(each(decodeLegCategory)),
  refund: optional(decodeLegRefundInfo),
  refunds: optional(each(decodeLegRefundInfo)),
  routeInfo: list(decodeLegRouteInfo),
  sdkToken: optional(text),
  selectedServiceTier: optional(decodeLegServiceTier),
  ticketNo: optional(texts),
  ticketTypeCode: optional(text),
  ticketValidity: optional(texts),
  ticketValidityHours: ints,
  tickets: optional(texts),
  ticketsCreatedAt: optional(texts),
});
export type SubwayLegExtraInfo = Value<typeof decodeSubwayLegExtraInfo>;

/** `bookedStopETA` and `tripStartTime` are lists of which only the first time counts. */
const decodeBusLegExtraInfo = record({
  alternateShortNames: texts,
  bookedStopETA: optional(texts),
  busConductorId: optional(text),
  busDriverId: optional(text),
  busTagNumber: optional(text),
  categories: optional(each(decodeLegCategory)),
  destinationStop: decodeFRFSStationAPI,
  driverMobileNumber: optional(text),
  driverName: optional(text),
  fleetNo: optional(text),
  originStop: decodeFRFSStationAPI,
  refund: optional(decodeLegRefundInfo),
  refunds: optional(each(decodeLegRefundInfo)),
  routeCode: optional(text),
  routeName: optional(text),
  selectedServiceTier: optional(decodeLegServiceTier),
  ticketNo: optional(texts),
  ticketValidity: optional(texts),
  tickets: optional(texts),
  ticketsCreatedAt: optional(texts),
  trackingStatus: optional(decodeTrackingStatus),
  tripId: optional(text),
  tripStartTime: optional(texts),
});
/**
 * Both stops are always there once a bus leg has decoded. Everything about the vehicle, its crew
 * and the trip may be missing, and a time list, when present, can still be empty, so its first
 * entry needs a check.
 */
export type BusLegExtraInfo = Value<typeof decodeBusLegExtraInfo>;

/** What a leg tells beyond the common, by its way of travelling. */
export const decodeLegExtraInfo = union('tag', 'contents', {
  Bus: decodeBusLegExtraInfo,
  Metro: decodeMetroLegExtraInfo,
  Subway: decodeSubwayLegExtraInfo,
  Taxi: decodeTaxiLegExtraInfo,
  Walk: decodeWalkLegExtraInfo,
});
/**
 * Checking `tag` narrows `contents` to the matching record. A new way of travelling needs an entry
 * in the union above, and code that switches on the tag then has one more case to handle.
 */
export type LegExtraInfo = Value<typeof decodeLegExtraInfo>;
