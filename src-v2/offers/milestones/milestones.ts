import type { OfferRespAPIEntity } from '@/api/entities/money/offers';
import type { UsedOfferAPIEntity } from '@/api/entities/money/used-offers';
import { CURRENCY_SYMBOL } from '@/config/running-edition';
import { shortAmount } from '@/i18n/formats/money';
import { getTranslationString } from '@/i18n/translate';
import { isMilestoneCardHidden } from '../fares/offer-fares';
import { milestoneTexts as texts } from './milestone-texts';

/** An offer that can be used more often than this shows no steps: so many would freeze the app. */
const MOST_STEPS = 1000;

export interface OfferMilestoneProgress {
  total: number;
  completed: number;
}

export interface MilestoneStep {
  unlocked: boolean;
  /** Empty when there is nothing to say. */
  message: string;
}

export interface OfferMilestones {
  steps: readonly MilestoneStep[];
  completedMessage?: string;
}

export type MilestoneBadge = 'done' | 'current' | 'locked';

const wholeWithin = (count: number, most: number) =>
  Number.isFinite(count) ? Math.min(Math.max(Math.floor(count), 0), most) : 0;

function progressOf(
  cap: number | undefined,
  count: number,
  leastCap: number,
): OfferMilestoneProgress | undefined {
  if (cap === undefined || !(cap >= leastCap && cap <= MOST_STEPS)) return undefined;
  const total = Math.floor(cap);
  return { total, completed: wholeWithin(count, total) };
}

export const toOfferMilestoneProgress = (offer: OfferRespAPIEntity | undefined) =>
  offer && !isMilestoneCardHidden(offer)
    ? progressOf(offer.maxApplyCount, offer.appliedCount ?? 0, 1)
    : undefined;

/** For an offer that is renewed each day or week, only the uses since then count. */
const toUsedOfferMilestoneProgress = (used: UsedOfferAPIEntity) =>
  progressOf(used.maxApplyCount, used.frequencyType ? used.appliedCount : used.totalAppliedCount, 2);

function milestonesOf(
  progress: OfferMilestoneProgress | undefined,
  amountPerStep = 0,
): OfferMilestones | undefined {
  if (!progress) return undefined;
  const { total, completed } = progress;
  const hasAmount = Number.isFinite(amountPerStep) && amountPerStep > 0;
  const symbol = CURRENCY_SYMBOL.value;
  const after = (steps: number) => shortAmount(amountPerStep * steps);
  const messageOf = (step: number) =>
    getTranslationString(texts.OfferMilestoneUnlockedAmount, [symbol, after(step), symbol, after(total)]);
  return {
    steps: Array.from({ length: total }, (_, i) => ({
      unlocked: i < completed,
      message: hasAmount ? messageOf(i + 1) : '',
    })),
    completedMessage: hasAmount
      ? getTranslationString(texts.OfferMilestoneCompletedAmount, [symbol, after(total)])
      : undefined,
  };
}

/** `cashbackPerStep` is what each use brings back; nothing for a discount, whose steps tell no sums. */
export const toOfferMilestones = (offer: OfferRespAPIEntity | undefined, cashbackPerStep?: number) =>
  milestonesOf(toOfferMilestoneProgress(offer), cashbackPerStep);

export function toUsedOfferMilestones(used: UsedOfferAPIEntity) {
  const { totalCashbackAmount = 0, totalAppliedCount } = used;
  const isEarned = totalCashbackAmount > 0 && totalAppliedCount > 0;
  return milestonesOf(
    toUsedOfferMilestoneProgress(used),
    isEarned ? totalCashbackAmount / totalAppliedCount : undefined,
  );
}

/** Steps from two bare counts. */
function stepsOf<Step>(
  completed: number,
  total: number,
  stepAt: (index: number, done: number) => Step,
): Step[] {
  const length = total <= MOST_STEPS ? wholeWithin(total, MOST_STEPS) : 0;
  const done = wholeWithin(completed, length);
  return Array.from({ length }, (_, index) => stepAt(index, done));
}

export const toMilestoneSteps = (completed: number, total: number): MilestoneStep[] =>
  stepsOf(completed, total, (index, done) => ({ unlocked: index < done, message: '' }));

/** @public No screen shows them. */
export const toMilestoneBadges = (completed: number, total: number): MilestoneBadge[] =>
  stepsOf(completed, total, (index, done) => (index < done ? 'done' : index === done ? 'current' : 'locked'));
