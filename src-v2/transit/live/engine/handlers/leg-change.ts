import { type AppState, store } from '@/app/store/store';
import { showToast } from '@/design/toast/show-toast';
import { tellFailure } from '@/design/toast/tell-failure';
import { watchAnswer } from '@/payments/lost-answers/until-answered';
import { selectJourneyWithId } from '../../../journey/journey-selectors';
import type { LegOrder } from '../../../legs/leg-order';
import type { JourneyHandlerContext } from './handler-context';

export const TRY_AGAIN = 'UnabletoperformtheactionPleasetryagain';

/**
 * Called before a leg is changed. Gives what tells the rider if that failed. After a lost answer only the
 * journey knows, and who tried again could change the leg back: so they read that it is being asked.
 */
export function watchLegChange(journeyId: string) {
  const isAnswerLost = watchAnswer();
  const isAsked = (state: AppState) => !!selectJourneyWithId(state, journeyId)?.journeyRefresh;
  return (error: unknown) => {
    if (!isAnswerLost(error) || !isAsked(store.getState())) return tellFailure(TRY_AGAIN);
    showToast('CheckingWhetherItWentThrough', { tone: 'info', durationMs: 6000, isTrue: isAsked });
  };
}

/** Skips the ride of a leg, and tells the rider if that failed. */
export const skipRide = (
  { journeyId, actions }: Pick<JourneyHandlerContext, 'journeyId' | 'actions'>,
  legOrder: LegOrder,
) => actions.skipJourneyLeg(legOrder, watchLegChange(journeyId));
