/*
 * Ties one campaign to the ride on screen and turns its state into texts and numbers ready to
 * show. The effect creates a campaign for each ride id and starts it once the first content frame
 * is drawn; its news lands in state and causes a render. The returned actions go to the campaign
 * that is current when they are called.
 */
import { useEffect, useRef, useState } from 'react';
import { resolveFundraisingRequestPolicy } from '@/app/http/timeouts';
import { whenFirstContentFrameDrawn } from '@/app/launch/first-frame';
import { store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { formatCurrencyWithSymbol } from '@/i18n/formats/money';
import { goalFundedRupees, goalProgressPercent, PRESET_TIP_AMOUNTS, paiseToRupees } from './amounts';
import { type ContributionResult, createCampaign, type FundraisingCampaignState } from './campaign';

const noCampaign: ContributionResult = { ok: false, reason: 'no_campaign', detail: 'no ride' };

interface FundraisingRide {
  /** Without one, nothing is asked for. */
  rideId?: string;
  /** What the rider gives on this ride so far. */
  contributedRupees: number;
}

/** The health-insurance goal of a ride's driver, and how to give to it. */
export function useFundraisingCampaign({ rideId, contributedRupees }: FundraisingRide) {
  // Kept with its ride id, so that news of one ride can't pass for another's.
  const [known, setKnown] = useState<{ rideId: string; campaign: FundraisingCampaignState }>();
  // A ref, because replacing the campaign needs no render of its own.
  const running = useRef<ReturnType<typeof createCampaign>>(undefined);

  useEffect(() => {
    if (!rideId) return;
    // Read from the store once per ride; a later change of the config doesn't restart the
    // campaign.
    const policy = resolveFundraisingRequestPolicy(selectAppConfig(store.getState()).constants);
    const run = createCampaign(rideId, policy, campaign => setKnown({ rideId, campaign }));
    running.current = run;
    const stopWaiting = whenFirstContentFrameDrawn(() => void run.start());
    return () => {
      // Covers both cases: a start that is still waiting, and a campaign that already runs and
      // must send no more news.
      stopWaiting();
      run.end();
      running.current = undefined;
    };
  }, [rideId]);

  // After a change of ride, the state still holds the old one until news comes. The comparison
  // hides it from the very first render.
  const campaign = known && known.rideId === rideId ? known.campaign : undefined;
  const rupees = (amount: number) => formatCurrencyWithSymbol(amount, 'INR');
  return {
    available: campaign !== undefined,
    targetAmountDisplay: campaign ? rupees(paiseToRupees(campaign.goal.target_amount.value)) : '',
    fundedAmountDisplay: campaign ? rupees(goalFundedRupees(campaign.goal, contributedRupees)) : '',
    progressPercent: campaign ? goalProgressPercent(campaign.goal, contributedRupees) : 0,
    maxTipRupees: campaign?.maxTipRupees ?? null,
    presetAmounts: campaign?.presetAmounts ?? PRESET_TIP_AMOUNTS,
    // Without a ride there is no campaign to ask, and the caller gets a no_campaign result instead
    // of undefined.
    contribute: async (amount: number) => (await running.current?.contribute(amount)) ?? noCampaign,
    removeContribution: async () => (await running.current?.removeContribution()) ?? noCampaign,
  };
}
