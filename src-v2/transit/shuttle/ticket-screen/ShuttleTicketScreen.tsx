import { useEffect } from 'react';
import { logEvent } from '@/app/analytics/log-event';
import type { ScreenProps } from '@/app/routes/screen-params';
import { ShuttleTicket } from './ShuttleTicket';

/** The shuttle's ticket as a screen of its own. For a ticket in the tickets tab, the tab logs the event. */
export function ShuttleTicketScreen({ journey, showHistory }: ScreenProps<'shuttleTicket'>) {
  useEffect(() => logEvent('VR_LIVE_TICKET_VIEW'), []);
  return <ShuttleTicket journey={journey} canGoBack showHistory={showHistory} />;
}
