import { TicketUI } from './TicketUI';
import { useTicketUIProps } from './use-ticket-ui-props';

interface TicketSheetProps {
  journeyId: string | null;
  /** Activating a bus ticket leads back to bus tracking. */
  returnToBusTracking?: boolean;
}

/** The ticket of a journey in the store, over the screen that holds this. `ticketUIRef` presents it. */
export function TicketSheet({ journeyId, returnToBusTracking }: TicketSheetProps) {
  const props = useTicketUIProps(journeyId, 'bottomSheetModal', returnToBusTracking);
  return props ? <TicketUI {...props} /> : null;
}
