import type { OfferRespAPIEntity } from '@/api/entities/money/offers';
import type { UsedOfferAPIEntity } from '@/api/entities/money/used-offers';
import { rideOffers } from '@/api/samples/bookings';
import { toOfferCardItem } from '../available/offer-card-item';
import { toMilestoneBadges, toOfferMilestones, toUsedOfferMilestones } from './milestones';

const offer = rideOffers[0] as OfferRespAPIEntity;
const unlocked = (made: ReturnType<typeof toOfferMilestones>) =>
  made && [made.steps.filter(step => step.unlocked).length, made.steps.length];

test.each([
  [{ maxApplyCount: 5, appliedCount: 7 }, [5, 5]],
  [{ maxApplyCount: 5, appliedCount: undefined }, [0, 5]],
  [{ maxApplyCount: 3.9, appliedCount: -2 }, [0, 3]],
  [{ maxApplyCount: 0 }, undefined],
  [{ maxApplyCount: undefined }, undefined],
  [{ maxApplyCount: 1e9 }, undefined],
  [{ maxApplyCount: 5, showMilestoneCard: false }, undefined],
])('an offer with %j has so many steps unlocked: %j', (caps, steps) => {
  expect(unlocked(toOfferMilestones({ ...offer, ...caps }))).toEqual(steps);
});

test('the steps of a cashback tell their sums, those of a discount none', () => {
  const used = { ...offer, maxApplyCount: 4, appliedCount: 2, amountSaved: 12.5 };
  const sumsOf = (offerType: 'CASHBACK' | 'DISCOUNT') => {
    const { steps = [], completedMessage } = toOfferCardItem({ ...used, offerType }).milestones ?? {};
    return [steps[1]?.message, completedMessage];
  };
  expect(sumsOf('CASHBACK')).toEqual(['₹25 of ₹50 cashback earned', 'All ₹50 cashback earned']);
  expect(sumsOf('DISCOUNT')).toEqual(['', undefined]);
});

test('a used offer tells what each step was worth on average', () => {
  const used = { maxApplyCount: 3, appliedCount: 1, totalAppliedCount: 3, totalCashbackAmount: 100 };
  const made = toUsedOfferMilestones(used as UsedOfferAPIEntity);
  expect(made?.steps.map(({ message }) => message.match(/[\d.]+/)?.[0])).toEqual(['33.33', '66.67', '100']);
  expect(toUsedOfferMilestones({ ...used, maxApplyCount: 1 } as UsedOfferAPIEntity)).toBeUndefined();
});

test.each([
  [2, 4, ['done', 'done', 'current', 'locked']],
  [4, 4, ['done', 'done', 'done', 'done']],
  [1, Number.NaN, []],
  [1, 1e12, []],
])('%d of %d rides are shown as %j', (completed, total, badges) => {
  expect(toMilestoneBadges(completed, total)).toEqual(badges);
});
