import { decoder, isObject, type Value } from '../../codec/decoder';
import { answerList, each, goodOnes, list } from '../../codec/lists';
import { orStandIn } from '../../codec/read-answer';
import { optional, record, withDefault } from '../../codec/record';
import { boolean, int, number, text } from '../../codec/scalars';
import { union } from '../../codec/union';
import { apiEnums } from '../../enums/api-enums';
import { decodeCumulativeOfferResp } from '../money/combined-offers';

const { decodeMultimodalPassListStatus } = apiEnums.MultimodalPassListStatus;
const { decodePassEnum } = apiEnums.PassEnum;

const decodePassCategoryAPIEntity = record({ description: text, id: text, name: text });
export type PassCategoryAPIEntity = Value<typeof decodePassCategoryAPIEntity>;

const decodePassTypeAPIEntity = record({
  catchline: optional(text),
  description: optional(text),
  id: text,
  name: optional(text),
  passEnum: optional(decodePassEnum),
  title: text,
});
export type PassTypeAPIEntity = Value<typeof decodePassTypeAPIEntity>;

/**
 * The tag decides what the number means: 20 is an amount under `FixedSaving` and a share under
 * `PercentageSaving`. `FullSaving` needs no number.
 */
const decodeBenefit = union('tag', 'contents', {
  FixedSaving: number,
  FullSaving: null,
  PercentageSaving: number,
});

const { decodePassDocumentType } = apiEnums.PassDocumentType;

/**
 * Shared by the pass on sale and the held pass. The held one names `documentsRequired` again after
 * the spread, and that order matters: with the spread last, the strict list would win.
 */
const pass = {
  amount: number,
  originalAmount: optional(number),
  autoApply: boolean,
  benefit: optional(decodeBenefit),
  benefitDescription: text,
  code: text,
  documentsRequired: list(decodePassDocumentType),
  eligibility: boolean,
  id: text,
  maxDays: optional(int),
  maxTrips: optional(int),
  name: optional(text),
  description: optional(text),
  offer: optional(decodeCumulativeOfferResp),
  savings: optional(number),
  vehicleServiceTierType: list(apiEnums.FRFSServiceTierType.decodeFRFSServiceTierType),
};
/** A pass on sale. `benefitDescription` lists its benefits, with commas between them. */
const decodePassAPIEntity = record(pass);
/** A pass that is paid for is good, whatever documents a newer backend has asked for. */
const decodeHeldPass = record({ ...pass, documentsRequired: each(decodePassDocumentType) });
export type PassAPIEntity = Value<typeof decodePassAPIEntity>;

/**
 * Types and passes lie side by side under one category. A pass on sale has no field that names its
 * type.
 */
const decodePassInfoAPIEntity = record({
  passCategory: decodePassCategoryAPIEntity,
  passTypes: each(decodePassTypeAPIEntity),
  passes: each(decodePassAPIEntity),
});
export type PassInfoAPIEntity = Value<typeof decodePassInfoAPIEntity>;
export const decodePassInfoAPIEntityArray = answerList('passInfoAPIEntity', decodePassInfoAPIEntity);

/**
 * `arn` and `completedAt` may be absent, so a refund can be shown before it has completed.
 */
const decodeRefundAPIEntity = record({
  amount: number,
  arn: optional(text),
  completedAt: optional(text),
  createdAt: text,
  id: text,
  status: apiEnums.RefundStatus.decodeRefundStatus,
  updatedAt: text,
});
export type RefundAPIEntity = Value<typeof decodeRefundAPIEntity>;

/**
 * Shared by the purchase history and the renewals, which replace only `status`. The dates stay
 * texts, and their order is not checked.
 */
const transaction = {
  id: text,
  amount: number,
  endDate: text,
  passName: optional(text),
  passCode: text,
  createdAt: text,
  refunds: optional(each(decodeRefundAPIEntity)),
  startDate: text,
  status: decodeMultimodalPassListStatus,
  passType: optional(decodePassEnum),
};
/** One purchase or renewal of a pass. */
const decodePurchasedPassTransactionAPIEntity = record(transaction);
export type PurchasedPassTransactionAPIEntity = Value<typeof decodePurchasedPassTransactionAPIEntity>;
export const decodePurchasedPassTransactionAPIEntityArray = answerList(
  'purchasedPassTransactionAPIEntity',
  decodePurchasedPassTransactionAPIEntity,
);

/**
 * `passDetails` uses the held-pass decoder. The one for passes on sale would make a paid pass
 * depend on its document types being known.
 */
const decodePassDetailsAPIEntity = record({
  category: decodePassCategoryAPIEntity,
  passDetails: decodeHeldPass,
  passType: decodePassTypeAPIEntity,
});
export type PassDetailsAPIEntity = Value<typeof decodePassDetailsAPIEntity>;

/**
 * A later period of a pass is paid for, whatever a newer backend calls its status. Left
 * out, its days would be sold again.
 */
const decodeRenewal = record({
  ...transaction,
  status: decoder({
    ...decodeMultimodalPassListStatus,
    // A known status is returned unchanged. An unknown text makes the inner read give nothing, so
    // `??` falls through to 'PreBooked'. A number or null gives undefined, which counts as
    // unreadable, and `goodOnes` then leaves out that renewal but keeps the pass.
    read: json =>
      decodeMultimodalPassListStatus.read(json) ?? (typeof json === 'string' ? 'PreBooked' : undefined),
  }),
});

/**
 * Fields with a default may be missing from an answer: flags become false and `futureRenewals` an
 * empty list. A missing `tripsLeft` has no default, so it must not be taken for zero trips.
 */
const purchasedPass = record({
  daysToExpire: int,
  deviceMismatch: boolean,
  deviceSwitchAllowed: boolean,
  expiryDate: text,
  id: text,
  lastVerifiedVehicleNumber: optional(text),
  passEntity: decodePassDetailsAPIEntity,
  passNumber: text,
  profilePicture: optional(text),
  passPhotoMediaId: optional(text),
  purchaseDate: text,
  startDate: text,
  /**
   * A pass that is listed is held, whatever a newer backend calls its status.
   * Left out, it would be sold again.
   */
  status: orStandIn(decodeMultimodalPassListStatus, 'Active'),
  tripsLeft: optional(int),
  isAutoVerified: withDefault(boolean, false),
  futureRenewals: withDefault(goodOnes(decodeRenewal), []),
  isPreferredSourceAndDestinationSet: withDefault(boolean, false),
  photoChangedCount: optional(int),
  maxPhotoChangeConfigCount: optional(int),
  photoUploadTimeLimit: optional(text),
});

/** A pass that the rider holds. Older backends call `isAutoVerified` "isAutoActivated". */
export const decodePurchasedPassAPIEntity = decoder({
  ...purchasedPass,
  // The old value goes first so that the answer's own `isAutoVerified` overrides it. With only
  // `isAutoActivated: true` the result is true; with `isAutoVerified: false` beside it, false.
  // Anything but an object is passed on untouched, for the inner decoder to refuse.
  read: json => purchasedPass.read(isObject(json) ? { isAutoVerified: json.isAutoActivated, ...json } : json),
});
export type PurchasedPassAPIEntity = Value<typeof decodePurchasedPassAPIEntity>;
/**
 * Built on the wrapped decoder, so the older field name is understood in lists too.
 */
export const decodePurchasedPassAPIEntityArray = answerList(
  'purchasedPassAPIEntity',
  decodePurchasedPassAPIEntity,
);
