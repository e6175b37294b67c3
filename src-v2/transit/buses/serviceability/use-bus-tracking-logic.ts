/*
 * Polls for one leg's route and keeps the latest answer in state, undefined until the first one
 * comes. Without a route, a leg order or `enabled`, the poll gets no request.
 */
import { useState } from 'react';
import type { RouteServiceabilityResp } from '@/api/entities/transit/route-serviceability';
import { logger } from '@/app/log/logger';
import { useServiceabilityPoll } from './use-serviceability-poll';

interface FollowedLeg {
  initialRoute?: string | { code?: string };
  sourceStop?: { code: string };
  destinationStop?: { code: string };
  enabled?: boolean;
  /**
   * 0 is a valid order, so only undefined holds requests back.
   */
  legOrder?: number;
}

/** The live buses of one leg's route. The last answer stays through failures and pauses. */
export function useBusTrackingLogic({
  initialRoute,
  sourceStop,
  destinationStop,
  enabled = true,
  legOrder,
}: FollowedLeg) {
  const [routeServiceabilityResp, setAnswer] = useState<RouteServiceabilityResp>();
  const routeCode = typeof initialRoute === 'string' ? initialRoute : initialRoute?.code;
  const stops = { sourceStopCode: sourceStop?.code, destinationStopCode: destinationStop?.code };

  useServiceabilityPoll({
    request:
      enabled && routeCode && legOrder !== undefined
        ? { body: { ...stops, routeCodes: [{ legOrder, routeCodes: [routeCode] }] } }
        : undefined,
    onAnswer: setAnswer,
    // Errors reach only the log; callers can't tell a failure from an answer still to come.
    onError: error => logger.error('Error fetching bus tracking data:', error),
  });

  return { routeServiceabilityResp };
}
