import { selectLiveJourneyId } from '@/app/session/session-selectors';
import { store } from '@/app/store/store';
import { tellUntilSeen } from '@/design/toast/tell-until-seen';
import { goToTickets } from '../booking/result/exits';
import { selectJourneyLegs } from '../journey/journey-selectors';
import { selectMayCancelTicket } from '../tickets/cancel/may-cancel-ticket';
import { getLegTicketStatus, isTicketGood } from '../tickets/ticket-status';
import { tellComingRide } from './coming-ride';
import { isBehindGates } from './engine/checks/verdicts';
import { trackerOf } from './engine/tracking/journey-tracker';
import { selectLiveJourney } from './engine/tracking/live-journey-slice';
import { journeyReplaced } from './followed-journey';
import { liveTexts as texts } from './live-texts';

/**
 * Goes on with a journey that was bought as a way out of the one under way, wherever the rider is in the app by then. The
 * tickets for the journey before stay good until they are cancelled, and its driver may still be coming: the rider is told.
 */
export function takeWayOut(journeyId: string) {
  const state = store.getState();
  const leftId = selectLiveJourneyId(state);
  if (!leftId || selectLiveJourney(state, leftId).wayOutId !== journeyId) return;
  const isInside = trackerOf(leftId).getLegs().some(isBehindGates);
  const isRefundable = selectJourneyLegs(state, leftId).some(
    leg => selectMayCancelTicket(state, leg) && isTicketGood(getLegTicketStatus(leg)),
  );
  journeyReplaced(leftId, journeyId);
  if (tellComingRide(leftId) || !(isInside || isRefundable)) return;
  tellUntilSeen({
    about: 'earlierTicket',
    message: isInside ? texts.KeepEarlierTicket : texts.EarlierTicketIsValid,
    options: {
      action: { textKey: texts.ShowEarlierTicket, onPress: () => goToTickets(leftId), opensScreen: true },
    },
  });
}
