import type { JourneyInfoResp, LegInfo } from '@/api/entities/transit/journeys';
import { navigate } from '@/app/routes/navigate';
import { selectLiveJourneyId } from '@/app/session/session-selectors';
import { store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { selectAppConfig } from '@/config/selectors';
import { selectJourneyLegs } from '../journey/journey-selectors';
import { busExtrasOf } from '../legs/leg-extras';
import { isLegCancelled, isLegCompleted } from '../legs/leg-status';
import { journeyOpened } from '../live/followed-journey';
import { getCachedJourneyInfoFromMMKV } from '../tickets/offline-tickets';
import { openTicket } from '../tickets/open-shuttle-ticket';
import { fetchTickets } from '../tickets/use-ticket-data';
import { trackBusAction } from './ticket-exits';

const isBusAhead = (leg: LegInfo) => !!busExtrasOf(leg) && !isLegCancelled(leg) && !isLegCompleted(leg);

const distanceInTime = ({ startTime }: LegInfo) => Math.abs(Date.parse(startTime) - serverNow());

/** The buses that the rider has tickets for, beginning with the one that goes about now. */
const ticketedBuses = () =>
  getCachedJourneyInfoFromMMKV()
    .flatMap(journey => journey.legs.filter(isBusAhead).map(leg => ({ journey, leg })))
    .sort((a, b) => distanceInTime(a.leg) - distanceInTime(b.leg));

/** The live tab follows the buses of one journey only. */
function isFollowed(journeyId: string | undefined) {
  const state = store.getState();
  const followedId = selectLiveJourneyId(state);
  if (!followedId || !selectAppConfig(state).flowConfig.enableLiveTracking) return false;
  return journeyId ? journeyId === followedId : selectJourneyLegs(state, followedId).some(isBusAhead);
}

/** Gives the way to the bus of a journey, or to the one that comes next, if the rider has a ticket for any. */
export async function findTicketedBus(journeyId: string | undefined) {
  const followedId = selectLiveJourneyId(store.getState());
  if (followedId && isFollowed(journeyId))
    return () => {
      journeyOpened(followedId);
      navigate('liveTab_homeScreen', { showsJourney: true });
    };
  const isNamed = ({ journey }: { journey: JourneyInfoResp }) => journey.journeyId === journeyId;
  const known = ticketedBuses();
  // The ticket may have been bought on another phone.
  if (journeyId ? !known.some(isNamed) : known.length === 0) await fetchTickets();
  const buses = ticketedBuses();
  const bus = buses.find(isNamed) ?? buses[0];
  return bus && (trackBusAction(bus.journey.journeyId, bus.leg) ?? (() => openTicket(bus.journey)));
}
