/*
 * Puts the coupon and payout ways through the shared fault check.
 */
import { everyCallFailsOnce } from '@/testing/every-call-fails-once';
import { couponWay, payoutWay } from '@/testing/ways/offer-ways';

everyCallFailsOnce(couponWay);
everyCallFailsOnce(payoutWay);
