import type { Decoder, Value } from '../../codec/decoder';
import { optional, record } from '../../codec/record';
import { boolean, int, number, text, texts } from '../../codec/scalars';
import { apiEnums } from '../../enums/api-enums';
import { decodePriceAPIEntity } from '../money/money';
import { decodeFRFSStationAPI } from './transit-stops';

/** One ride without a change on a metro or suburban leg. `subOrder` is its place within the leg. */
export const decodeLegRouteInfo = record({
  allAvailableRoutes: texts,
  destinationStop: decodeFRFSStationAPI,
  frequency: optional(int),
  lineColor: optional(text),
  lineColorCode: optional(text),
  originStop: decodeFRFSStationAPI,
  platformNumber: optional(text),
  routeCode: text,
  subOrder: optional(int),
  trackingStatus: optional(apiEnums.TrackingStatus.decodeTrackingStatus),
  trackingStatusLastUpdatedAt: optional(text),
  trainNumber: optional(text),
});
export type LegRouteInfo = Value<typeof decodeLegRouteInfo>;

export const decodeLegServiceTier = record({
  fare: decodePriceAPIEntity,
  quoteId: text,
  serviceTierDescription: text,
  serviceTierName: text,
  serviceTierType: apiEnums.FRFSServiceTierType.decodeFRFSServiceTierType,
  trainTypeCode: optional(text),
  via: optional(text),
});
export type LegServiceTier = Value<typeof decodeLegServiceTier>;

const decodeQuoteCategoryMetadata = record({ code: text, description: text, title: text, tnc: text });
export type QuoteCategoryMetadata = Value<typeof decodeQuoteCategoryMetadata>;

const categoryOf = <Name extends string>(categoryName: Decoder<Name>) =>
  record({
    categoryId: text,
    categoryMeta: optional(decodeQuoteCategoryMetadata),
    categoryName,
    categoryOfferedPrice: decodePriceAPIEntity,
    categoryPrice: decodePriceAPIEntity,
    categorySelectedQuantity: optional(int),
    seatIds: optional(texts),
    seatLabels: optional(texts),
  });

/** Passengers of one kind (adults, children …) with the price that each of them pays. */
export const decodeCategoryInfoResponse = categoryOf(
  apiEnums.FRFSQuoteCategoryType.decodeFRFSQuoteCategoryType,
);
/**
 * On a leg, also passengers of a kind that this version doesn't know: they have
 * paid, and count on the ticket.
 */
export const decodeLegCategory = categoryOf(text);
export type CategoryInfoResponse = Value<typeof decodeLegCategory>;

const decodeFRFSDiscountRes = record({
  code: text,
  description: text,
  eligibility: boolean,
  price: decodePriceAPIEntity,
  title: text,
  tnc: text,
});
export type FRFSDiscountRes = Value<typeof decodeFRFSDiscountRes>;

export const decodeLegRefundInfo = record({
  amount: number,
  arn: optional(text),
  completedAt: optional(text),
  createdAt: text,
  id: text,
  status: apiEnums.RefundStatus.decodeRefundStatus,
  updatedAt: text,
});
export type LegRefundInfo = Value<typeof decodeLegRefundInfo>;
