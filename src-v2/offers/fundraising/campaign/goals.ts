import { fieldsOf, itemsOf, type Value } from '@/api/codec/decoder';
import { optional, record } from '@/api/codec/record';
import { anyJson, number, text } from '@/api/codec/scalars';
import { url } from '@/app/http/address';
import type { resolveFundraisingRequestPolicy } from '@/app/http/timeouts';
import { rupeesToPaise } from './amounts';
import { suveloHeaders, suveloRequest } from './health-service';

export type FundraisingRequestPolicy = ReturnType<typeof resolveFundraisingRequestPolicy>;

const INSURANCE_BENEFIT_TYPE = 'INSURANCE_POLICY';

/** In paise. */
const goalAmount = record({ value: number, currency: optional(text) });

/** What a driver saves for. A goal that lacks an amount can't be shown, so it doesn't decode. */
const decodeContributableGoal = record({
  id: text,
  status: optional(text),
  currency: optional(text),
  purpose_details: optional(record({ benefit_type: optional(text) })),
  target_amount: goalAmount,
  self_accumulated: goalAmount,
  sponsor_accumulated: goalAmount,
  others_accumulated: goalAmount,
  max_contribution_amount: optional(goalAmount),
  contribution_presets: optional(anyJson),
});
export type ContributableGoal = Value<typeof decodeContributableGoal>;

const isInsuranceGoal = (goal: Pick<ContributableGoal, 'purpose_details'>) =>
  goal.purpose_details?.benefit_type === INSURANCE_BENEFIT_TYPE;

/** The driver's insurance goal, if there is one among all goals: one that runs goes before others. */
export function pickInsuranceGoal(listed: readonly unknown[]): ContributableGoal | undefined {
  const goals = listed.map(decodeContributableGoal.read).filter(goal => goal && isInsuranceGoal(goal));
  return goals.find(goal => goal?.status === 'ACTIVE') ?? goals[0];
}

/** All goals that the token's bearer can give to, as they came. */
export async function listContributableGoals(token: string, policy: FundraisingRequestPolicy) {
  const answer = await suveloRequest('/goals/contributable', {
    method: 'GET',
    headers: suveloHeaders(token),
    timeoutMs: policy.timeoutMs,
    retries: policy.goalsRetries,
  });
  return itemsOf(fieldsOf(answer).data);
}

interface TipIntentRequest {
  token: string;
  goal: ContributableGoal;
  rideId: string;
  rupees: number;
  policy: FundraisingRequestPolicy;
}

/** Announces a contribution. Gives the largest one that is allowed, in paise, where the service says so. */
export async function createTipIntent({ token, goal, rideId, rupees, policy }: TipIntentRequest) {
  const amount = { value: rupeesToPaise(rupees), currency: goal.currency || 'INR' };
  const answer = await suveloRequest(url`/goals/${goal.id}/contribution/tip/indirect`, {
    method: 'POST',
    headers: suveloHeaders(token),
    body: JSON.stringify({ external_reference_id: rideId, amount }),
    timeoutMs: policy.timeoutMs,
    retries: policy.tipIntentRetries,
  });
  return goalAmount.read(fieldsOf(answer).max_amount)?.value;
}
