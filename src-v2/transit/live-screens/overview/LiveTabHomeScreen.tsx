import { lazyScreen } from '@/app/routes/lazy-screen';
import { useAppSelector } from '@/app/store/hooks';
import { useOverTime } from '@/app/time/use-over-time';
import { EmptyTrips } from '@/ride/trip/EmptyTrips';
import { buildBusTrackingNavParams } from '../../buses/tracking-params';
import { selectJourneyLegs } from '../../journey/journey-selectors';
import { lostTicketOf } from '../../live/engine/handlers/screen-handlers';
import { trackerOf } from '../../live/engine/tracking/journey-tracker';
import { useLookAtJourney } from '../../live/engine/use-journey';
import { isForLater } from '../../live/followed-journey';
import { isRidden, phaseOf } from '../../live/journey-end';
import { TicketsToFollow } from '../../ticket-screens/list/TicketsToFollow';
import { needsTicket } from '../../tickets/ticket-status';
import { LiveJourneyOverviewFlow } from './LiveJourneyOverviewFlow';

const InlineBusTrackingScreen = lazyScreen(
  async () => (await import('../../bus-tracking/BusTrackingScreen')).InlineBusTrackingScreen,
);

/** A journey whose only vehicle is a bus is followed by tracking that bus. */
function JourneySteps({ journeyId }: { journeyId: string }) {
  useLookAtJourney(journeyId);
  const legs = useAppSelector(state => selectJourneyLegs(state, journeyId));
  const [only, ...others] = legs.filter(({ travelMode }) => travelMode !== 'Walk');
  const lostTicket = useOverTime(() => lostTicketOf({ journeyId, allLegs: trackerOf(journeyId).getLegs() }));
  const hasArrived = useAppSelector(state => !!only && isRidden(state, journeyId, only));
  // A bus ride that still needs its ticket opens in the overview, which sells it, or says that the
  // one for it isn’t good any more.
  const params =
    others.length === 0 &&
    !hasArrived &&
    !lostTicket &&
    only?.legExtraInfo.tag === 'Bus' &&
    !needsTicket(only) &&
    buildBusTrackingNavParams(only.legExtraInfo.contents, journeyId, only.order);
  return params ? (
    <InlineBusTrackingScreen params={params} />
  ) : (
    <LiveJourneyOverviewFlow journeyId={journeyId} />
  );
}

/**
 * The live tab while the rider has a journey. Before one that is for later, it shows what they can follow
 * already, and so it does after one that is over, which waits for a connection to end.
 */
export function LiveTabHomeScreen({ journeyId }: { journeyId: string }) {
  const isElsewhen = useOverTime(
    state => isForLater(state, journeyId) || phaseOf(state, journeyId) === 'over',
  );
  return isElsewhen ? (
    <EmptyTrips>
      <TicketsToFollow />
    </EmptyTrips>
  ) : (
    <JourneySteps journeyId={journeyId} />
  );
}
