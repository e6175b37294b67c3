import { useState } from 'react';
import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { wait } from '@/app/async/wait';
import { isUnanswered } from '@/app/http/api-error';
import { logger } from '@/app/log/logger';
import { tellFailure } from '@/design/toast/tell-failure';
import { getJourneySignature } from '../../legs/leg-signature';
import { planningTexts } from '../planning-texts';
import { type LegChange, reloadJourney } from './leg-changes';

/** After this time a change shows in the journey, if it has reached the backend. */
const SHOWS_WITHIN_MS = 3000;

const isSameJourney = (stored: JourneyInfoResp, journey: JourneyInfoResp) =>
  getJourneySignature({ legs: [...stored.legs].sort((a, b) => a.order - b.order) }) ===
  getJourneySignature(journey);

/**
 * Changes a leg and returns the changed journey, or `undefined` if the journey
 * has stayed the same. Fails if the app can't find out which of the two is true.
 */
async function tryChange(journey: JourneyInfoResp, legOrder: number, change: LegChange) {
  const { journeyId } = journey;
  try {
    return await change({ journeyId, legOrder });
  } catch (error) {
    logger.error(`Error while changing leg ${legOrder} of journey ${journeyId}`, error);
    // Perhaps only the answer was lost. The rider must not pay for another journey than the one on screen.
    const look = () =>
      reloadJourney(journeyId).catch(reason => {
        if (isUnanswered(error)) throw reason;
        return journey;
      });
    const stored = await look();
    if (!isSameJourney(stored, journey)) return stored;
    if (!isUnanswered(error)) return undefined;
    await wait(SHOWS_WITHIN_MS);
    const later = await look();
    return isSameJourney(later, journey) ? undefined : later;
  }
}

interface ChangedJourney {
  journey?: JourneyInfoResp;
  storeJourney(changed: JourneyInfoResp): void;
  /** Takes a journey off the screen until it has been loaded again. `error` is why that has just failed. */
  giveUp(journeyId: string, error: unknown): void;
}

/**
 * Changes one leg at a time: marks it, calls the backend, and stores the
 * answered journey or tells the failure.
 */
export function useChangeLeg({ journey, storeJourney, giveUp }: ChangedJourney) {
  const { isRunning, run } = useOneAtATime();
  const [changing, setChanging] = useState<number>();

  const changeLeg = (legOrder: number, change: LegChange) =>
    run(async () => {
      if (!journey) return;
      setChanging(legOrder);
      try {
        const changed = await tryChange(journey, legOrder, change);
        if (changed) storeJourney(changed);
        else tellFailure(planningTexts.LegNotChanged);
      } catch (error) {
        giveUp(journey.journeyId, error);
      }
    });

  return { changeLeg, loadingDataForLeg: isRunning ? changing : undefined };
}
