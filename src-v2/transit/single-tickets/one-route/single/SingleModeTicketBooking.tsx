/*
 * Joins the ticket's state to its screen and its payment footer. The hook decides on the route and
 * stops, the UI shows them, and the footer is made only once both stops are known.
 */
import type { ScreenProps } from '@/app/routes/screen-params';
import { useHeldPassengers } from '../../../legs/passengers/use-frfs-category-selection';
import { BusOtpFrfsPaymentFooter } from '../BusOtpFrfsPaymentFooter';
import { SingleModeTicketBookingUI } from './SingleModeTicketBookingUI';
import { useSingleTicket } from './use-single-ticket';

/** Sells a ticket for one bus route, from stop to stop. */
export function SingleModeTicketBooking(params: ScreenProps<'singleModeTicketBooking'>) {
  const ticket = useSingleTicket(params);
  // Held here, above the footer, because the footer goes away whenever a change of route leaves no
  // destination.
  const heldPassengers = useHeldPassengers();
  const { source, destination } = ticket;
  return (
    <SingleModeTicketBookingUI
      ticket={ticket}
      footer={
        source &&
        destination && (
          <BusOtpFrfsPaymentFooter
            fromStationCode={source.code}
            fromStationName={source.name}
            toStationCode={destination.code}
            routeCode={ticket.routeCode}
            serviceTier={ticket.serviceTier}
            heldPassengers={heldPassengers}
          />
        )
      }
    />
  );
}
