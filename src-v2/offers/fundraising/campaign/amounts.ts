import { fieldsOf } from '@/api/codec/decoder';
import type { ContributableGoal } from './goals';

// Riders give whole rupees; the health service counts paise.

export const PRESET_TIP_AMOUNTS: readonly number[] = [5, 10, 15];
const DEFAULT_TIP_AMOUNT = 5;

export const paiseToRupees = (paise: number) => Math.floor(paise / 100);
export const rupeesToPaise = (rupees: number) => Math.round(rupees * 100);

type GoalAmounts = Pick<
  ContributableGoal,
  'target_amount' | 'self_accumulated' | 'sponsor_accumulated' | 'others_accumulated'
>;

const savedPaise = (goal: GoalAmounts) =>
  goal.self_accumulated.value + goal.sponsor_accumulated.value + goal.others_accumulated.value;

/** Percent of the goal that is reached, with what the rider gives on this ride. */
export function goalProgressPercent(goal: GoalAmounts, contributedRupees: number): number {
  const target = goal.target_amount.value;
  if (target <= 0) return 0;
  const funded = savedPaise(goal) + Math.max(0, contributedRupees) * 100;
  return Math.min(100, Math.max(0, Math.round((funded / target) * 100)));
}

export const goalFundedRupees = (goal: GoalAmounts, contributedRupees: number) =>
  paiseToRupees(savedPaise(goal)) + Math.max(0, contributedRupees);

/** The amounts that the service suggests in the goal's own currency, else the usual ones. */
export function goalPresetAmounts(
  goal: Pick<ContributableGoal, 'currency' | 'contribution_presets'>,
): readonly number[] {
  const { contribution_presets: presets } = goal;
  const amounts = (Array.isArray(presets) ? presets : [])
    .map(fieldsOf)
    .filter(({ value, currency }) => Number.isFinite(value) && currency === goal.currency)
    .map(({ value }) => paiseToRupees(value as number))
    .filter(rupees => rupees >= 1);
  return amounts.length > 0 ? [...new Set(amounts)].sort((a, b) => a - b) : PRESET_TIP_AMOUNTS;
}

export const defaultTipAmount = (presets: readonly number[]) => presets[0] ?? DEFAULT_TIP_AMOUNT;
export const filterPresetAmounts = (presets: readonly number[], maximum: number | null) =>
  maximum === null ? presets : presets.filter(amount => amount <= maximum);
