/*
 * Finds the insurance goal that a ride's driver saves for and carries a rider's contribution to it
 * through two services. start() mints a token, lists the goals and keeps the chosen one as the
 * campaign's state, which the later steps read and replace through hold(). contribute() first
 * announces the amount to the health service, renewing the token where needed, and then puts it on
 * the ride through the backend. Failures come back as results with a reason and are not thrown, so
 * callers look at `ok`.
 */
import { logEvent } from '@/app/analytics/log-event';
import { watchPress } from '@/app/async/watch-press';
import { isUnanswered, isUnauthorized, isUnreadable } from '@/app/http/api-error';
import { logger } from '@/app/log/logger';
import { dispatch } from '@/app/store/store';
import { untilAnswered } from '@/payments/lost-answers/until-answered';
import { goalPresetAmounts, paiseToRupees } from './amounts';
import { isContributorTokenStale, mintedNow, mintToken } from './contributor-token';
import { describeError } from './describe-error';
import { fundraisingApi } from './fundraising-endpoints';
import {
  type ContributableGoal,
  createTipIntent,
  type FundraisingRequestPolicy,
  listContributableGoals,
  pickInsuranceGoal,
} from './goals';
import { getSuveloBaseUrl, SuveloHttpError, SuveloTimeoutError } from './health-service';

/**
 * Holds while neither the goal nor an announcement's answer has named a maximum.
 */
const FALLBACK_MAX_TIP_RUPEES = 50;
const CATEGORY = 'Fundraising';

/** What is known of the goal that a ride's driver saves for. */
export interface FundraisingCampaignState {
  goal: ContributableGoal;
  contributorToken: string;
  /**
   * By the device's own clock, like the time it is compared with, so a clock that is set wrong but
   * runs evenly does no harm.
   */
  mintedAtMs: number;
  ttlMs: number;
  /**
   * Whole rupees, rounded down: a maximum of 850 paise allows ₹8.
   */
  maxTipRupees: number;
  presetAmounts: readonly number[];
}

/**
 * add_tip_unanswered stands apart from add_tip_failed because the contribution may be on the ride
 * although no answer came.
 */
type FailureReason =
  | 'no_campaign'
  | 'token_not_enabled'
  | 'token_refresh_failed'
  | 'intent_timeout'
  | 'intent_failed'
  | 'over_max'
  | 'add_tip_failed'
  | 'add_tip_unanswered';

interface Failed {
  ok: false;
  reason: FailureReason;
  /** For the log. */
  detail: string;
  /** What is allowed, where the amount was above it. */
  maxTipRupees?: number;
}
export type ContributionResult = { ok: true } | Failed;
/**
 * Carries the maximum along, so that contribute can compare the amount with the newest one.
 */
type Announced = { ok: true; maxTipRupees: number } | Failed;

/**
 * Both checks are needed: just a refusal by the health service itself is a reason to mint another
 * token.
 */
const isSuveloUnauthorized = (error: unknown) => error instanceof SuveloHttpError && isUnauthorized(error);

/** Looks for an insurance goal of the ride's driver. Whatever goes wrong, the ride simply shows none. */
async function findCampaign(rideId: string, policy: FundraisingRequestPolicy) {
  // The void makes this return undefined, so `return hide(...)` both logs the reason and ends the
  // search without a campaign.
  const hide = (why: string) => void logger.logDebug(`[Fundraising] ${why} — card hidden`, CATEGORY);
  if (!getSuveloBaseUrl()) return hide('no health service');
  try {
    const mint = await mintToken(rideId, policy.timeoutMs);
    // A refusal is an answer, not an error: the token was empty or the contributor's status is not
    // the enabled one.
    if ('refusal' in mint) return hide(`contributor ${mint.refusal}`);
    const goals = await listContributableGoals(mint.token, policy);
    const goal = pickInsuranceGoal(goals);
    if (!goal) return hide(`no insurance goal for driver (${goals.length} contributable)`);
    const { max_contribution_amount: maximum } = goal;
    return {
      goal,
      ...mintedNow(mint.token),
      maxTipRupees: maximum ? paiseToRupees(maximum.value) : FALLBACK_MAX_TIP_RUPEES,
      presetAmounts: goalPresetAmounts(goal),
    };
  } catch (error) {
    // A failed request ends here and the function returns undefined, just as after hide, so
    // start() has one case to handle.
    const detail = describeError(error);
    logger.logWarnWithPayload(`[Fundraising] campaign bootstrap failed: ${detail}`, CATEGORY, {
      detail,
      rideId,
    });
  }
}

/**
 * One ride's campaign, from the first token to the contribution on the ride. `onChange` hears what is known,
 * until the campaign is ended; a contribution that is under way then still comes to its end.
 */
export function createCampaign(
  rideId: string,
  policy: FundraisingRequestPolicy,
  onChange: (campaign: FundraisingCampaignState) => void,
) {
  let campaign: FundraisingCampaignState | undefined;
  // Stops news to the owner, not requests: a contribution that is under way goes on with the
  // values it already has.
  let hasEnded = false;

  function hold(next: FundraisingCampaignState | undefined) {
    // With no campaign found, or after the end, the state stays as it was and onChange is not
    // called.
    if (!next || hasEnded) return;
    campaign = next;
    onChange(next);
  }
  // Builds a new object, so a state that was handed out earlier doesn't change under its holder.
  // Before a campaign is found there is nothing to change.
  const change = (news: Partial<FundraisingCampaignState>) => hold(campaign && { ...campaign, ...news });

  function failed(label: string, reason: FailureReason, detail: string): Failed {
    logger.logWarnWithPayload(`[Fundraising] ${label}: ${detail}`, CATEGORY, { reason, detail, rideId });
    return { ok: false, reason, detail };
  }

  async function freshToken(
    held: FundraisingCampaignState,
    isForced: boolean,
  ): Promise<{ token: string } | Failed> {
    // A forced call skips the age check, because the service has just refused a token that looked
    // fresh by its age.
    if (!isForced && !isContributorTokenStale(held.mintedAtMs, held.ttlMs, Date.now()))
      return { token: held.contributorToken };
    try {
      const mint = await mintToken(rideId, policy.timeoutMs);
      if (!('refusal' in mint)) {
        // Stores the token together with its new start time and lifetime, so that the next
        // contribution can use it without minting again.
        change(mintedNow(mint.token));
        return mint;
      }
      return mint.refusal === 'empty token'
        ? failed('token refresh', 'token_refresh_failed', mint.refusal)
        : failed('token refresh blocked', 'token_not_enabled', mint.refusal);
    } catch (error) {
      return failed('token refresh failed', 'token_refresh_failed', describeError(error));
    }
  }

  /**
   * Announces a contribution to the health service. Gives the largest one that is allowed now, or
   * "unauthorized" when the service refused the token.
   */
  async function announce(rupees: number, isForced: boolean): Promise<Announced | 'unauthorized'> {
    if (!campaign) return { ok: false, reason: 'no_campaign', detail: 'no campaign for ride' };
    const { goal } = campaign;
    const minted = await freshToken(campaign, isForced);
    if ('reason' in minted) return minted;
    try {
      const maximum = await createTipIntent({ token: minted.token, goal, rideId, rupees, policy });
      // Keeps the new maximum for later and tells the owner, even if this contribution turns out
      // to be above it.
      if (maximum !== undefined) change({ maxTipRupees: paiseToRupees(maximum) });
      // The maximum is worked out from the answer and not read back from the state, since the
      // state no longer changes once the campaign has ended.
      return {
        ok: true,
        maxTipRupees: maximum === undefined ? campaign.maxTipRupees : paiseToRupees(maximum),
      };
    } catch (error) {
      // Not logged as a failure yet: the caller decides, as a first refusal can still be mended
      // with a new token.
      if (isSuveloUnauthorized(error)) return 'unauthorized';
      const reason = error instanceof SuveloTimeoutError ? 'intent_timeout' : 'intent_failed';
      return failed(`tip-intent(₹${rupees}) failed`, reason, describeError(error));
    }
  }

  async function announceWithValidToken(rupees: number): Promise<Announced> {
    const first = await announce(rupees, false);
    if (first !== 'unauthorized') return first;
    logger.logWarnWithPayload(
      '[Fundraising] tip-intent 401 on a token we judged fresh — re-minting and retrying',
      CATEGORY,
      { reason: 'token_rejected', rideId },
    );
    // The second and last try. Another refusal becomes a plain failure, so a service that rejects
    // every token can't cause an endless loop.
    const second = await announce(rupees, true);
    const recovered = second !== 'unauthorized' && second.ok;
    // Sent for both outcomes; `recovered` is true only if the second announcement was accepted.
    logEvent('VR_FUNDRAISING_TOKEN_REAUTH', { rideId, amount: rupees, recovered });
    if (second !== 'unauthorized') return second;
    return failed(`tip-intent(₹${rupees}) rejected again`, 'intent_failed', '401 after re-mint');
  }

  async function addTip(rupees: number): Promise<ContributionResult> {
    const { fundraisingAddTip } = fundraisingApi.endpoints;
    try {
      // The callback dispatches a new request each time it is run, and unwrap turns an error
      // result into a throw. Sending it again doesn't add up, since a contribution replaces the
      // one before.
      await untilAnswered(() =>
        dispatch(fundraisingAddTip.initiate({ rideId, rupees }, { track: false })).unwrap(),
      );
      return { ok: true };
    } catch (error) {
      // An answer that came but couldn't be read counts as failed, not as unanswered.
      const isUnknown = !isUnreadable(error) && isUnanswered(error);
      const reason = isUnknown ? 'add_tip_unanswered' : 'add_tip_failed';
      return failed(`addTip(${rupees}) failed`, reason, describeError(error));
    }
  }

  return {
    async start() {
      hold(await findCampaign(rideId, policy));
    },

    /** The health service hears of a contribution before it is put on the ride. */
    async contribute(rupees: number): Promise<ContributionResult> {
      // Has to be taken before the first await, so that the check below covers the whole time the
      // announcement took.
      const isStillMeant = watchPress();
      const intent = await announceWithValidToken(rupees);
      if (!intent.ok) return intent;
      // The announcement went through, but nothing is put on the ride.
      if (!isStillMeant()) return failed('blocked', 'intent_timeout', 'answered too late');
      const { maxTipRupees } = intent;
      // An amount equal to the maximum passes. With a maximum of ₹8, 8 goes on and 10 stops here,
      // with the 8 in the result for the caller to show.
      if (rupees > maxTipRupees)
        return {
          ...failed('blocked', 'over_max', `₹${rupees} over intent max ₹${maxTipRupees}`),
          maxTipRupees,
        };
      return addTip(rupees);
    },

    // Needs no campaign and no token, so it also works when start() found nothing.
    removeContribution: () => addTip(0),

    end() {
      hasEnded = true;
    },
  };
}
