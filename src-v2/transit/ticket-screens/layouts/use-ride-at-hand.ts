import type { LegInfo } from '@/api/entities/transit/journeys';
import { selectLiveJourneyId } from '@/app/session/session-selectors';
import { store } from '@/app/store/store';
import { useEachSecond } from '@/app/time/use-each-second';
import { currentLegOf } from '../../journey/live-leg';
import { transitLegsOf } from '../../legs/leg-extras';
import { getOrder } from '../../legs/leg-order';
import { getTrackingStatusForLeg } from '../../legs/leg-status';
import { trackerOf } from '../../live/engine/tracking/journey-tracker';
import { asFollowed } from '../../tickets/data/followed-legs';
import type { TicketData } from '../ticket-ui-props';

/** On which leg the rider is. Of a journey that isn't followed, only the rides that are over are known. */
function isAhead(journeyId: string) {
  const isFollowed = selectLiveJourneyId(store.getState()) === journeyId;
  const current = isFollowed ? currentLegOf(trackerOf(journeyId).getLegs()) : undefined;
  return (leg: LegInfo) =>
    current
      ? leg.order >= getOrder(current.staticInfo.legOrder)
      : getTrackingStatusForLeg(asFollowed(leg, journeyId)) !== 'Finished';
}

/** The order of the ride that the rider is on or waits for, whose code is asked for next. */
export const useRideAtHand = ({ journeyId, journeyLegs }: TicketData) =>
  useEachSecond(() => {
    const rides = transitLegsOf(journeyLegs);
    return (rides.find(isAhead(journeyId)) ?? rides.at(-1))?.order;
  });
