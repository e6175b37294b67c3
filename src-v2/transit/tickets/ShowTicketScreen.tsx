/*
 * Shows the ticket of the journey in the route params; after a cancelled journey, back pops to the
 * home screen of the tickets tab, otherwise `onBack` stays undefined.
 */
import { popTo } from '@/app/routes/navigate';
import type { ScreenProps } from '@/app/routes/screen-params';
import { Screen } from '@/design/screen/Screen';
import { InlineTicket } from './TicketUI';

/** One ticket on a screen of its own. */
export function ShowTicketScreen({ journey, fromCancelledJourney }: ScreenProps<'showTicketScreen'>) {
  return (
    <Screen
      title=""
      background="page"
      testID="show-ticket-screen"
      onBack={fromCancelledJourney ? () => popTo('ticketsTab_homeScreen') : undefined}
    >
      <InlineTicket journey={journey} />
    </Screen>
  );
}
