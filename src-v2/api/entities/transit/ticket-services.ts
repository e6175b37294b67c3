/*
 * Decodes what a place sells and when it is open for it. A service holds business hours, these
 * hold seat categories, and a category holds the people categories that carry prices and
 * cancellation charges. The charge decoder comes from the bookings module, so charges have the
 * same shape before and after a purchase. A second, separate answer lists the closed days by
 * month.
 */
import type { Value } from '../../codec/decoder';
import { answerList, each, list } from '../../codec/lists';
import { optional, record } from '../../codec/record';
import { alias, boolean, int, ints, number, text, texts } from '../../codec/scalars';
import { inline, union } from '../../codec/union';
import { apiEnums } from '../../enums/api-enums';
import { decodePriceAPIEntity } from '../money/money';
import { decodeCancellationCharge } from './ticket-bookings';

/**
 * Reads like any text but fails with a message of its own, so an error in `expiry` can be told
 * from one in another text field. The format of the time isn't checked here.
 */
const decodeTimeOfDay = alias(text, 'failed to decode timeOfDay string');
export type TimeOfDay = Value<typeof decodeTimeOfDay>;

const decodeExpiryTypeInstantExpiry = record({ contents: optional(int) });
export type ExpiryTypeInstantExpiry = Value<typeof decodeExpiryTypeInstantExpiry>;

/**
 * The two variants differ in shape: `VisitDate` has a time of day as its contents, and
 * `InstantExpiry` a whole number that may be missing. Check the tag before reading either.
 */
const decodeExpiryType = union('tag', 'contents', {
  InstantExpiry: inline(decodeExpiryTypeInstantExpiry),
  VisitDate: decodeTimeOfDay,
});
export type ExpiryType = Value<typeof decodeExpiryType>;

/** Adults, children and the like, with the price of one. */
const decodePeopleCategoriesResp = record({
  cancellationCharges: optional(list(decodeCancellationCharge)),
  description: text,
  iconUrl: optional(text),
  id: text,
  name: text,
  pricePerUnit: number,
  pricePerUnitWithCurrency: decodePriceAPIEntity,
});
/**
 * The charges are called `cancellationCharges` here and `cancelCharges` on a booking, although
 * both use the same decoder.
 */
export type PeopleCategoriesResp = Value<typeof decodePeopleCategoriesResp>;

/**
 * `bookedSeats` is required, but the allowed and available seats and the maximum selection are
 * optional. A missing limit is not a limit of 0: treating it as one would close a category that is
 * open.
 */
const decodeCategoriesResp = record({
  allowedSeats: optional(int),
  availableSeats: optional(int),
  bookedSeats: int,
  id: text,
  inclusionPoints: optional(texts),
  isClosed: boolean,
  maxSelection: optional(int),
  name: text,
  peopleCategories: each(decodePeopleCategoriesResp),
});
export type CategoriesResp = Value<typeof decodeCategoriesResp>;

/** "eneDate" is the backend's spelling. */
const decodeOperationalDate = record({ eneDate: text, startDate: text });
/**
 * Both dates are required within an optional record, so a range has two ends or is absent as a
 * whole.
 */
export type OperationalDate = Value<typeof decodeOperationalDate>;

/** A slot, or a window between two times. All times are UTC. */
const decodeBusinessHourResp = record({
  categories: each(decodeCategoriesResp),
  endTime: optional(text),
  id: text,
  operationalDate: optional(decodeOperationalDate),
  operationalDays: texts,
  slot: optional(text),
  specialDayDescription: optional(text),
  specialDayType: optional(apiEnums.SpecialDayType.decodeSpecialDayType),
  startTime: optional(text),
});
/**
 * `slot`, `startTime` and `endTime` are optional one by one, and the decoder doesn't insist on
 * either form, so a caller has to check which one it got.
 */
export type BusinessHourResp = Value<typeof decodeBusinessHourResp>;

/** Something that a place sells: its entry, a show, a boat ride. */
const decodeTicketServiceResp = record({
  allowCancellation: boolean,
  allowFutureBooking: boolean,
  businessHours: each(decodeBusinessHourResp),
  expiry: decodeExpiryType,
  id: text,
  maxVerification: int,
  name: text,
  noteInfo: optional(text),
  placesId: text,
  priority: optional(int),
  serviceDetails: optional(texts),
  shortDesc: optional(text),
});
export type TicketServiceResp = Value<typeof decodeTicketServiceResp>;

export const decodeTicketServiceRespArray = answerList('ticketServiceResp', decodeTicketServiceResp);

/** The closed days of a month, which counts from 1. */
const decodeTicketPlaceAvailability = record({ closedDays: ints, month: int });
export type TicketPlaceAvailability = Value<typeof decodeTicketPlaceAvailability>;

/**
 * Months count from 1 here and from 0 in a JavaScript `Date`, so subtract one before building a
 * date: month 3 is March, which `Date` calls 2.
 */
export const decodeTicketPlaceAvailabilityArray = answerList(
  'ticketPlaceAvailability',
  decodeTicketPlaceAvailability,
);
