/*
 * Connects the feedback screen to the finished journey and to navigation. The screen reports what
 * was pressed as an action, and the switch here turns it into opening help, opening ride details
 * or leaving without a rating.
 */
import { openRideDetails } from '@/ride/after/open-ride-details';
import { openHelpHome } from '@/support/open-help';
import { useFinishedJourney } from '../use-finished-journey';
import { type FeedbackScreenAction, MultiTransitFeedbackScreen } from './MultiTransitFeedbackScreen';

/** The end of a journey with its legs, each of which can be rated. */
export function MultiTransitFeedbackFlow({ journeyId }: { journeyId: string }) {
  const { journey, leaveUnrated } = useFinishedJourney(journeyId);
  const dispatch = (action: FeedbackScreenAction) => {
    switch (action.type) {
      case 'NEED_HELP':
        return openHelpHome();
      case 'GET_FULL_JOURNEY_SUMMARY':
        return openRideDetails({ journeyId, journeyInfoResp: journey.data });
      case 'JOURNEY_AUTO_DETAIL_CLICKED':
        // Passes the booking alone, without the journey, unlike the full summary above.
        return openRideDetails({ bookingId: action.bookingId });
      case 'GO_BACK':
        return leaveUnrated();
    }
  };
  return <MultiTransitFeedbackScreen journeyId={journeyId} journey={journey} dispatch={dispatch} />;
}
