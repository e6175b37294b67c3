/*
 * Reads the part of a booking that depends on its fare product. The value of `fareProductType`
 * picks one of the records, which then reads `contents`. ONE_WAY and DRIVER_OFFER share a single
 * record, while inter-city and special-zone trips have separate decoders built from the same
 * fields. Distances and places go through shared decoders, so they have the same form in each kind
 * that holds them.
 */
import type { Value } from '../../codec/decoder';
import { each } from '../../codec/lists';
import { optional, record } from '../../codec/record';
import { boolean, number, text } from '../../codec/scalars';
import { union } from '../../codec/union';
import { apiEnums } from '../../enums/api-enums';
import { decodeDistance } from '../money/money';
import { decodeLocationAPIEntity } from '../places/places';

const decodeAmbulanceBookingAPIDetails = record({
  estimatedDistance: number,
  estimatedDistanceWithUnit: decodeDistance,
  toLocation: decodeLocationAPIEntity,
});
export type AmbulanceBookingAPIDetails = Value<typeof decodeAmbulanceBookingAPIDetails>;

const decodeDeliveryPersonDetailsAPIEntity = record({ name: text, phoneNumber: text });
export type DeliveryPersonDetailsAPIEntity = Value<typeof decodeDeliveryPersonDetailsAPIEntity>;

/**
 * Sender and receiver are both required, each with a name and a phone number, so contents that
 * lack one of them don't count as a delivery.
 */
const decodeDeliveryBookingAPIDetails = record({
  estimatedDistance: number,
  estimatedDistanceWithUnit: decodeDistance,
  receiverDetails: decodeDeliveryPersonDetailsAPIEntity,
  requestorPartyRoles: each(apiEnums.PartyRole.decodePartyRole),
  senderDetails: decodeDeliveryPersonDetailsAPIEntity,
  toLocation: decodeLocationAPIEntity,
});
export type DeliveryBookingAPIDetails = Value<typeof decodeDeliveryBookingAPIDetails>;

/**
 * Bookings of an unknown kind are read with this record too, since `bookings.ts` tries them again
 * as ONE_WAY. A further required field here would make that second attempt fail more often.
 */
const decodeOneWayBookingAPIDetails = record({
  estimatedDistance: number,
  estimatedDistanceWithUnit: decodeDistance,
  isUpgradedToCab: optional(boolean),
  stops: each(decodeLocationAPIEntity),
  toLocation: decodeLocationAPIEntity,
});
export type OneWayBookingAPIDetails = Value<typeof decodeOneWayBookingAPIDetails>;

/**
 * A plain object and not a decoder, so that two decoders can be made from it. A field added here
 * appears in both the inter-city and the special-zone type.
 */
const tripWithStartCode = {
  estimatedDistance: number,
  estimatedDistanceWithUnit: decodeDistance,
  otpCode: optional(text),
  stops: each(decodeLocationAPIEntity),
  toLocation: decodeLocationAPIEntity,
};
const decodeInterCityBookingAPIDetails = record(tripWithStartCode);
export type InterCityBookingAPIDetails = Value<typeof decodeInterCityBookingAPIDetails>;

const decodeOneWaySpecialZoneBookingAPIDetails = record(tripWithStartCode);
export type OneWaySpecialZoneBookingAPIDetails = Value<typeof decodeOneWaySpecialZoneBookingAPIDetails>;

/**
 * A rental has no `toLocation` and no estimated distance, and even its stop may be missing. Code
 * that handles several kinds of booking must narrow by `fareProductType` before it reads a
 * destination.
 */
const decodeRentalBookingAPIDetails = record({
  otpCode: optional(text),
  stopLocation: optional(decodeLocationAPIEntity),
});
export type RentalBookingAPIDetails = Value<typeof decodeRentalBookingAPIDetails>;

/** What a booking holds besides the usual, by its fare product. */
export const decodeBookingAPIDetails = union('fareProductType', 'contents', {
  AMBULANCE: decodeAmbulanceBookingAPIDetails,
  DELIVERY: decodeDeliveryBookingAPIDetails,
  DRIVER_OFFER: decodeOneWayBookingAPIDetails,
  INTER_CITY: decodeInterCityBookingAPIDetails,
  ONE_WAY: decodeOneWayBookingAPIDetails,
  OneWaySpecialZoneAPIDetails: decodeOneWaySpecialZoneBookingAPIDetails,
  RENTAL: decodeRentalBookingAPIDetails,
});
/**
 * The keys are the values that arrive in `fareProductType`. `OneWaySpecialZoneAPIDetails` is
 * written unlike the others, but respelling it to fit them would leave those bookings without a
 * match.
 */
export type BookingAPIDetails = Value<typeof decodeBookingAPIDetails>;
