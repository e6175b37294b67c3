import { useState } from 'react';
import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import { popTo } from '@/app/routes/navigate';
import type { ScreenProps } from '@/app/routes/screen-params';
import { Screen } from '@/design/screen/Screen';
import { spreadJourney } from '../tickets/spread-journey';
import { ticketTexts } from '../tickets/ticket-texts';
import { isBeingIssued, useTicketBeingIssued } from '../tickets/use-ticket-being-issued';
import { InlineTicket } from './TicketUI';

/** One ticket on a screen of its own. */
export function ShowTicketScreen({ journey: opened, fromCancelledJourney }: ScreenProps<'showTicketScreen'>) {
  const [issued, setIssued] = useState<JourneyInfoResp>();
  const journey = issued?.journeyId === opened.journeyId ? issued : opened;
  useTicketBeingIssued(isBeingIssued(journey) ? journey.journeyId : undefined, news => {
    setIssued(news);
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
