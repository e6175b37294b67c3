/*
 * Shows the ticket of one journey, fed from three sources: the journey the route was opened with,
 * the device's stored copy, and news of a ticket that is still being issued. The latest change
 * among them is what is drawn, and news is also passed on to the other places that hold the
 * journey.
 */
import { useState } from 'react';
import { popTo } from '@/app/routes/navigate';
import type { ScreenProps } from '@/app/routes/screen-params';
import { Screen } from '@/design/screen/Screen';
import { isSameData } from '../tickets/data/same-data';
import { useStoredJourney } from '../tickets/offline-tickets';
import { spreadJourney } from '../tickets/spread-journey';
import { ticketTexts } from '../tickets/ticket-texts';
import { isBeingIssued, useTicketBeingIssued } from '../tickets/use-ticket-being-issued';
import { InlineTicket } from './TicketUI';

/** One ticket on a screen of its own. */
export function ShowTicketScreen({ journey: opened, fromCancelledJourney }: ScreenProps<'showTicketScreen'>) {
  const kept = useStoredJourney(opened.journeyId);
  const [shown, setShown] = useState({ opened, kept, journey: opened });
  // Setting state during rendering makes React start over before it draws the old ticket. Each
  // branch stores the values it compared, so the next pass finds no difference and the repetition
  // ends.
  if (shown.opened !== opened) setShown({ opened, kept, journey: opened });
  // The ticket has changed since it was opened here: its seat has moved to another trip, or it was cancelled.
  else if (kept && !isSameData(kept, shown.kept)) setShown({ opened, kept, journey: kept });
  const { journey } = shown;
  useTicketBeingIssued(isBeingIssued(journey) ? journey.journeyId : undefined, news => {
    setShown({ ...shown, journey: news });
    spreadJourney(news);
  });
  return (
    <Screen
      titleKey={ticketTexts.TicketGenerated}
      background="page"
      testID="show-ticket-screen"
      onBack={fromCancelledJourney ? () => popTo('ticketsTab_homeScreen') : undefined}
    >
      <InlineTicket journey={journey} />
    </Screen>
  );
}
