import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { fieldsOf } from '@/api/codec/decoder';
import type { JourneyInfoResp, LegInfo } from '@/api/entities/transit/journeys';
import { useIsMounted } from '@/app/async/use-is-mounted';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { busSeatsApi } from '@/app/endpoints/bus-seats';
import { api } from '@/app/http/api';
import { lineBackOrMs, untilThrough } from '@/app/http/connection/line';
import { watchRider } from '@/app/rider/watch-rider';
import { closeScreens, isAtTabs, navigate, tabBeneath } from '@/app/routes/navigate';
import { whenInUse } from '@/app/session/when-in-use';
import { dispatch, store } from '@/app/store/store';
import { isSameDayInCity } from '@/app/time/city-clock';
import { serverNow } from '@/app/time/each-second';
import { takeBackNews, tellUntilSeen } from '@/design/toast/tell-until-seen';
import { getTranslationString } from '@/i18n/translate';
import { untilAnswered } from '@/payments/lost-answers/until-answered';
import { forgetBookedBus } from '../../bus-tracking/flow/bus-missed-slice';
import { reloadJourney } from '../../journey/changes/leg-changes';
import { journeyActions } from '../../journey/journey-slice';
import { liveJourneyActions, selectLiveJourney } from '../../journey/live-journey-slice';
import { type BookedSeats, hasMoved } from '../../journey/reschedule';
import { journeyActionsFor } from '../../live/engine/journey-actions';
import { departureOf } from '../../tickets/order-of-use';
import { spreadJourney } from '../../tickets/spread-journey';
import { rescheduleTexts as texts } from './reschedule-texts';

const EXIT_AFTER_MS = 1600;
const FIRST_PAUSE_MS = 8000;
const LONGEST_PAUSE_MS = 2 * 60_000;
const MOST_CHECKS = 8;

const call = busSeatsApi.endpoints.multimodalJourneyIdOrderLegOrderReschedulePost;

/** The screens between a ticket and the trip that it moves to. */
const TRIP_CHOICE = [
  'SeatSelectionScreen',
  'busTracking',
  'shuttleConfirm',
  'shuttleTripSelection',
  'shuttleDestinationSearch',
  'shuttleMapPicker',
];

export type RescheduleStatus = 'idle' | 'loading' | 'success' | 'failed';

interface Reschedule {
  journeyId: string | undefined;
  legOrder: number | undefined;
  /** The new trip. */
  tripId: string | undefined;
  routeCode?: string;
  fromStationCode?: string;
  toStationCode?: string;
  /** The chosen seats. None for buses on which everyone sits where they like. */
  offered?: BookedSeats['offered'];
  onBeforeExit?(): void;
  /** In place of the way back to the ticket. */
  exitNavigation?(): void;
}

/** The backend's reason for a refusal. */
export function extractRescheduleErrorMessage(error: unknown) {
  const { errorMessage } = fieldsOf(fieldsOf(error).data);
  return typeof errorMessage === 'string' ? errorMessage : undefined;
}

/**
 * Wherever the rider has gone since they missed their bus, they are still to board the new one. If it leaves
 * on another day, they are also still to walk there.
 */
function beginAnew(journeyId: string, order: number, legs: readonly LegInfo[] = []) {
  const { progress } = selectLiveJourney(store.getState(), journeyId);
  const leavesAt = departureOf({ legs: legs.filter(leg => leg.order === order) });
  const isToBeWalked = ({ travelMode, order: walk }: LegInfo) => {
    const walkedAt = travelMode === 'Walk' && progress[walk]?.endedAt;
    return !!walkedAt && leavesAt !== undefined && !isSameDayInCity(walkedAt, leavesAt);
  };
  for (const legOrder of [order, ...legs.filter(isToBeWalked).map(leg => leg.order)].map(String)) {
    if (!progress[legOrder]) continue;
    dispatch(liveJourneyActions.legReplaced({ id: journeyId, payload: legOrder }));
    void journeyActionsFor(journeyId).updateLegStatus(legOrder, 'VEHICLEISARRIVING');
  }
}

/**
 * Goes back to where the rider has chosen the ticket. Among the others, it stays in front until they leave.
 */
function returnToTicket(journeyId: string | undefined) {
  closeScreens(TRIP_CHOICE);
  if (isAtTabs() && tabBeneath() === 'ticketsTab_homeScreen')
    navigate('ticketsTab_homeScreen', { journeyId, chosenAt: serverNow(), isNew: true });
}

interface Outcome {
  /** Idle again if nobody can tell whether the ticket has moved. */
  status: RescheduleStatus;
  /** The backend's reason, or that the outcome is being checked. */
  message?: string;
  journey?: JourneyInfoResp;
}

const news = {
  success: [texts.RescheduleSuccessful, 'success'],
  failed: [texts.RescheduleFailed, 'danger'],
  idle: [texts.RescheduleUnknown, 'warning'],
} as const;

/** By ticket: what was asked for last. */
const latestMoves = new Map<string, object>();

/** Only the journey tells whether a move without an answer went through. Asks ever more seldom, and gives up. */
async function findJourney(journeyId: string, isSameRider: () => boolean) {
  for (let checks = 0; checks < MOST_CHECKS; checks++) {
    await lineBackOrMs(Math.min(FIRST_PAUSE_MS * 2 ** checks, LONGEST_PAUSE_MS));
    await whenInUse();
    if (!isSameRider()) break;
    const journey = await untilThrough(() => reloadJourney(journeyId)).catch(() => undefined);
    if (journey) return journey;
  }
  return undefined;
}

/**
 * Gives what became of a move. `onUnsure` is called when that has to be found out. The ticket shows it also where
 * a later move is wished for by then: that one may be refused.
 */
async function moveTicket(
  { journeyId, legOrder, body }: Parameters<typeof call.initiate>[0],
  isSameRider: () => boolean,
  isLatest: () => boolean,
  onUnsure: () => void,
): Promise<Outcome & { status: keyof typeof news }> {
  const error: unknown = await untilAnswered(
    () => dispatch(call.initiate({ journeyId, legOrder, body }, { track: false })).unwrap(),
    () => !(isSameRider() && isLatest()),
  ).then(
    () => undefined,
    failure => failure,
  );
  const message = extractRescheduleErrorMessage(error);
  if (message) return { status: 'failed', message };
  const loaded = await reloadJourney(journeyId).catch(() => undefined);
  if (error && !loaded) onUnsure();
  const journey = loaded ?? (error ? await findJourney(journeyId, isSameRider) : undefined);
  const wish = { legOrder, tripId: body.tripId, offered: body.offered };
  // The call may have worked without its answer. Another try would use up one more of the ticket's moves.
  if (error && !(journey && hasMoved(journey.legs, wish))) return { status: journey ? 'failed' : 'idle' };
  if (journey) spreadJourney(journey);
  else dispatch(journeyActions.setMovedTo({ id: journeyId, payload: wish }));
  beginAnew(journeyId, legOrder, journey?.legs);
  dispatch(forgetBookedBus({ journeyId }));
  return { status: 'success', journey };
}

/** Moves a booked leg to another trip, and then leads back to its ticket. */
export function useFrfsReschedule(reschedule: Reschedule) {
  const [outcome, setOutcome] = useState<Outcome>({ status: 'idle' });
  const { status } = outcome;
  const { run } = useOneAtATime();
  const isOpen = useIsMounted();
  // Lets an `onConfirm` from an earlier render still send the latest choice.
  const latest = useRef(reschedule);
  useEffect(() => {
    latest.current = reschedule;
  });

  async function move() {
    const { journeyId, legOrder, tripId, offered, fromStationCode, toStationCode, routeCode } =
      latest.current;
    if (!journeyId || legOrder === undefined || !tripId) return setOutcome({ status: 'failed' });
    setOutcome({ status: 'loading' });
    const body = { tripId, offered, fromStationCode, toStationCode, routeCode };
    const ticket = `move of ${journeyId} ${legOrder}`;
    latestMoves.set(ticket, body);
    const isSameRider = watchRider();
    const isLatest = () => latestMoves.get(ticket) === body;
    takeBackNews(ticket);
    const found = await moveTicket({ journeyId, legOrder, body }, isSameRider, isLatest, () =>
      setOutcome({ status: 'loading', message: getTranslationString('CheckingWhetherItWentThrough') }),
    );
    if (!isSameRider() || !isLatest()) return setOutcome({ status: 'idle' });
    setOutcome(found);
    if (isOpen() && found.status !== 'idle') return;
    const [message, tone] = news[found.status];
    tellUntilSeen({ about: ticket, message, options: { tone, durationMs: 8000 } });
  }

  function onExitToTicket() {
    const { journeyId, onBeforeExit, exitNavigation } = latest.current;
    // Done again, since the old bus's tracking, still open below this screen, may have stored a missed bus.
    if (journeyId) dispatch(forgetBookedBus({ journeyId }));
    dispatch(api.util.invalidateTags(['RideBookingListV2Get']));
    onBeforeExit?.();
    if (exitNavigation) exitNavigation();
    else returnToTicket(journeyId);
  }

  const exit = useEffectEvent(onExitToTicket);
  useEffect(() => {
    if (status !== 'success') return undefined;
    const timer = setTimeout(exit, EXIT_AFTER_MS);
    return () => clearTimeout(timer);
  }, [status]);

  return {
    onConfirm: () => run(move),
    onExitToTicket,
    rescheduleStatus: status,
    rescheduleErrorMessage: outcome.message,
    isSubmitting: status === 'loading',
    refreshedJourney: outcome.journey,
  };
}
