import type { Value } from '../../codec/decoder';
import { each } from '../../codec/lists';
import { optional, record } from '../../codec/record';
import { boolean, int, text } from '../../codec/scalars';
import { apiEnums } from '../../enums/api-enums';

/** A topic on which support can be asked, or a page of answers. */
const decodeIssueCategoryRes = record({
  allowedRideStatuses: optional(each(apiEnums.RideStatus.decodeRideStatus)),
  category: text,
  categoryType: apiEnums.CategoryType.decodeCategoryType,
  /** False keeps the topic away from the CRM. */
  enableKapture: optional(boolean),
  isRideRequired: boolean,
  isTicketRequired: boolean,
  issueCategoryId: text,
  label: text,
  logoUrl: text,
  /** Seconds. */
  maxAllowedRideAge: optional(int),
});
export type IssueCategoryRes = Value<typeof decodeIssueCategoryRes>;

export const decodeIssueCategoryListRes = record({
  categories: each(decodeIssueCategoryRes),
  /** The support bot serves this rider. */
  tovikEnabled: optional(boolean),
});
export type IssueCategoryListRes = Value<typeof decodeIssueCategoryListRes>;
