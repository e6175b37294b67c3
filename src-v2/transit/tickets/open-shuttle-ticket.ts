import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import { navigate } from '@/app/routes/navigate';
import { store } from '@/app/store/store';
import type { AppConfig } from '@/config/editions/app-config';
import { selectAppConfig } from '@/config/selectors';
import { isShuttleJourney } from '../legs/is-shuttle-journey';
import { getTicketStatus, isTicketValid } from './ticket-status';

/** Whether to show a shuttle's own ticket screen. Once a ticket is over, the usual one shows its refund. */
export const hasShuttleTicket = ({ flowConfig }: AppConfig, journey: JourneyInfoResp | undefined) =>
  flowConfig.shuttleTicketUIV2 &&
  !!journey &&
  isShuttleJourney(journey) &&
  isTicketValid(getTicketStatus(journey));

/** Opens the ticket of a bought journey. */
export function openTicket(journey: JourneyInfoResp, from?: 'history') {
  if (hasShuttleTicket(selectAppConfig(store.getState()), journey))
    navigate('shuttleTicket', { journey, showHistory: from !== 'history' });
  else navigate('showTicketScreen', { journey, fromCancelledJourney: false });
}
