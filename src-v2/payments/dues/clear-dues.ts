import { wait } from '@/app/async/wait';
import { answerOf } from '@/app/http/answer-of';
import { isUnanswered } from '@/app/http/api-error';
import { selectToken } from '@/app/rider/auth-slice';
import { type AppState, dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { showToast } from '@/design/toast/show-toast';
import { selectAreCardsOn } from '../cards/saved-cards';
import { untilAnswered } from '../lost-answers/until-answered';
import { standingOf } from '../orders/follow-order';
import {
  forgetOrder,
  isLongAgo,
  orderOpened,
  orderReached,
  ordersOf,
  presentRider,
  selectOpenOrderId,
} from '../orders/orders-slice';
import { duesApi } from './dues-endpoints';
import { duesActions, selectDues, selectNamelessCharge } from './dues-slice';
import { duesTexts } from './dues-texts';

const SOURCE = 'dues';
const ASK_EVERY_MS = 2000;
/** How long a rider is left waiting for their bank. */
const PATIENCE_MS = 30_000;
/** By then an order that was charged has a status, and its rides are off the dues. */
const UNTOLD_FOR_MS = 10 * 60_000;

const selectIsYoung = (state: AppState, orderId: string) =>
  ordersOf(state, [SOURCE]).some(
    order => order.orderId === orderId && serverNow() - order.openedAt < UNTOLD_FOR_MS,
  );

const { paymentGetDueAmountGet, paymentClearDuesPost } = duesApi.endpoints;

/** The total that is due now; nothing when the backend doesn't tell. */
export async function refetchDueAmount(): Promise<number | undefined> {
  // A request that is under way may bring the amount from before the charge, so another one follows it.
  await dispatch(duesApi.util.getRunningQueryThunk('paymentGetDueAmountGet', undefined));
  const request = dispatch(paymentGetDueAmountGet.initiate(undefined, { forceRefetch: true }));
  return answerOf(request).then(
    dues => dues.totalDueAmount,
    () => undefined,
  );
}

type Outcome = 'paid' | 'unpaid' | 'unknown';

/**
 * Whether the dues are gone, which means that they are paid. Dues that are still listed mean nothing, since
 * a charge takes a while.
 */
const areDuesGone = async () => (await refetchDueAmount()) === 0;

const idsOfDueRides = () =>
  paymentGetDueAmountGet
    .select()(store.getState())
    .data?.rides.map(({ rideId }) => rideId) ?? [];

/** Takes paid rides off the dues. The backend may list them for a while, or not answer at all. */
const dropPaid = (paidIds: readonly string[]) =>
  dispatch(
    duesApi.util.updateQueryData('paymentGetDueAmountGet', undefined, dues => {
      dues.rides = dues.rides.filter(({ rideId }) => !paidIds.includes(rideId));
      dues.totalDueAmount = dues.rides.map(({ amount }) => amount).reduce((sum, amount) => sum + amount, 0);
    }),
  );

/** The bank's answer to an open charge, as far as it is known. */
async function outcomeOfCharge(orderId: string): Promise<Outcome> {
  const due = await refetchDueAmount();
  if (due === 0) return 'paid';
  const standing = await standingOf(orderId);
  const isYoung = selectIsYoung(store.getState(), orderId);
  // What is still due long after the charge has come since.
  if (standing.is === 'bought') return isYoung || due === undefined ? 'paid' : 'unpaid';
  const isDeclined = standing.is === 'void' || (standing.is === 'unpaid' && standing.wasDeclined);
  // A backend that has no status for the order by then will never have one.
  const isUntold = standing.is === 'unpaid' && !isYoung;
  return isDeclined || isUntold ? 'unpaid' : 'unknown';
}

/** Without an order to ask about, a charge is paid once its rides are off the dues. */
async function outcomeOfNameless(): Promise<Outcome> {
  const charge = selectNamelessCharge(store.getState());
  if (!charge) return 'unpaid';
  const due = await refetchDueAmount();
  if (due === undefined) return 'unknown';
  const listed = idsOfDueRides();
  if (due === 0 || charge.rideIds.some(id => !listed.includes(id))) return 'paid';
  return isLongAgo({ openedAt: charge.since }) ? 'unpaid' : 'unknown';
}

/** Waits a while for the bank. While it may still charge the card, no other charge is made, whatever the card. */
async function follow(ask: () => Promise<Outcome>, patienceMs: number): Promise<Outcome> {
  const endsAt = Date.now() + patienceMs;
  let outcome = await ask();
  while (outcome === 'unknown' && Date.now() < endsAt) {
    await wait(ASK_EVERY_MS);
    outcome = await ask();
  }
  return outcome;
}

async function followCharge(orderId: string, patienceMs: number): Promise<Outcome> {
  const outcome = await follow(() => outcomeOfCharge(orderId), patienceMs);
  if (outcome !== 'unknown') dispatch(forgetOrder(orderId));
  return outcome;
}

async function followNameless(patienceMs: number): Promise<Outcome> {
  const outcome = await follow(outcomeOfNameless, patienceMs);
  if (outcome !== 'unknown') dispatch(duesActions.setNamelessCharge(null));
  return outcome;
}

async function charge(paymentMethodId: string | undefined): Promise<Outcome> {
  dispatch(duesActions.setChargeOpen(true));
  try {
    const call = () => dispatch(paymentClearDuesPost.initiate({ paymentMethodId })).unwrap();
    const { status, orderId } = await untilAnswered(call);
    if (status === 'PENDING' && orderId) {
      dispatch(orderOpened({ orderId, source: SOURCE }));
      dispatch(orderReached(orderId, 'withBank'));
      return await followCharge(orderId, PATIENCE_MS);
    }
    if (status === 'PENDING') {
      dispatch(
        duesActions.setNamelessCharge({
          since: serverNow(),
          rideIds: idsOfDueRides(),
          riderId: presentRider(),
        }),
      );
      return await followNameless(PATIENCE_MS);
    }
    if (status !== 'SUCCESS') return 'unpaid';
  } catch (error) {
    if (!isUnanswered(error)) return 'unpaid';
    return (await areDuesGone()) ? 'paid' : 'unknown';
  }
  await refetchDueAmount();
  return 'paid';
}

/** What has become of a charge that was left open. After a lost answer, only dues that are gone tell. */
async function outcomeOfEarlierCharge(): Promise<Outcome> {
  const orderId = selectOpenOrderId(store.getState(), SOURCE);
  if (orderId) return followCharge(orderId, 0);
  if (selectNamelessCharge(store.getState())) return followNameless(0);
  return selectDues(store.getState()).isChargeOpen && (await areDuesGone()) ? 'paid' : 'unpaid';
}

const notices = {
  paid: [duesTexts.ThankYouForThePayment, { tone: 'success' }],
  unpaid: [duesTexts.PaymentFailedPleaseTryAgain, { tone: 'danger' }],
  unknown: [duesTexts.ClearDuesUnconfirmed, { tone: 'warning', durationMs: 5000 }],
} as const;

async function clear(cardId: string | undefined): Promise<boolean> {
  const token = selectToken(store.getState());
  dispatch(duesActions.setStatus('processing'));
  let rideIds = selectNamelessCharge(store.getState())?.rideIds ?? idsOfDueRides();
  let outcome = await outcomeOfEarlierCharge();
  if (outcome === 'unpaid') {
    rideIds = idsOfDueRides();
    outcome = await charge(cardId);
  }
  if (token !== selectToken(store.getState())) return false;

  if (outcome === 'paid') dropPaid(rideIds);
  dispatch(duesActions.setChargeOpen(outcome === 'unknown'));
  dispatch(duesActions.setStatus(outcome === 'paid' ? 'success' : 'failed'));
  const [textKey, look] = notices[outcome];
  showToast(textKey, look);
  return outcome === 'paid';
}

let running: Promise<boolean> | undefined;

/** Pays all dues with a card, once, and tells the rider how it went. */
export function handleClearDues(cardId?: string): Promise<boolean> {
  running ??= clear(cardId).finally(() => {
    running = undefined;
  });
  return running;
}

/**
 * To be called when the backend has refused a booking because of dues. Gives false if they can't be shown.
 */
export async function promptForDues(): Promise<boolean> {
  const hasDues = selectAreCardsOn(store.getState()) && ((await refetchDueAmount()) ?? 0) > 0;
  dispatch(duesActions.setPromptWanted(hasDues));
  return hasDues;
}
