import { quietly } from '@/app/async/quietly';
import { wait } from '@/app/async/wait';
import { watchPress } from '@/app/async/watch-press';
import { isUnanswered } from '@/app/http/api-error';
import { logger } from '@/app/log/logger';
import { closeScreens, navigate } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { resetIds } from '@/app/session/booking-flow-actions';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { isBookingOver } from '@/booking/booking-kind';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { showToast } from '@/design/toast/show-toast';
import { tellFailure } from '@/design/toast/tell-failure';
import { tellLoss } from '@/design/toast/tell-until-seen';
import type { TextKey } from '@/i18n/english';
import { payOrder } from '@/payments/orders/pay-order';
import { asPurchase } from '@/payments/orders/purchase';
import { watchNewestSearch } from '@/places/search/start/newest-search';
import { networkInfo } from '@/platform/network/network-info';
import { isBetweenSearches, leadRider } from '../../lead-rider';
import { leadToRide } from '../booked/lead-to-ticket';
import { ticketTexts } from '../booked/ticket-texts';
import { learnRides } from '../news/learn-rides';
import { abandonDeposit, takeBackCancellation } from './abandon-deposit';
import { depositApi } from './deposit-endpoints';
import {
  bookingDepositCleared,
  bookingDepositNoted,
  bookingDepositRequired,
  type NewDeposit,
  selectBookingDeposit,
} from './deposit-slice';
import { type DepositStep, depositStep } from './deposit-step';
import { depositTexts } from './deposit-texts';
import { depositSource, fetchDepositStatus, forgetPaidDeposit } from './fetch-deposit-status';
import { followLeftDeposit } from './follow-left-deposit';

const ASK_EVERY_MS = 2000;
const ASK_UNSEEN_EVERY_MS = 10_000;
/** How long a rider who leaves is kept waiting for the backend. */
const LEAVING_MS = 5000;

const openOne = () => selectBookingDeposit(store.getState());
/** Until the rider leaves the deposit, or has another one to pay. */
const isOpen = (bookingId: string) => openOne().bookingId === bookingId;
const isOnScreen = () =>
  navigationRef.isReady() && navigationRef.getCurrentRoute()?.name === 'preBookRideSummary';

/**
 * Whether the trip on home is that of the booking. The rider may put the next one together
 * while the bank takes its time.
 */
let isOwnTrip = () => true;

async function leadToPaidRide(bookingId: string) {
  await leadToRide(bookingId, openOne().fareBreakups, isOwnTrip);
  forgetPaidDeposit(bookingId);
}

/** Asks once more when the first answer got lost. */
const twice = <T>(ask: () => Promise<T>) =>
  ask().catch(error => {
    if (!isUnanswered(error)) throw error;
    return ask();
  });

/** How the deposit stands now. Its page shows it, too. */
async function ask(bookingId: string, mayBePaid = false): Promise<DepositStep> {
  const status = await twice(() => fetchDepositStatus(bookingId)).catch(() => undefined);
  const step = depositStep(status?.feeStatus);
  const isProcessing = step.next === 'wait' || (step.next === 'ask' && mayBePaid);
  dispatch(bookingDepositNoted({ bookingId, isProcessing, ...(status && { status }) }));
  return step;
}

/** The rider may be elsewhere by now, and finds the ride on home, too. */
function tellUnpaid(bookingId: string, textKey: TextKey = depositTexts.DepositNotPaid) {
  if (isOnScreen()) return tellFailure(textKey);
  const pay = () => goToDeposit({ bookingId, requiredAmount: null, isBookedBefore: true });
  showToast(textKey, {
    tone: 'danger',
    durationMs: 10_000,
    action: { textKey: depositTexts.SeeDeposit, onPress: pay, opensScreen: true },
  });
  void quietly('The unpaid ride was not looked for:', learnRides);
}

/**
 * Goes on asking while the bank may have the payment, whatever screen the rider is
 * on, and leads on from a paid one.
 */
async function settle(bookingId: string, first: DepositStep, mayBePaid = false) {
  let step = first;
  while (isOpen(bookingId) && (step.next === 'wait' || (step.next === 'ask' && mayBePaid))) {
    await wait(isOnScreen() ? ASK_EVERY_MS : ASK_UNSEEN_EVERY_MS);
    if (isOpen(bookingId)) step = await ask(bookingId, mayBePaid);
  }
  if (step.next === 'continue' && isOpen(bookingId)) await leadToPaidRide(bookingId);
  return isOpen(bookingId) ? step.next : 'leave';
}

/** Does one thing at a time about a deposit. */
async function alone(bookingId: string, busy: 'asking' | 'paying', work: () => Promise<unknown>) {
  if (!isOpen(bookingId) || openOne().busy) return;
  dispatch(bookingDepositNoted({ bookingId, busy }));
  await work().finally(() => dispatch(bookingDepositNoted({ bookingId, busy: undefined })));
}

/**
 * The booking may end while its page is open: its time is up, or the rider has cancelled it on another phone.
 */
function closeOnceOver(bookingId: string) {
  const stop = store.subscribe(() => {
    if (!isOpen(bookingId)) return stop();
    const { busy, isProcessing } = openOne();
    const booking = selectBookingDetailsWithId(store.getState(), bookingId);
    // What was paid meanwhile comes first.
    if (!isBookingOver(booking?.status) || busy === 'paying' || isProcessing) return;
    stop();
    resetIds(bookingId);
    dispatch(bookingDepositCleared());
    // Its fare can't be booked a second time.
    if (isOwnTrip()) dispatch(sessionActions.setRetrySearch(true));
    closeScreens(['preBookRideSummary']);
    const isByRider = booking?.cancellationReason?.source === 'ByUser';
    tellLoss(bookingId, isByRider ? ticketTexts.BookedRideWasCancelled : depositTexts.DepositLeftUnpaid);
  });
}

type DueDeposit = NewDeposit & { bookingId: string };

/** Follows it until it is paid or the rider leaves it: its page only shows where it stands. */
function follow(deposit: DueDeposit) {
  const { bookingId, isBookedBefore } = deposit;
  if (!isOpen(bookingId)) {
    isOwnTrip = isBookedBefore ? () => isBetweenSearches(store.getState()) : watchNewestSearch();
    closeOnceOver(bookingId);
  }
  dispatch(
    isOpen(bookingId) ? bookingDepositNoted({ bookingId, isBookedBefore }) : bookingDepositRequired(deposit),
  );
  void alone(bookingId, 'asking', async () => {
    // After a reload it may be paid already.
    const first = await ask(bookingId);
    const next = await settle(bookingId, first);
    if (first.next === 'wait' && next === 'pay') tellUnpaid(bookingId);
  });
}

const showDeposit = () => navigate('preBookRideSummary');

/** Asks for the deposit without which a booking doesn't count, as soon as the screen in front allows it. */
export function openDeposit(deposit: DueDeposit) {
  const { bookingId } = deposit;
  follow(deposit);
  leadRider('depositDue', { bookingId, to: showDeposit, isWanted: () => isOpen(bookingId) });
}

/** For who has pressed: they are led there at once. */
export function goToDeposit(deposit: DueDeposit) {
  follow(deposit);
  showDeposit();
}

/**
 * Whether the rider's balance pays the whole deposit: then there is no payment
 * page, and asking for one has paid.
 */
const isPaidFromBalance = () => {
  const { status } = openOne();
  return !!status && status.availableBalance >= status.requiredAmount;
};

async function payOnPage(bookingId: string) {
  const { bookingDepositBookingIdPaymentIntentPost: post } = depositApi.endpoints;
  const isStillMeant = watchPress();
  const wasOffline = networkInfo.get().isConnected === false;
  const intent = await twice(() => dispatch(post.initiate({ bookingId })).unwrap()).catch(error => {
    if (!wasOffline && isUnanswered(error) && isPaidFromBalance()) return undefined;
    throw error;
  });
  const order = intent?.sdkPayload;
  if (order && !isStillMeant()) throw new Error('The order took too long');
  const page = order && (await payOrder(order, { source: depositSource(bookingId) }));
  const mayBePaid = !page || page.outcome === 'returned';
  return { step: await ask(bookingId, mayBePaid), mayBePaid };
}

/** Only what the backend says counts as paid. */
export const payDeposit = (bookingId: string) =>
  alone(bookingId, 'paying', async () => {
    takeBackCancellation(bookingId);
    try {
      const { step, mayBePaid } = await asPurchase(() => payOnPage(bookingId));
      const next = await settle(bookingId, step, mayBePaid);
      if (next === 'pay') tellUnpaid(bookingId);
    } catch (error) {
      logger.warn('No order for the deposit:', error);
      tellUnpaid(bookingId, depositTexts.DepositNotOpened);
    }
  });

const putOff = new Set<string>();

/**
 * Whether the rider has left the deposit for later, so that it doesn't open by itself until the next start.
 */
export const isDepositPutOff = (bookingId: string) => putOff.has(bookingId);

/** Leads home, and leaves the ride as it is. Home shows it. */
export function putOffDeposit(bookingId: string) {
  putOff.add(bookingId);
  abandonDeposit({ bookingId, unpaid: false });
}

/** Leads home while the bank may have the payment, or nobody can tell. */
function leaveOpen(bookingId: string, textKey: TextKey) {
  const { isBookedBefore } = openOne();
  putOffDeposit(bookingId);
  showToast(textKey, { tone: 'info', durationMs: 5000 });
  void followLeftDeposit(bookingId, isBookedBefore ? id => tellUnpaid(id) : undefined);
}

/** After a start that leads elsewhere: whether the bank has the deposit. It is followed then. */
export async function followPaying(bookingId: string): Promise<boolean> {
  const status = await quietly('How the deposit stands is unknown:', () => fetchDepositStatus(bookingId));
  const isPaying = depositStep(status?.feeStatus).next === 'wait';
  if (isPaying) void followLeftDeposit(bookingId, id => tellUnpaid(id));
  return isPaying;
}

/**
 * Leads home from the deposit. Unpaid, a booking that was just made ends; about one that was there before the
 * rider is asked with `onUnpaid`.
 */
export async function leaveDeposit(bookingId: string, onUnpaid: () => void) {
  const { isProcessing, isBookedBefore } = openOne();
  if (isProcessing) return leaveOpen(bookingId, depositTexts.DepositStillOpen);
  const unknown: DepositStep = { next: 'ask' };
  const { next, cancelsOnLeaving = false } = await Promise.race([
    ask(bookingId),
    wait(LEAVING_MS).then(() => unknown),
  ]);
  if (!isOpen(bookingId)) return;
  if (next === 'continue') await leadToPaidRide(bookingId);
  else if (next === 'wait') leaveOpen(bookingId, depositTexts.DepositStillOpen);
  else if (isBookedBefore && next !== 'leave') onUnpaid();
  else if (next === 'ask') leaveOpen(bookingId, depositTexts.DepositUnknown);
  else abandonDeposit({ bookingId, unpaid: cancelsOnLeaving });
}
