import { navigate } from '@/app/routes/navigate';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { isSearchRunning } from '@/places/search/start/running-search';
import { leaveSearch } from '@/places/search/steps/leave-search';

/** The search that led to the purchase is over, so home doesn't show it again. A driver is looked for all the same. */
function leaveFor(...tab: Parameters<typeof navigate>) {
  if (!isSearchRunning()) leaveSearch('ticket_purchase');
  navigate(...tab);
}

export const goToHome = () => leaveFor('homeTab_homeScreen');
/** With the ticket of that journey in front, else the newest. The screen opens also where the city has no tab for it. */
export const goToTickets = (journeyId?: string) => leaveFor('ticketsTab_homeScreen', { journeyId });
export const goToPasses = () => leaveFor('passesTab_homeScreen');

export function goToLiveJourney(journeyId: string) {
  dispatch(sessionActions.setLiveJourneyId(journeyId));
  leaveFor('liveTab_homeScreen');
}
