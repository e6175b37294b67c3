import type { LegInfo } from '@/api/entities/transit/journeys';
import { selectLiveJourneyId } from '@/app/session/session-selectors';
import { store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { tellUntilSeen } from '@/design/toast/tell-until-seen';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { selectJourneyLegs } from '../journey/journey-selectors';
import { selectLiveJourney } from '../journey/live-journey-slice';
import { legEnds } from '../legs/leg-ends';
import { createLegOrder } from '../legs/leg-order';
import { selectMayCancelTicket } from '../tickets/may-cancel-ticket';
import { getLegTicketStatus, isTicketGood } from '../tickets/ticket-status';
import { tellComingRide } from './coming-ride';
import { isBehindGates } from './engine/checks/verdicts';
import { trackerOf } from './engine/tracking/journey-tracker';
import { goToTickets } from './exits';
import { isForLater, journeyReplaced } from './followed-journey';
import { hasBegun } from './journey-end';
import { liveTexts as texts } from './live-texts';

/** One journey may end at its last stop, and another at the door. */
const SAME_PLACE_METRES = 1000;

const hasBoarded = (journeyId: string, after = 0) => {
  const state = store.getState();
  const { progress } = selectLiveJourney(state, journeyId);
  return selectJourneyLegs(state, journeyId).some(
    leg => leg.travelMode !== 'Walk' && (progress[createLegOrder(leg)]?.boardedAt ?? 0) > after,
  );
};

/**
 * Whether the rider, who waits for their first ride, has bought another way to the same place: their bus may
 * not have come. One that they have begun since is their latest wish.
 */
function isOtherWayThere(leftId: string, journeyId: string, legs: readonly LegInfo[], paidAt: number) {
  const state = store.getState();
  const legsBefore = selectJourneyLegs(state, leftId);
  const { begunAt = 0 } = selectLiveJourney(state, leftId);
  if (begunAt > paidAt) return false;
  const isTravelling = trackerOf(leftId).getLegs().some(isBehindGates) || hasBoarded(leftId);
  if (isTravelling || !hasBegun(state, leftId) || isForLater(state, journeyId)) return false;
  const [before, now] = [legsBefore, legs].map(way => legEnds(way.at(-1)).destination?.point);
  return !!before && !!now && distanceMetres(before, now) < SAME_PLACE_METRES;
}

/**
 * What the rider has to hear of their tickets when they go another way: they need one to leave the station,
 * or can give one back. Asked before the journey is left.
 */
export function newsOfEarlierTicket(leftId: string) {
  const state = store.getState();
  const isInside = trackerOf(leftId).getLegs().some(isBehindGates);
  const isRefundable = selectJourneyLegs(state, leftId).some(
    leg => selectMayCancelTicket(state, leg) && isTicketGood(getLegTicketStatus(leg)),
  );
  return () => {
    if (!isInside && !isRefundable) return;
    tellUntilSeen({
      about: 'earlierTicket',
      message: isInside ? texts.KeepEarlierTicket : texts.EarlierTicketIsValid,
      options: {
        action: { textKey: texts.ShowEarlierTicket, onPress: () => goToTickets(leftId), opensScreen: true },
      },
    });
  };
}

/**
 * Goes on with a journey that was bought as a way out of the one under way, wherever the rider is in the app
 * by then. The tickets for the journey before stay good until they are cancelled, and its driver may still be
 * coming: the rider is told. Who has boarded a ride of that journey since they paid stays on it.
 */
export function takeWayOut(journeyId: string, legs: readonly LegInfo[] = [], paidAt = serverNow()) {
  const state = store.getState();
  const leftId = selectLiveJourneyId(state);
  if (!leftId || leftId === journeyId) return;
  const isWayOut = selectLiveJourney(state, leftId).wayOutId === journeyId && !hasBoarded(leftId, paidAt);
  if (!isWayOut && !isOtherWayThere(leftId, journeyId, legs, paidAt)) return;
  const tellOfTicket = newsOfEarlierTicket(leftId);
  journeyReplaced(leftId, journeyId);
  if (!tellComingRide(leftId)) tellOfTicket();
}
