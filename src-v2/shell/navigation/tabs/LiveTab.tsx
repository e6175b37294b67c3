import { lazyPart, lazyScreen } from '@/app/routes/lazy-screen';
import type { ScreenProps } from '@/app/routes/screen-params';
import { selectLiveJourneyId } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { EmptyTrips } from '@/ride/trip/EmptyTrips';
import { RideConfirmed } from '@/ride/trip/RideConfirmed';
import { JourneyTicketContext } from '@/ride/trip/screen/TicketPill';

const LiveTabHomeScreen = lazyScreen(
  async () => (await import('@/transit/live-screens/overview/LiveTabHomeScreen')).LiveTabHomeScreen,
);

const TicketsToFollow = lazyPart(
  async () => (await import('@/transit/ticket-screens/list/TicketsToFollow')).TicketsToFollow,
);

const JourneyTicket = lazyPart(
  async () => (await import('@/transit/ticket-screens/JourneyTicket')).JourneyTicket,
);

/** The tab of what is under way: a ride, else a journey by public transport. */
export function LiveTab({ bookingId, showsJourney }: ScreenProps<'liveTab_homeScreen'>) {
  const { enableLiveTracking } = useAppSelector(selectAppConfig).flowConfig;
  const journeyId = useAppSelector(selectLiveJourneyId);
  const journey = enableLiveTracking && journeyId && (
    <LiveTabHomeScreen key={journeyId} journeyId={journeyId} />
  );
  if (showsJourney && journey) return journey;
  const betweenTrips = <EmptyTrips>{enableLiveTracking && <TicketsToFollow />}</EmptyTrips>;
  return (
    <JourneyTicketContext value={JourneyTicket}>
      <RideConfirmed bookingId={bookingId} journey={journey || betweenTrips} />
    </JourneyTicketContext>
  );
}
