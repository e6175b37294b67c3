import { useEffect, useEffectEvent, useState } from 'react';
import { useIsVisible } from '@/app/session/use-is-visible';
import { reloadJourney } from '../../journey/changes/leg-changes';
import { isFareMissing } from '../../legs/leg-fares';
import { getJourneySignature } from '../../legs/leg-signature';
import type { JourneyPlan } from './use-journey-plan';

const ASK_AGAIN_MS = 2000;
/** A fare that hasn't come by then doesn't come. */
const MOST_TRIES = 15;
/**
 * When only taxi fares are missing after this many tries, tickets go on sale without
 * them. A taxi is paid on the way, and its fare never comes where no taxi can be had.
 */
const TRIES_FOR_TAXIS_ALONE = 4;
const NOT_YET: { about: string; times: number; error?: unknown } = { about: '', times: 0 };

/** Asks for a journey again while its legs lack their fares, which may come later than the legs. */
export function useAwaitedFares({ journey, storeJourney }: JourneyPlan, isBusy: boolean) {
  const [asked, setAsked] = useState(NOT_YET);
  const unpriced = journey?.legs.filter(isFareMissing) ?? [];
  const about = journey && unpriced.length > 0 ? journey.journeyId + getJourneySignature(journey) : '';
  const times = asked.about === about ? asked.times : 0;
  const isAwaitingFares = !!about && times < MOST_TRIES;
  const isVisible = useIsVisible();
  const attempt = isAwaitingFares && isVisible && !isBusy && `${about} ${times}`;

  const ask = useEffectEvent(async (isWanted: () => boolean) => {
    const { journeyId = '' } = journey ?? {};
    let error: unknown;
    const answer = await reloadJourney(journeyId).catch(reason => {
      error = reason;
    });
    if (!isWanted()) return;
    setAsked({ about, times: times + 1, error });
    if (answer) storeJourney(answer);
  });
  useEffect(() => {
    if (!attempt) return undefined;
    let isWanted = true;
    const timer = setTimeout(() => void ask(() => isWanted), ASK_AGAIN_MS);
    return () => {
      isWanted = false;
      clearTimeout(timer);
    };
  }, [attempt]);

  // A journey can do without a taxi's fare, which is paid on the way, but a ticket
  // can't be sold without its own.
  const ticketsWithoutFare = unpriced.filter(leg => leg.travelMode !== 'Taxi');
  const lacksTicketFare = ticketsWithoutFare.length > 0;
  return {
    isAwaitingFares,
    isHoldingUpTickets: isAwaitingFares && (times < TRIES_FOR_TAXIS_ALONE || lacksTicketFare),
    ticketsWithoutFare,
    /** Why the last look for it failed. */
    error: asked.error,
    /** Given once the fare of a ticket hasn't come. */
    askAgain: lacksTicketFare && !isAwaitingFares ? () => setAsked(NOT_YET) : undefined,
  };
}
