import type { JourneyInfoResp, LegInfo } from '@/api/entities/transit/journeys';
import { logEvent } from '@/app/analytics/log-event';
import { quietly } from '@/app/async/quietly';
import { wait } from '@/app/async/wait';
import { answerOf } from '@/app/http/answer-of';
import { api } from '@/app/http/api';
import { isUnanswered } from '@/app/http/api-error';
import { navigate, popTo } from '@/app/routes/navigate';
import { whenInUse } from '@/app/session/when-in-use';
import { dispatch } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { refsContext } from '@/design/sheet/shared-refs/refs-context';
import { getTranslationString } from '@/i18n/translate';
import { untilAnswered } from '@/payments/lost-answers/until-answered';
import { followLeft } from '@/payments/orders/follow-left';
import type { LegOfJourney } from '../../endpoints/leg-endpoints';
import type { CancellationEvent, CancellationState } from '../../journey/cancellation-flow';
import { reloadJourney } from '../../journey/changes/leg-changes';
import { journeyActions } from '../../journey/journey-slice';
import { transitLegsOf } from '../../legs/leg-extras';
import { tellComingRide } from '../../live/coming-ride';
import { journeyLeft } from '../../live/followed-journey';
import {
  addJourneyToMMKV,
  getCachedJourneyInfoFromMMKV,
  removeJourneyFromMMKV,
} from '../../tickets/offline-tickets';
import { getLegTicketStatus, isTicketGood } from '../../tickets/ticket-status';
import { ticketTexts as texts } from '../../tickets/ticket-texts';
import { replaceListedJourney } from '../../tickets/use-ticket-data';
import { type MultimodalCancelStatusResp, ticketCancelApi } from './cancel-endpoints';

const POLL_EVERY_MS = 2000;
const POLL_LIMIT_MS = 30_000;

const calls = ticketCancelApi.endpoints;
const once = { track: false };

const failed = () =>
  ({ type: 'CANCEL_FAILED', error: getTranslationString(texts.CancellationNotCompleted) }) as const;

/** The event that a status means in a step; nothing while the backend hasn't decided. */
function handleCancellationStatusResponse(
  step: CancellationState['type'],
  data: MultimodalCancelStatusResp,
): CancellationEvent | undefined {
  // Also while checking: an earlier try may have gone through after the rider had stopped waiting for it.
  if (data.bookingStatus === 'CANCELLED' || data.bookingStatus === 'COUNTER_CANCELLED')
    return { type: 'CANCEL_SUCCESS', refundAmount: data.refundAmount ?? 0, data };
  if (step === 'checking')
    return data.isCancellable === undefined ? undefined : { type: 'CHECK_SUCCESS', data };
  if (step !== 'cancelling') return undefined;
  switch (data.bookingStatus) {
    case 'TECHNICAL_CANCEL_REJECTED':
    case 'FAILED':
      return failed();
    default:
      return undefined;
  }
}

const fetchStatus = (leg: LegOfJourney) =>
  quietly('The status of a cancellation did not come:', () =>
    answerOf(
      dispatch(calls.multimodalJourneyIdOrderLegOrderCancelStatusGet.initiate(leg, { forceRefetch: true })),
    ),
  );

/** Polls until the status decides the step. Gives nothing when the time is up or nobody waits any more. */
async function pollStatus(leg: LegOfJourney, step: 'checking' | 'cancelling', signal?: AbortSignal) {
  const endsAt = Date.now() + POLL_LIMIT_MS;
  while (Date.now() < endsAt && !signal?.aborted) {
    const status = await fetchStatus(leg);
    const event = status && handleCancellationStatusResponse(step, status);
    if (event) return event;
    await wait(POLL_EVERY_MS);
  }
  return undefined;
}

type OnKnown = (outcome: CancellationEvent) => unknown;

const nameOf = ({ journeyId, legOrder }: LegOfJourney) => `cancellation of ${journeyId}/${legOrder}`;
/** The cancellations whose riders have been promised news. */
const promised = new Set<string>();

/** To be called when the rider sees how a cancellation goes on: they needn't hear of it any more. */
export const takePromiseBack = (leg: LegOfJourney) => void promised.delete(nameOf(leg));

/**
 * What a rider reads whose operator takes long, with the promise to tell them. From then on the cancellation
 * is followed, whatever they do meanwhile: a ticket that still looks good may be refused at the gate.
 */
function promiseNews(leg: LegOfJourney, onKnown: OnKnown, wasHeard = true): string {
  const id = nameOf(leg);
  promised.add(id);
  void followLeft({
    id,
    isOpen: () => promised.has(id),
    async settle() {
      await whenInUse();
      const status = await fetchStatus(leg);
      // The request got lost, and the ticket is as good as before.
      if (!wasHeard && status?.bookingStatus === 'CONFIRMED') return () => onKnown(failed());
      const outcome = status && handleCancellationStatusResponse('cancelling', status);
      return outcome && (() => onKnown(outcome));
    },
  });
  return getTranslationString(texts.CancellationUnconfirmed);
}

/**
 * Asks whether a ticket can be cancelled, and at what charge. One that has been
 * cancelled meanwhile is told as such.
 */
export async function checkCancellation(
  leg: LegOfJourney,
  signal: AbortSignal,
  onKnownLate: OnKnown,
): Promise<CancellationEvent> {
  const error = getTranslationString(texts.CancellationCheckFailed);
  const started = await dispatch(calls.multimodalJourneyIdOrderLegOrderSoftCancelPost.initiate(leg, once));
  if (started.error) {
    const status = await fetchStatus(leg);
    const event = status && handleCancellationStatusResponse('checking', status);
    if (event?.type === 'CANCEL_SUCCESS') return event;
    // The operator still has an earlier try, perhaps from before a restart.
    const isUnderWay = status?.bookingStatus === 'CANCEL_INITIATED';
    return { type: 'CHECK_FAILED', error: isUnderWay ? promiseNews(leg, onKnownLate) : error };
  }
  return (await pollStatus(leg, 'checking', signal)) ?? { type: 'CHECK_TIMEOUT', error };
}

/** Cancels a ticket and follows that to its end. */
export async function confirmCancellation(
  leg: LegOfJourney,
  onKnownLate: OnKnown,
): Promise<CancellationEvent> {
  let wasHeard = true;
  try {
    await untilAnswered(() =>
      dispatch(calls.multimodalJourneyIdOrderLegOrderCancelPost.initiate(leg, once)).unwrap(),
    );
  } catch (refusal) {
    wasHeard = false;
    // An earlier try may have worked, so only the status tells whether the ticket is still valid.
    const status = await fetchStatus(leg);
    if (status?.bookingStatus === 'CONFIRMED' && !isUnanswered(refusal)) return failed();
  }
  const known = await pollStatus(leg, 'cancelling');
  return known ?? { type: 'CANCEL_TIMEOUT', error: promiseNews(leg, onKnownLate, wasHeard) };
}

/**
 * The backend lists a refund a little later than it cancels. Until then the ticket
 * shows the one that was promised.
 */
export function withPendingRefund(
  journey: JourneyInfoResp,
  legOrder: number,
  amount: number,
): JourneyInfoResp {
  const createdAt = new Date(serverNow()).toISOString();
  const refund = {
    id: 'pending-refund',
    status: 'PENDING',
    amount,
    createdAt,
    updatedAt: createdAt,
  } as const;
  const refunded = (leg: LegInfo): LegInfo => {
    const info = leg.legExtraInfo;
    if (leg.order !== legOrder || info.tag !== 'Metro' || info.contents.refund || amount <= 0) return leg;
    return { ...leg, legExtraInfo: { ...info, contents: { ...info.contents, refund } } };
  };
  return { ...journey, legs: journey.legs.map(refunded) };
}

const CANCELLED = { tag: 'FRFSBooking', contents: 'CANCELLED' } as const;

/** The device's copy, with that leg cancelled. */
function knownJourney({ journeyId, legOrder }: LegOfJourney): JourneyInfoResp | undefined {
  const journey = getCachedJourneyInfoFromMMKV().find(each => each.journeyId === journeyId);
  const cancelled = (leg: LegInfo) => (leg.order === legOrder ? { ...leg, bookingStatus: CANCELLED } : leg);
  return journey && { ...journey, legs: journey.legs.map(cancelled) };
}

/**
 * The journey after a cancellation. Its other tickets stay on the device, also
 * when the network is lost by then.
 */
const fetchJourney = async (leg: LegOfJourney) =>
  (await quietly('The cancelled journey was not loaded:', () => reloadJourney(leg.journeyId))) ??
  knownJourney(leg);

/** Brings the lists and the device's copy of a cancelled journey up to date. */
function spreadCancellation(journeyId: string, journey: JourneyInfoResp | undefined) {
  // Its other legs may still be live.
  if (journey) addJourneyToMMKV(journey);
  else removeJourneyFromMMKV(journeyId);
  if (journey) replaceListedJourney(journey);
  dispatch(api.util.invalidateTags(['RideBookingListV2Get']));
}

/** Shows one leg as cancelled. The rider stays on the ticket, which reads its new state from the store. */
function cancelLeg({ journeyId, legOrder }: LegOfJourney, journey: JourneyInfoResp | undefined) {
  spreadCancellation(journeyId, journey);
  if (journey) dispatch(journeyActions.setJourneyResp({ id: journeyId, payload: journey }));
  const change = { legOrder, bookingStatus: CANCELLED };
  dispatch(journeyActions.setLegBookingStatus({ id: journeyId, payload: change }));
}

/** Whether the rider can still travel on another ticket of the journey. */
const hasOtherTicket = (journey: JourneyInfoResp | undefined, legOrder: number) =>
  transitLegsOf(journey?.legs ?? []).some(
    leg => leg.order !== legOrder && isTicketGood(getLegTicketStatus(leg, journey?.journeyStatus)),
  );

/**
 * Ends the journey of a cancelled metro ticket, and shows the ticket with its refund. Other tickets and a
 * driver who comes keep it going.
 */
export async function afterMetroCancellation(
  { journeyId, legOrder }: LegOfJourney,
  refundAmount: number,
  isWatched: () => boolean,
) {
  logEvent('VELKA_TRANSIT_BOOKING_CANCELLED');
  const journey = await fetchJourney({ journeyId, legOrder });
  if (journey && (tellComingRide(journeyId) || hasOtherTicket(journey, legOrder)))
    return cancelLeg({ journeyId, legOrder }, withPendingRefund(journey, legOrder, refundAmount));
  // Read before the lists are updated, since that takes the ticket off the screen.
  const shouldShow = isWatched();
  spreadCancellation(journeyId, journey);
  refsContext.ticketUIRef.current?.dismiss(journeyId);
  dispatch(journeyActions.clearJourneyData({ id: journeyId }));
  journeyLeft(journeyId, 'over');
  if (!shouldShow) return;
  if (!journey) return popTo('ticketsTab_homeScreen');
  navigate('showTicketScreen', {
    journey: withPendingRefund(journey, legOrder, refundAmount),
    fromCancelledJourney: true,
  });
}

/**
 * The journey of a cancelled bus ticket ends where the backend says so. A driver
 * may still be on the way for it.
 */
export async function afterBusCancellation(leg: LegOfJourney) {
  const journey = await fetchJourney(leg);
  cancelLeg(leg, journey);
  if (!hasOtherTicket(journey, leg.legOrder)) tellComingRide(leg.journeyId);
}
