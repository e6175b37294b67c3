/*
 * Reads the list of vouchers that a rider has unlocked. The record of one voucher stays private,
 * and other modules get the list decoder and the derived type.
 */
import type { Value } from '../../codec/decoder';
import { answerList } from '../../codec/lists';
import { optional, record } from '../../codec/record';
import { anyJson, text } from '../../codec/scalars';
import { apiEnums } from '../../enums/api-enums';

/** A voucher that the rider has unlocked. What screens show of it is in its presentation. */
const decodeRewardUnlockSummary = record({
  campaignName: text,
  claimedAt: optional(text),
  cohortName: text,
  couponCode: optional(text),
  couponValidTill: optional(text),
  presentation: optional(anyJson),
  redemptionTargetType: apiEnums.RedemptionTargetType.decodeRedemptionTargetType,
  redemptionTargetUrl: optional(text),
  rewardImageUrl: optional(text),
  rewardTitle: text,
  sponsorLogoUrl: optional(text),
  sponsorName: text,
  status: apiEnums.UnlockStatus.decodeUnlockStatus,
  unlockId: text,
  unlockedAt: text,
});
/**
 * `presentation` is any JSON, so code that shows it must check its shape first.
 */
export type RewardUnlockSummary = Value<typeof decodeRewardUnlockSummary>;

/**
 * The answer is the list itself, not a record that holds it.
 */
export const decodeRewardUnlockSummaryArray = answerList('rewardUnlockSummary', decodeRewardUnlockSummary);
