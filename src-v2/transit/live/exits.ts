import { navigate } from '@/app/routes/navigate';
import { serverNow } from '@/app/time/each-second';
import { leaveSearch } from '@/places/search/steps/leave-search';
import { journeyOpened } from './followed-journey';

/** Ends the search that led to the purchase, so that home doesn't show it again. */
function leaveFor(...tab: Parameters<typeof navigate>) {
  leaveSearch('ticket_purchase');
  navigate(...tab);
}

export const goToHome = () => leaveFor('homeTab_homeScreen');
/**
 * Opens the tickets, with that journey's in front or else
 * the newest. Works also in cities without a tickets tab.
 */
export const goToTickets = (journeyId?: string) =>
  leaveFor('ticketsTab_homeScreen', { journeyId, chosenAt: serverNow() });
/** Shows what was just bought. Later, the ticket that is needed first is in front again. */
export const showNewTicket = (journeyId?: string) =>
  leaveFor('ticketsTab_homeScreen', { journeyId, chosenAt: serverNow(), isNew: true });
export const goToPasses = () => leaveFor('passesTab_homeScreen');

export function goToLiveJourney(journeyId: string) {
  journeyOpened(journeyId);
  // Otherwise a ride that is on would take the tab.
  leaveFor('liveTab_homeScreen', { showsJourney: true });
}
