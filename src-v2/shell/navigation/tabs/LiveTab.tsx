/*
 * Chooses between three contents by what `useShownTrip` returns: a ride wins over a journey, and
 * with neither the empty state appears. The transit screens are imported on their own, apart from
 * the code for rides.
 */
import { lazyPart, lazyScreen } from '@/app/routes/lazy-screen';
import type { ScreenProps } from '@/app/routes/screen-params';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { useShownTrip } from '@/ride/shown-trip';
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
export function LiveTab(params: ScreenProps<'liveTab_homeScreen'>) {
  const { ride, journey } = useShownTrip(params);
  // Read before the first return, since React needs the same hooks in the same order on each
  // render.
  const { enableLiveTracking } = useAppSelector(selectAppConfig).flowConfig;
  if (ride)
    return (
      <JourneyTicketContext value={JourneyTicket}>
        <RideConfirmed bookingId={ride} />
      </JourneyTicketContext>
    );
  // The key makes React mount a new screen for another journey, so no local state of the previous
  // one remains.
  if (journey) return <LiveTabHomeScreen key={journey} journeyId={journey} />;
  return <EmptyTrips>{enableLiveTracking && <TicketsToFollow />}</EmptyTrips>;
}
