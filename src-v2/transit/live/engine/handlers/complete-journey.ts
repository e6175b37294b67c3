import { logEvent } from '@/app/analytics/log-event';
import { logger } from '@/app/log/logger';
import { navigate } from '@/app/routes/navigate';
import { gotoStage } from '@/app/session/goto-stage';
import { BottomSheetStage } from '@/app/session/session-enums';
import { selectLiveJourneyId } from '@/app/session/session-selectors';
import { type AppState, store } from '@/app/store/store';
import { showToast } from '@/design/toast/show-toast';
import { tellFailure } from '@/design/toast/tell-failure';
import { isFrontTaken, leadRider } from '@/ride/booking/flow-status/lead-rider';
import { reportRatingSkipped } from '../../../feedback/submit-feedback';
import { selectJourneyStatus } from '../../../journey/journey-selectors';
import { journeyStageOf } from '../../../journey/journey-stage';
import { fetchTickets } from '../../../tickets/list/use-ticket-data';
import { liveTexts as texts } from '../../live-texts';
import { refreshStoredJourney } from '../journey-actions';
import { goesBy, isDriverExpected, TAXI_MODES } from '../legs/live-leg';
import { stopFollowing } from '../tracking/stop-following';
import type { JourneyHandlerContext } from './handler-context';

/**
 * Ends the journey. One with a taxi leg goes on to its rating,
 * any other home. A failure is shown to the rider and thrown.
 */
export async function completeJourney({
  journeyId,
  actions,
  allLegs,
}: Pick<JourneyHandlerContext, 'journeyId' | 'actions' | 'allLegs'>) {
  logger.logDebug(`Starting journey completion: ${journeyId}`, 'completeJourney');
  try {
    await actions.completeJourney();
  } catch (error) {
    logger.warn('Error completing journey', error);
    tellFailure(texts.JourneyNotCompleted, 5000);
    throw error;
  }
  // It may have been cancelled elsewhere, and then there is nothing to rate or to thank for.
  const isOff = journeyStageOf(selectJourneyStatus(store.getState(), journeyId)) === 'off';
  logEvent('VELKA_TRANSIT_RIDE_COMPLETED');
  stopFollowing(journeyId);
  // Loads the journey and the list of tickets again, because its tickets count as used after the completion.
  refreshStoredJourney(journeyId).catch(() => undefined);
  void fetchTickets();
  gotoStage(BottomSheetStage.Home, 'journey_complete');
  if (!isOff && allLegs.some(leg => goesBy(leg, TAXI_MODES))) {
    const to = () => {
      navigate('liveTab_homeScreen', {});
      setTimeout(() => navigate('multiTransitFeedback', { journeyId }));
    };
    // Who has set out again meanwhile isn't asked about the last journey.
    const isWanted = (state: AppState) => !selectLiveJourneyId(state);
    return void leadRider('journeyEnded', { to, isWanted });
  }
  void reportRatingSkipped();
  if (!isFrontTaken()) navigate('homeTab_homeScreen');
  if (!isOff) showToast(texts.JourneyCompletedThanks, { tone: 'success' });
}

/**
 * Ends the journey when the rider asks for it. Refused while a
 * driver is expected, who would come for nobody at the rider's cost.
 */
export async function endJourney(context: JourneyHandlerContext) {
  if (!context.allLegs.some(isDriverExpected)) return completeJourney(context);
  tellFailure(texts.RideEndsByDriver, 5000);
  throw new Error('A driver is expected');
}
