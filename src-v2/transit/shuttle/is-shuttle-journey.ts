import type { JourneyInfoResp } from '@/api/entities/transit/journeys';

/** Whether the journey is by shuttle. Where shuttles are sold, no other buses are, so any bus is one. */
export const isShuttleJourney = (journey: Pick<JourneyInfoResp, 'legs'> | undefined) =>
  !!journey?.legs.some(leg => leg.legExtraInfo.tag === 'Bus');
