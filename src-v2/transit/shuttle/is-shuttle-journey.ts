import type { JourneyInfoResp } from '@/api/entities/transit/journeys';

/** Where shuttles are sold, no other bus is. */
export const isShuttleJourney = (journey: Pick<JourneyInfoResp, 'legs'> | undefined) =>
  !!journey?.legs.some(leg => leg.legExtraInfo.tag === 'Bus');
