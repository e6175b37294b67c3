import { navigate } from '@/app/routes/navigate';
import { gotoStage } from '@/app/session/goto-stage';
import { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { selectTabs } from '@/config/selectors';
import { leaveSearch } from '@/places/search/steps/leave-search';

/** The search that led to the purchase is over, so home doesn't show it again. */
function leaveFor(...tab: Parameters<typeof navigate>) {
  leaveSearch('ticket_purchase');
  gotoStage(BottomSheetStage.Home, 'ticket_purchase');
  navigate(...tab);
}

const hasTab = (tab: 'TicketsTab' | 'PassesTab') => selectTabs(store.getState()).includes(tab);

export const goToHome = () => leaveFor('homeTab_homeScreen');
/** With the ticket of that journey in front, else the newest. */
export const goToTickets = (journeyId?: string) =>
  hasTab('TicketsTab') ? leaveFor('ticketsTab_homeScreen', { journeyId }) : goToHome();
export const goToPasses = () => (hasTab('PassesTab') ? leaveFor('passesTab_homeScreen') : goToHome());

export function goToLiveJourney(journeyId: string) {
  dispatch(sessionActions.setLiveJourneyId(journeyId));
  leaveFor('liveTab_homeScreen');
}
