import { type ComponentType, createContext, type ReactNode, use } from 'react';
import { useAppSelector } from '@/app/store/hooks';
import { isYetToBegin } from '@/booking/booking-kind';
import { useRide } from '@/booking/use-ride';
import { refsContext } from '@/design/sheet/shared-refs/refs-context';
import { selectMultimodalProps } from '../../journey-leg';
import { MapPill } from '../../shared/MapPill';

export interface JourneyTicketProps {
  journeyId: string;
  /** A button that presents `ticketUIRef`. It shows once there is a ticket. */
  children: ReactNode;
}

/** Shows the ticket of a ride's journey. The screen around the ride provides it: rides know no tickets. */
export const JourneyTicketContext = createContext<ComponentType<JourneyTicketProps> | undefined>(undefined);

/** Opens the metro ticket while the next leg's driver is coming: the gates ask for it on the way out. */
export function TicketPill({ bookingId }: { bookingId: string }) {
  const JourneyTicket = use(JourneyTicketContext);
  const { ride } = useRide(bookingId);
  const journey = useAppSelector(state => selectMultimodalProps(state, bookingId));
  const comesFromMetro =
    journey?.previousLegOrderTravelMode === 'Metro' && journey.previousLegOrderTravelModeStatusConfirmed;
  if (!JourneyTicket || !comesFromMetro || !isYetToBegin(ride)) return null;
  return (
    <JourneyTicket journeyId={journey.journeyId}>
      <MapPill
        testID="ride_confirmed_multimodal_exit"
        icon="ticket"
        textKey="TicketsTab"
        onPress={() => refsContext.ticketUIRef.current?.present(journey.journeyId)}
      />
    </JourneyTicket>
  );
}
