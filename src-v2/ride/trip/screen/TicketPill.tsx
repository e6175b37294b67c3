import { lazyPart } from '@/app/routes/lazy-screen';
import { useAppSelector } from '@/app/store/hooks';
import { useRide } from '@/booking/use-ride';
import { refsContext } from '@/design/sheet/shared-refs/refs-context';
import { selectMultimodalProps } from '../../journey-leg';
import { MapPill } from './MapPill';

const JourneyTicket = lazyPart(async () => (await import('@/transit/tickets/JourneyTicket')).JourneyTicket);

/** The metro's gates ask for the ticket once more on the way out, while the driver of the next leg is coming. */
export function TicketPill({ bookingId }: { bookingId: string }) {
  const { ride } = useRide(bookingId);
  const journey = useAppSelector(state => selectMultimodalProps(state, bookingId));
  const comesFromMetro =
    journey?.previousLegOrderTravelMode === 'Metro' && journey.previousLegOrderTravelModeStatusConfirmed;
  if (!comesFromMetro || (ride?.status !== 'UPCOMING' && ride?.status !== 'NEW')) return null;
  return (
    <JourneyTicket journeyId={journey.journeyId}>
      <MapPill
        testID="ride_confirmed_multimodal_exit"
        icon="ticket"
        textKey="TicketsTab"
        onPress={() => refsContext.ticketUIRef.current?.present()}
      />
    </JourneyTicket>
  );
}
