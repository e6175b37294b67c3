import type { LegInfo } from '@/api/entities/transit/journeys';
import { logEvent } from '@/app/analytics/log-event';
import { logger } from '@/app/log/logger';
import { navigate } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { gotoStage } from '@/app/session/goto-stage';
import { BottomSheetStage } from '@/app/session/session-enums';
import { type AppState, store } from '@/app/store/store';
import { beginLead } from '@/design/toast/begin-lead';
import { showToast } from '@/design/toast/show-toast';
import { tellFailure } from '@/design/toast/tell-failure';
import { tellOutcome, watchAnswer } from '@/payments/lost-answers/until-answered';
import { isFrontTaken, leadRider } from '@/ride/lead-rider';
import { tripInFront } from '@/ride/shown-trip';
import { reportRatingSkipped } from '../../../feedback/submit-feedback';
import { selectJourneyLegs, selectJourneyStatus } from '../../../journey/journey-selectors';
import { journeyStageOf } from '../../../journey/journey-stage';
import { UNBOOKED } from '../../../journey/live-leg';
import { isRideSkipped } from '../../../legs/leg-status';
import { getCachedJourneyInfoFromMMKV } from '../../../tickets/offline-tickets';
import { fetchTickets } from '../../../tickets/use-ticket-data';
import { mapLegToVehicleState } from '../../../tickets/vehicle-state-of-leg';
import { journeyLeft } from '../../followed-journey';
import { isDriverComing } from '../../journey-end';
import { liveTexts as texts } from '../../live-texts';
import { refreshStoredJourney } from '../journey-actions';
import type { JourneyHandlerContext } from './handler-context';

/** A driver has come for the leg, and it wasn't walked instead. */
const wasTaken = (leg: LegInfo) =>
  leg.travelMode === 'Taxi' && !isRideSkipped(leg) && !UNBOOKED.includes(mapLegToVehicleState(leg));

/**
 * Leads from a journey that is over to its rating, if it had a ride, and else home, where `lead` allows
 * that. A journey that was made is thanked for.
 */
export function leadFromJourney(
  journeyId: string,
  wasMade = true,
  lead: (open: () => void) => unknown = open => open(),
) {
  const state = store.getState();
  // The journey may have been cancelled elsewhere, and then there is nothing to rate or to thank for.
  const isOff = journeyStageOf(selectJourneyStatus(state, journeyId)) === 'off';
  const legs = selectJourneyLegs(state, journeyId);
  const hadRide = !isOff && legs.some(({ travelMode }) => travelMode === 'Taxi');
  const { multimodalProps: cab } = state.journeyLegRide;
  const wasSought =
    cab?.journeyId === journeyId &&
    !legs.some(leg => String(leg.order) === cab.currentLegOrder && wasTaken(leg));
  // After the rating, home shows what the rider has begun there, but no search for this journey’s cab.
  const emptyHome = () => gotoStage(BottomSheetStage.Home, 'journey_complete');
  if (wasSought) emptyHome();
  if (hadRide) {
    const to = () => {
      navigate('liveTab_homeScreen', {});
      setTimeout(() => navigate('multiTransitFeedback', { journeyId }));
    };
    // Who has set out again meanwhile isn't asked about the last journey.
    const isWanted = ({ session }: AppState) => !session.isOnJourney;
    return void leadRider('journeyEnded', { to, isWanted });
  }
  void reportRatingSkipped();
  lead(() => {
    emptyHome();
    if (!isFrontTaken()) navigate('homeTab_homeScreen');
  });
  if (!isOff && wasMade) showToast(texts.JourneyCompletedThanks, { tone: 'success' });
}

/** Called before a journey is completed. Gives what tells the rider if that failed. */
export function watchCompletion() {
  const isAnswerLost = watchAnswer();
  return (error: unknown) =>
    isAnswerLost(error)
      ? tellOutcome(error, texts.JourneyNotCompleted)
      : tellFailure(texts.JourneyNotCompleted, 5000);
}

/** Without a trip, the tab lists the rider's other tickets. */
const isAtEmptyTripsTab = (overId: string) =>
  navigationRef.getCurrentRoute()?.name === 'liveTab_homeScreen' &&
  !tripInFront() &&
  !isFrontTaken() &&
  getCachedJourneyInfoFromMMKV().every(({ journeyId }) => journeyId === overId);

/**
 * Ends the journey. One with a taxi leg goes on to its rating,
 * any other home. A failure is shown to the rider and thrown.
 */
export async function completeJourney({
  journeyId,
  actions,
}: Pick<JourneyHandlerContext, 'journeyId' | 'actions'>) {
  logger.logDebug(`Starting journey completion: ${journeyId}`, 'completeJourney');
  const lead = beginLead();
  const tellFailed = watchCompletion();
  try {
    await actions.completeJourney();
  } catch (error) {
    logger.warn('Error completing journey', error);
    tellFailed(error);
    throw error;
  }
  logEvent('VELKA_TRANSIT_RIDE_COMPLETED');
  journeyLeft(journeyId, 'over');
  // Loads the journey and the list of tickets again, because its tickets count as used after the completion.
  refreshStoredJourney(journeyId).catch(() => undefined);
  void fetchTickets();
  leadFromJourney(journeyId, true, open => {
    // If the app has learned of the end before this answer, the journey's own screen has closed by itself. What
    // the rider has begun on home since stays.
    if (!lead(open) && isAtEmptyTripsTab(journeyId)) navigate('homeTab_homeScreen');
  });
}

/**
 * Ends the journey when the rider asks for it. Refused while a
 * driver is expected, who would come for nobody at the rider's cost.
 */
export async function endJourney(context: JourneyHandlerContext) {
  if (!isDriverComing(store.getState(), context.journeyId)) return completeJourney(context);
  tellFailure(texts.RideEndsByDriver, 5000);
  throw new Error('A driver is expected');
}
