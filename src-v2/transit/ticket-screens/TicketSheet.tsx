import { TicketUI } from './TicketUI';
import { useTicketUIProps } from './use-ticket-ui-props';

interface TicketSheetProps {
  journeyId: string | null;
}

/** The ticket of a journey in the store, over the screen that holds this. `ticketUIRef` presents it. */
export function TicketSheet({ journeyId }: TicketSheetProps) {
  const props = useTicketUIProps(journeyId, 'bottomSheetModal');
  return props ? <TicketUI {...props} /> : null;
}
