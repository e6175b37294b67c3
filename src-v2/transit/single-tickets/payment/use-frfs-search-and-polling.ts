import { useEffect, useState } from 'react';
import type { FRFSQuoteAPIRes } from '@/api/entities/transit/ticket-quotes';
import { deadline } from '@/app/async/deadline';
import { answerOf } from '@/app/http/answer-of';
import { useRetryUnanswered } from '@/app/http/connection/use-retry-unanswered';
import { logger } from '@/app/log/logger';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { LOADER_LIMIT_MS, pauseBeforePoll } from '../../booking/purchase/run-purchase';
import { MAX_POLLS } from '../../booking/purchase/step';
import { type FRFSSearchReq, ticketBookingApi } from '../../endpoints/booking-endpoints';
import { getUTSDeviceId } from '../../endpoints/uts-device';
import type { VehicleType } from '../../modes/modes';

type Search = FRFSSearchReq & { vehicleType: VehicleType };

const { frfsSearchPost, frfsSearchSearchIdQuoteGet } = ticketBookingApi.endpoints;
/** The rider has pressed "pay" by then, and looks at a loader. */
const RENEWED_WITHIN_MS = 15_000;
const NONE: FRFSQuoteAPIRes[] = [];

/**
 * Searches, and asks for the quotes until the operators have answered. None when they never do, of which
 * `noteLoss` may have heard why.
 */
async function findQuotes(
  { vehicleType, ...body }: Search,
  isWanted: () => boolean,
  noteLoss: (error: unknown) => void = () => {},
) {
  const deviceId = vehicleType === 'SUBWAY' ? await getUTSDeviceId() : undefined;
  const search = frfsSearchPost.initiate({ vehicleType, deviceId, body }, { track: false });
  const { searchId, crisSdkToken, quotes: first } = await dispatch(search).unwrap();
  if (crisSdkToken && isWanted()) dispatch(sessionActions.setCrisSDKToken(crisSdkToken));

  let quotes = first;
  for (let polls = 0; quotes.length === 0 && polls < MAX_POLLS && isWanted(); polls++) {
    await pauseBeforePoll(polls);
    quotes = await answerOf(
      dispatch(frfsSearchSearchIdQuoteGet.initiate({ searchId }, { forceRefetch: true })),
    ).catch(error => {
      noteLoss(error);
      return NONE;
    });
  }
  return quotes;
}

/**
 * Puts the quotes of the asked route first: two lines of one
 * class may serve both stops, each with its own tickets.
 */
const askedRouteFirst = (quotes: readonly FRFSQuoteAPIRes[], asked: string | undefined) => [
  ...quotes.filter(({ routeCode }) => routeCode === asked),
  ...quotes.filter(({ routeCode }) => routeCode !== asked),
];

/**
 * The fares between two stops, first those of the route that is asked for. Those of an earlier search
 * are never given for a new one.
 */
export function useFrfsSearchAndPolling({ enabled, ...search }: Search & { enabled: boolean }) {
  const [round, setRound] = useState(0);
  const [found, setFound] = useState<{ key: string; quotes: FRFSQuoteAPIRes[]; error?: unknown }>();
  const key = enabled ? JSON.stringify({ round, search }) : undefined;

  useEffect(() => {
    if (!key) return undefined;
    let isWanted = true;
    let lastError: unknown;
    const noteError = (error: unknown) => {
      lastError = error;
    };
    const { search } = JSON.parse(key);
    void deadline(LOADER_LIMIT_MS, signal => findQuotes(search, () => isWanted && !signal.aborted, noteError))
      .catch(error => {
        logger.error('[FrfsSearch] No fares:', error);
        lastError ??= error;
        return NONE;
      })
      .then(
        quotes =>
          isWanted && setFound({ key, quotes: askedRouteFirst(quotes, search.routeCode), error: lastError }),
      );
    return () => {
      isWanted = false;
    };
  }, [key]);

  const current = found?.key === key ? found : undefined;
  const quotes = current?.quotes;
  const refetch = () => setRound(count => count + 1);
  useRetryUnanswered(quotes?.length === 0 ? current?.error : undefined, refetch);
  return {
    quotes: quotes ?? NONE,
    isLoading: enabled && !quotes,
    observingFailures: quotes?.length === 0,
    refetch,
    /** The same fares under new quotes, which take the place of the old ones without a loader. */
    async renew() {
      if (!key) return NONE;
      const asked: Search = JSON.parse(key).search;
      const found = await deadline(RENEWED_WITHIN_MS, signal => findQuotes(asked, () => !signal.aborted));
      const renewed = askedRouteFirst(found, asked.routeCode);
      setFound(now => (now?.key === key && renewed.length > 0 ? { key, quotes: renewed } : now));
      return renewed;
    },
  };
}
