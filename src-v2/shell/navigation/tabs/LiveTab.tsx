import { lazyPart, lazyScreen } from '@/app/routes/lazy-screen';
import type { ScreenProps } from '@/app/routes/screen-params';
import { selectLiveJourneyId } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { RideConfirmed } from '@/ride/trip/RideConfirmed';
import { JourneyTicketContext } from '@/ride/trip/screen/TicketPill';

const LiveTabHomeScreen = lazyScreen(
  async () => (await import('@/transit/live/engine/overview/LiveTabHomeScreen')).LiveTabHomeScreen,
);

const JourneyTicket = lazyPart(async () => (await import('@/transit/tickets/JourneyTicket')).JourneyTicket);

/** The tab of what is under way: a ride, else a journey by public transport. */
export function LiveTab({ bookingId, showsJourney }: ScreenProps<'liveTab_homeScreen'>) {
  const journeyId = useAppSelector(
    state => selectAppConfig(state).flowConfig.enableLiveTracking && selectLiveJourneyId(state),
  );
  const journey = journeyId ? <LiveTabHomeScreen key={journeyId} journeyId={journeyId} /> : undefined;
  if (showsJourney && journey) return journey;
  return (
    <JourneyTicketContext value={JourneyTicket}>
      <RideConfirmed bookingId={bookingId} journey={journey} />
    </JourneyTicketContext>
  );
}
