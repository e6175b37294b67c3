import type { Value } from '../../codec/decoder';
import { each } from '../../codec/lists';
import { optional, record } from '../../codec/record';
import { number, text } from '../../codec/scalars';
import { apiEnums } from '../../enums/api-enums';

/** Money that offers or invitations earned, on its way to the rider's UPI id. */
const decodePayoutItem = record({
  amount: number,
  orderId: text,
  payoutAt: text,
  payoutStatus: apiEnums.PayoutStatus.decodePayoutStatus,
  vpa: optional(text),
});
export type PayoutItem = Value<typeof decodePayoutItem>;

export const decodePayoutHistory = record({ history: each(decodePayoutItem) });
export type PayoutHistory = Value<typeof decodePayoutHistory>;
