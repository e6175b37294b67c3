import { selectLiveJourneyId } from '@/app/session/session-selectors';
import { dispatch, store } from '@/app/store/store';
import { showToast } from '@/design/toast/show-toast';
import { goToLiveJourney, goToTickets } from '../booking/result/exits';
import { selectJourneyLegs } from '../journey/journey-selectors';
import { selectMayCancelTicket } from '../tickets/cancel/may-cancel-ticket';
import { liveJourneyActions, selectLiveJourney } from './engine/tracking/live-journey-slice';
import { liveTexts as texts } from './live-texts';

const OFFERED_FOR_MS = 15_000;

/**
 * For a journey that the rider has bought as a way out of the one under way, gives the function that goes
 * on with it. The tickets for the journey before stay good until they are cancelled, which is offered then.
 */
export function wayOutTo(journeyId: string): (() => void) | undefined {
  const state = store.getState();
  const leftId = selectLiveJourneyId(state);
  if (!leftId || selectLiveJourney(state, leftId).wayOutId !== journeyId) return undefined;
  const isRefundable = selectJourneyLegs(state, leftId).some(leg => selectMayCancelTicket(state, leg));
  return () => {
    dispatch(liveJourneyActions.setWasLeft({ id: leftId, payload: true }));
    goToLiveJourney(journeyId);
    if (!isRefundable) return;
    showToast(texts.EarlierTicketIsValid, {
      durationMs: OFFERED_FOR_MS,
      action: { textKey: texts.ShowEarlierTicket, onPress: () => goToTickets(leftId), opensScreen: true },
    });
  };
}
