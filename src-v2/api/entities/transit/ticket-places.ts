/*
 * Decodes the places that sell tickets, either as a list or as one place together with its
 * sub-places. The small decoders for questions, fees, tabs and rules come first because the place
 * decoder uses them as soon as its line runs. Places and sub-places share the rule decoder, so a
 * change to it affects both.
 */
import type { Value } from '../../codec/decoder';
import { answerList, each } from '../../codec/lists';
import { optional, record } from '../../codec/record';
import { boolean, int, number, text, texts } from '../../codec/scalars';
import { inline, union } from '../../codec/union';
import { apiEnums } from '../../enums/api-enums';

const decodeFaq = record({ answer: text, question: text });
export type Faq = Value<typeof decodeFaq>;

/**
 * A flat fee is read as `number` and may have a fraction, while the percentage below is an `int`.
 * Both are optional within their variant, so a fee can have a tag and no amount.
 */
const decodeFeeFlat = record({ contents: optional(number) });
export type FeeFlat = Value<typeof decodeFeeFlat>;

const decodeFeePercentage = record({ contents: optional(int) });
export type FeePercentage = Value<typeof decodeFeePercentage>;

/** What the app charges on top of a ticket. */
export const decodeFee = union('tag', 'contents', {
  Flat: inline(decodeFeeFlat),
  Percentage: inline(decodeFeePercentage),
});
/**
 * Check the tag before using the amount: `{ tag: 'Flat', contents: 5 }` adds 5 to the price, but
 * the same 5 under `Percentage` is a share of it.
 */
export type Fee = Value<typeof decodeFee>;

/** A labelled detail of a place. */
const decodeMetadata = record({ icon: optional(text), key: text, value: text });
export type Metadata = Value<typeof decodeMetadata>;

const decodeCustomTab = record({ body: text, header: text });
export type CustomTab = Value<typeof decodeCustomTab>;

const decodeRule = record({ timezone: int });
export type Rule = Value<typeof decodeRule>;

/** A place or an event that sells tickets. A place is listed however little is known of it. */
const decodeTicketPlace = record({
  closeTimings: optional(text),
  customTabs: optional(each(decodeCustomTab)),
  description: optional(text),
  endDate: optional(text),
  faqs: optional(each(decodeFaq)),
  iconUrl: optional(text),
  id: text,
  isRecurring: optional(boolean),
  lat: optional(number),
  lon: optional(number),
  metadata: optional(each(decodeMetadata)),
  name: text,
  openTimings: optional(text),
  placeType: optional(apiEnums.PlaceType.decodePlaceType),
  platformFee: optional(decodeFee),
  pricingOnwards: optional(number),
  rules: optional(each(decodeRule)),
  startDate: optional(text),
  status: optional(apiEnums.PlaceStatus.decodePlaceStatus),
  termsAndConditions: optional(texts),
  venue: optional(text),
});
/**
 * Just `id` and `name` are required. `lat` and `lon` are optional one by one, so a caller that
 * draws a map has to check both.
 */
export type TicketPlace = Value<typeof decodeTicketPlace>;

export const decodeTicketPlaceArray = answerList('ticketPlace', decodeTicketPlace);

/** A hall, a dock, a screen of a place. */
const decodeTicketSubPlace = record({
  createdAt: text,
  description: optional(text),
  enforcedTicketPlaceId: optional(text),
  id: text,
  isActive: boolean,
  merchantId: optional(text),
  merchantOperatingCityId: optional(text),
  name: text,
  rules: optional(each(decodeRule)),
  subPlaceType: apiEnums.SubPlaceType.decodeSubPlaceType,
  ticketPlaceId: text,
  updatedAt: text,
});
/**
 * `ticketPlaceId` is required and ties the sub-place to its place; `enforcedTicketPlaceId` is a
 * separate field that may be missing.
 */
export type TicketSubPlace = Value<typeof decodeTicketSubPlace>;

/**
 * The sub-places come beside the place, not within it, so code that hands on `ticketPlace` alone
 * loses them.
 */
export const decodeTicketPlaceResp = record({
  subPlaces: each(decodeTicketSubPlace),
  ticketPlace: decodeTicketPlace,
});
export type TicketPlaceResp = Value<typeof decodeTicketPlaceResp>;
