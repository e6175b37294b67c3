import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import { journeyBought } from '../../live/followed-journey';
import { takeWayOut } from '../../live/way-out';
import { skipUnwanted } from '../journey/skipped-rides';

/**
 * All that follows, wherever the rider is in the app, once a journey that they have bought or started is on
 * the phone. It may load long after it was paid.
 */
export function beginBought(journey: Pick<JourneyInfoResp, 'journeyId' | 'legs'>, paidAt?: number) {
  takeWayOut(journey.journeyId, journey.legs, paidAt);
  journeyBought(journey.journeyId, paidAt);
  void skipUnwanted(journey);
}
