import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { fieldsOf } from '@/api/codec/decoder';
import type { JourneyInfoResp, LegInfo } from '@/api/entities/transit/journeys';
import { useIsMounted } from '@/app/async/use-is-mounted';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { busSeatsApi } from '@/app/endpoints/bus-seats';
import { api } from '@/app/http/api';
import { isLostAlone } from '@/app/http/connection/line';
import { untilHeard } from '@/app/http/connection/until-heard';
import { watchRider } from '@/app/rider/watch-rider';
import { closeScreens, isAtTabs, navigate, tabBeneath } from '@/app/routes/navigate';
import { whenInUse } from '@/app/session/when-in-use';
import { dispatch, store } from '@/app/store/store';
import { isSameDayInCity } from '@/app/time/city-clock';
import { serverNow } from '@/app/time/each-second';
import { tellUntilSeen } from '@/design/toast/tell-until-seen';
import type { DefinedTextKey } from '@/i18n/define-texts';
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

/** Moves a booked leg to another trip, and then leads back to its ticket. */
export function useFrfsReschedule(reschedule: Reschedule) {
  const [status, setStatus] = useState<RescheduleStatus>('idle');
  const [rescheduleErrorMessage, setErrorMessage] = useState<string>();
  const [refreshedJourney, setRefreshedJourney] = useState<JourneyInfoResp>();
  const { run } = useOneAtATime();
  const isOpen = useIsMounted();
  // Lets an `onConfirm` from an earlier render still send the latest choice.
  const latest = useRef(reschedule);
  useEffect(() => {
    latest.current = reschedule;
  });

  function fail(message?: string) {
    setErrorMessage(message);
    setStatus('failed');
  }

  async function move() {
    const { journeyId, legOrder, tripId, ...stops } = latest.current;
    if (!journeyId || legOrder === undefined || !tripId) return fail();
    const { offered, fromStationCode, toStationCode, routeCode } = stops;
    setErrorMessage(undefined);
    setStatus('loading');
    const wish = { legOrder, tripId, offered };
    const isSameRider = watchRider();
    const body = { tripId, offered, fromStationCode, toStationCode, routeCode };
    const call = busSeatsApi.endpoints.multimodalJourneyIdOrderLegOrderReschedulePost;
    const error: unknown = await untilAnswered(() =>
      dispatch(call.initiate({ journeyId, legOrder, body }, { track: false })).unwrap(),
    ).then(
      () => undefined,
      failure => failure,
    );
    const refusal = extractRescheduleErrorMessage(error);
    if (refusal) return fail(refusal);

    const tellWhoLeft = (message: DefinedTextKey, tone: 'success' | 'danger') => {
      if (!isOpen())
        tellUntilSeen({ about: `move of ${journeyId}`, message, options: { tone, durationMs: 8000 } });
    };
    const conclude = (journey?: JourneyInfoResp) => {
      // The call may have worked without its answer. Another try would use up one more of the ticket's moves.
      if (error && !(journey && hasMoved(journey.legs, wish))) {
        tellWhoLeft(texts.RescheduleFailed, 'danger');
        return fail();
      }
      if (journey) spreadJourney(journey);
      else dispatch(journeyActions.setMovedTo({ id: journeyId, payload: wish }));
      beginAnew(journeyId, legOrder, journey?.legs);
      dispatch(forgetBookedBus({ journeyId }));
      setRefreshedJourney(journey);
      setStatus('success');
      tellWhoLeft(texts.RescheduleSuccessful, 'success');
    };

    const loaded = await reloadJourney(journeyId).catch(() => undefined);
    if (loaded || !error) return conclude(loaded);
    // Only the journey tells whether the ticket has moved. The rider may go back meanwhile.
    setErrorMessage(getTranslationString('CheckingWhetherItWentThrough'));
    const found = await untilHeard(async () => {
      await whenInUse();
      return reloadJourney(journeyId).catch(failure => {
        if (isLostAlone(failure)) throw failure;
        return undefined;
      });
    }, isSameRider);
    if (found) conclude(found);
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
    rescheduleErrorMessage,
    isSubmitting: status === 'loading',
    refreshedJourney,
  };
}
