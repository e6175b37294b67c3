import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import { usePolling } from '@/app/async/use-polling';
import { reloadJourney } from '../journey/changes/leg-changes';
import { spreadJourney } from './spread-journey';
import { getLegTicketStatus, getTicketStatus } from './ticket-status';

const POLL_EVERY_MS = 5000;

/** Whether a journey that was paid still lacks a ticket. */
export const isBeingIssued = (journey: JourneyInfoResp) =>
  getTicketStatus(journey) === 'issuing' ||
  journey.legs.some(leg => getLegTicketStatus(leg, journey.journeyStatus) === 'issuing');

/** Asks for a ticket that is paid for until its code is there, while its screen is in front. */
export function useTicketBeingIssued(
  journeyId: string | undefined,
  onNews: (journey: JourneyInfoResp) => void = spreadJourney,
) {
  usePolling({
    callApiFn: reloadJourney,
    params: journeyId ?? '',
    pollingInterval: POLL_EVERY_MS,
    postApiCall: onNews,
    forceRefetchDeps: [journeyId],
    enable: !!journeyId,
  });
}
