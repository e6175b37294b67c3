import { navigate } from '@/app/routes/navigate';
import { gotoStage } from '@/app/session/goto-stage';
import { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { leaveSearch } from '@/places/search/steps/leave-search';

/** The search that led to the purchase is over, so home doesn't show it again. */
function leaveFor(...tab: Parameters<typeof navigate>) {
  leaveSearch('ticket_purchase');
  gotoStage(BottomSheetStage.Home, 'ticket_purchase');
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
