import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import { journeyBought } from '../../live/followed-journey';
import { takeWayOut } from '../../live/way-out';
import { skipUnwanted } from '../journey/skipped-rides';

/** All that follows, wherever the rider is in the app, once a journey that they have bought or started is on the phone. */
export function beginBought(journey: Pick<JourneyInfoResp, 'journeyId' | 'legs'>) {
  takeWayOut(journey.journeyId, journey.legs);
  journeyBought(journey.journeyId);
  void skipUnwanted(journey);
}
