import { useEffect } from 'react';
import { logEvent } from '@/app/analytics/log-event';
import type { ScreenProps } from '@/app/routes/screen-params';
import { ShuttleTicket } from './ShuttleTicket';

/** The shuttle's ticket as a screen of its own. In the tickets tab, the tab tells that a ticket is looked at. */
export function ShuttleTicketScreen({ journey, showHistory }: ScreenProps<'shuttleTicket'>) {
  useEffect(() => logEvent('VR_LIVE_TICKET_VIEW'), []);
  return <ShuttleTicket journey={journey} canGoBack showHistory={showHistory} />;
}
