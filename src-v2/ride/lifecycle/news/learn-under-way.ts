import { useEffect } from 'react';
import { isNetworkError, mayGetThroughLater } from '@/app/http/api-error';
import { lineBackOrMs, restAfterLoss } from '@/app/http/connection/line';
import { logger } from '@/app/log/logger';
import { selectAppState } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAskOnReturn } from '@/app/session/use-ask-on-return';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { askFlowStatus } from '../flow-status/check-flow-status';
import { learnJourneys } from '../flow-status/learn-journeys';
import { updateSearch } from '../flow-status/resume-flow-status';
import { learnRides } from './learn-rides';
import { askUntilItHolds } from './question';

const ASK_AGAIN_MS = 8000;
/** Why the last look failed. */
let lastError: unknown;

/**
 * Learns of all that goes on without this phone: rides, a journey, and a search for a driver, which home
 * shows. That one was begun or called off elsewhere, or is for a ride that has lost its driver.
 * `useNewsFromElsewhere` asks again for what can't be had now.
 */
export async function learnUnderWay() {
  dispatch(sessionActions.setHasMissedNews(false));
  lastError = undefined;
  try {
    // The rides may take longer than the status, which has to hold until then.
    const [flow] = await askUntilItHolds(() => Promise.all([askFlowStatus(), learnRides()]));
    await Promise.all([updateSearch(flow), learnJourneys(flow)]);
  } catch (error) {
    logger.warn('No look for what is under way elsewhere:', error);
    lastError = error;
    dispatch(sessionActions.setHasMissedNews(mayGetThroughLater(error)));
  }
}

/** Asks what is under way when the app comes to the front: a message about it may have been lost. */
export function useNewsFromElsewhere() {
  const isInFront = useAppSelector(selectAppState) === 'active';
  const hasMissedNews = useAppSelector(({ session }) => session.hasMissedNews);
  const isOwed = hasMissedNews && isInFront;
  useEffect(() => {
    if (!isOwed) return;
    let isWanted = true;
    const askAgain = async () => {
      while (isWanted) {
        if (isNetworkError(lastError)) await restAfterLoss(lastError, () => isWanted);
        else await lineBackOrMs(ASK_AGAIN_MS);
        if (isWanted) await learnUnderWay();
      }
    };
    void askAgain();
    return () => {
      isWanted = false;
    };
  }, [isOwed]);
  useAskOnReturn(learnUnderWay, { isAskedAtStart: true });
}
