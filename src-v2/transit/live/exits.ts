import { navigate } from '@/app/routes/navigate';
import { serverNow } from '@/app/time/each-second';
import { leaveSearch } from '@/places/search/steps/leave-search';
import { journeyOpened } from './followed-journey';

/** Ends the search that led to a purchase, so that home doesn't show it again. */
export const endPurchaseSearch = () => leaveSearch('ticket_purchase');

/** Leads on at the end of a purchase. */
export function leavePurchase(lead: () => void) {
  endPurchaseSearch();
  lead();
}

export const goToHome = () => navigate('homeTab_homeScreen');
/**
 * Opens the tickets, with that journey's in front or else
 * the newest. Works also in cities without a tickets tab.
 */
export const goToTickets = (journeyId?: string) =>
  navigate('ticketsTab_homeScreen', { journeyId, chosenAt: serverNow() });
/** Shows what was just bought. Later, the ticket that is needed first is in front again. */
export const showNewTicket = (journeyId?: string) =>
  navigate('ticketsTab_homeScreen', { journeyId, chosenAt: serverNow(), isNew: true });
export const goToPasses = () => navigate('passesTab_homeScreen');

export function goToLiveJourney(journeyId: string) {
  journeyOpened(journeyId);
  // Otherwise a ride that is on would take the tab.
  navigate('liveTab_homeScreen', { showsJourney: true });
}
