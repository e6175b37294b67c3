import assert from 'node:assert/strict';
import { rideWay } from './ride-way';
import { pressingAny } from './ticket-ways';
import type { Rider, Way } from './way';

const [pickup, fares] = rideWay.steps;

async function typeCode(rider: Rider) {
  if (!(await rider.sees('coupon-sheet-input'))) await rider.press('enter-coupon-button');
  await rider.type('coupon-sheet-input', 'CITY20');
  await rider.press('coupon-sheet-apply-button');
}

/** A ride that is booked with a code, which the backend has to learn of. */
export const couponWay: Way = {
  name: 'a ride with a coupon',
  story: 'home',
  steps: [
    ...(pickup && fares ? [pickup, fares] : []),
    { name: 'coupon', go: typeCode, seen: /^You pay ₹/ },
    {
      name: 'looking for a driver',
      before: rider => rider.turn('setNobodyAnswers', true),
      go: rider => rider.slide('slide-to-confirm'),
      seen: 'looking-for-rides',
    },
    // A request that got no answer shows as the same search, and is made again.
    { name: 'drivers are asked', seen: 'search-header' },
  ],
  async atEnd(rider) {
    const { offerId, made } = (await rider.turn('askedFor')) as { offerId?: string; made: number };
    assert.deepEqual([offerId, made], ['city20', 1]);
  },
};

const COLLECT = 'collect_referral_earning_got_it';

/** The earnings come with the profile, which the screen fetches whenever it opens. */
async function openInvitations(rider: Rider) {
  if (await rider.sees('header-back')) await rider.press('header-back');
  await rider.turn('openScreen', 'referralScreen');
}

async function verifyId(rider: Rider) {
  if (!(await rider.sees('collect_referral_earning_upi_id'))) await rider.press('referral_earnings_open');
  await rider.type('collect_referral_earning_upi_id', '');
  await rider.type('collect_referral_earning_upi_id', 'asha@upi');
  await rider.press('collect_referral_earning_verify_upi');
}

/** Earnings go only to an id that the backend holds. */
export const payoutWay: Way = {
  name: 'collecting earnings',
  story: 'invite',
  steps: [
    { name: 'the rider’s earnings', go: openInvitations, seen: 'referral_earnings_open' },
    { name: 'UPI id', go: verifyId, seen: /^This UPI ID is verified$/ },
    { name: 'told where the money goes', go: pressingAny(COLLECT), seen: 'referral-payment' },
  ],
  async atEnd(rider) {
    assert.equal(await rider.turn('payoutId'), 'asha@upi');
  },
};
