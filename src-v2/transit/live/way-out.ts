import { selectLiveJourneyId } from '@/app/session/session-selectors';
import { store } from '@/app/store/store';
import { showToast } from '@/design/toast/show-toast';
import { goToLiveJourney, goToTickets } from '../booking/result/exits';
import { selectJourneyLegs } from '../journey/journey-selectors';
import { selectMayCancelTicket } from '../tickets/cancel/may-cancel-ticket';
import { tellComingRide } from './coming-ride';
import { isBehindGates } from './engine/checks/verdicts';
import { trackerOf } from './engine/tracking/journey-tracker';
import { selectLiveJourney } from './engine/tracking/live-journey-slice';
import { journeyLeft } from './followed-journey';
import { liveTexts as texts } from './live-texts';

const OFFERED_FOR_MS = 15_000;

/**
 * For a journey that the rider has bought as a way out of the one under way, gives the function that goes
 * on with it. The tickets for the journey before stay good until they are cancelled, which is offered then.
 */
export function wayOutTo(journeyId: string | undefined): (() => void) | undefined {
  const state = store.getState();
  const leftId = selectLiveJourneyId(state);
  if (!journeyId || !leftId || selectLiveJourney(state, leftId).wayOutId !== journeyId) return undefined;
  return () => {
    const isInside = trackerOf(leftId).getLegs().some(isBehindGates);
    const isRefundable = selectJourneyLegs(state, leftId).some(leg => selectMayCancelTicket(state, leg));
    journeyLeft(leftId, 'replaced');
    goToLiveJourney(journeyId);
    if (tellComingRide(leftId) || !(isInside || isRefundable)) return;
    showToast(isInside ? texts.KeepEarlierTicket : texts.EarlierTicketIsValid, {
      durationMs: OFFERED_FOR_MS,
      action: { textKey: texts.ShowEarlierTicket, onPress: () => goToTickets(leftId), opensScreen: true },
    });
  };
}
