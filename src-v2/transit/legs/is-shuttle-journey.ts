import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import { busExtrasOf, transitLegsOf } from './leg-extras';

/**
 * Whether all that the journey has a ticket for is one shuttle. Its ticket shows no other and has no code.
 */
export function isShuttleJourney(journey: Pick<JourneyInfoResp, 'legs'> | undefined) {
  const [leg, ...others] = transitLegsOf(journey?.legs ?? []);
  return others.length === 0 && busExtrasOf(leg)?.selectedServiceTier?.serviceTierType === 'SHUTTLE';
}
