import { wait } from '@/app/async/wait';
import { watchPress } from '@/app/async/watch-press';
import { answerOf } from '@/app/http/answer-of';
import { isUnanswered } from '@/app/http/api-error';
import { watchRider } from '@/app/rider/watch-rider';
import { whenInUse } from '@/app/session/when-in-use';
import { dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { showToast } from '@/design/toast/show-toast';
import { formatDayAndClock } from '@/i18n/formats/dates';
import { getTranslationString as t } from '@/i18n/translate';
import { showSystemAlert } from '@/platform/system-alert/system-alert';
import { cardCharged, selectAreCardsOn } from '../cards/saved-cards';
import { untilAnswered } from '../lost-answers/until-answered';
import { followLeft } from '../orders/follow-left';
import { standingOf } from '../orders/follow-order';
import { duesApi } from './dues-endpoints';
import { duesActions } from './dues-slice';
import { duesTexts } from './dues-texts';
import { chargeEnded, chargeSent, chargeTaken, type OpenCharge, selectOpenCharge } from './open-charge';

const ASK_EVERY_MS = 2000;
/** How long a rider is left waiting for their bank. */
const PATIENCE_MS = 30_000;
/** By then an order that was charged has a status, and its rides are off the dues. */
const UNTOLD_FOR_MS = 10 * 60_000;

const isYoung = ({ since }: OpenCharge) => serverNow() - since < UNTOLD_FOR_MS;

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

/** "notSent": the phone was put away before the charge went out, and it isn't made hours later. */
type Outcome = 'paid' | 'unpaid' | 'unknown' | 'notSent';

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

/** What the status of a charge's order tells. */
async function outcomeOfOrder(orderId: string, charge: OpenCharge): Promise<Outcome> {
  const standing = await standingOf(orderId);
  if (standing.is === 'bought') return 'paid';
  const isDeclined = standing.is === 'void' || (standing.is === 'unpaid' && standing.wasDeclined);
  // A backend that has no status for the order by then will never have one.
  const isUntold = standing.is === 'unpaid' && !isYoung(charge);
  return isDeclined || isUntold ? 'unpaid' : 'unknown';
}

/** What has become of a charge. Without an order to ask about, it is paid once its rides are off the dues. */
async function outcomeOf(charge: OpenCharge): Promise<Outcome> {
  const due = await refetchDueAmount();
  if (due === 0) return 'paid';
  if (!charge.isWithBank) return 'unpaid';
  if (charge.orderId) return outcomeOfOrder(charge.orderId, charge);
  const listed = idsOfDueRides();
  return due !== undefined && charge.rideIds.some(id => !listed.includes(id)) ? 'paid' : 'unknown';
}

/**
 * Waits a while for the bank. While it may still charge the card, no other charge is made, whatever the card.
 */
async function awaitBank(charge: OpenCharge): Promise<Outcome> {
  const endsAt = Date.now() + PATIENCE_MS;
  let outcome = await outcomeOf(charge);
  while (outcome === 'unknown' && Date.now() < endsAt) {
    await wait(ASK_EVERY_MS);
    outcome = await outcomeOf(charge);
  }
  return outcome;
}

async function charge(paymentMethodId: string | undefined): Promise<Outcome> {
  dispatch(chargeSent(idsOfDueRides(), paymentMethodId));
  try {
    const call = () => dispatch(paymentClearDuesPost.initiate({ paymentMethodId })).unwrap();
    const { status, orderId } = await untilAnswered(call);
    // A status that this release doesn't know may mean that the card is charged.
    if (status === 'PENDING' || status === 'UNKNOWN') {
      dispatch(chargeTaken(orderId));
      const taken = selectOpenCharge(store.getState());
      return taken ? await awaitBank(taken) : 'unknown';
    }
    if (status !== 'SUCCESS') return 'unpaid';
  } catch (error) {
    if (!isUnanswered(error)) return 'unpaid';
    return (await areDuesGone()) ? 'paid' : 'unknown';
  }
  await refetchDueAmount();
  return 'paid';
}

/**
 * The bank has long had a charge that nobody can tell about. The rider can look at their account, and knows.
 */
const askToPayAgain = (since: number) =>
  new Promise<boolean>(resolve =>
    showSystemAlert({
      title: t(duesTexts.PayDuesAgain),
      message: t(duesTexts.PayDuesAgainDescription, [formatDayAndClock(since)]),
      canDismiss: false,
      buttons: [
        { text: t(duesTexts.PayDuesLater), isCancel: true, onPress: () => resolve(false) },
        { text: t(duesTexts.PayDuesNow), onPress: () => resolve(true) },
      ],
    }),
  );

/** Whether all that is due has come since a charge, long after it. */
function areDuesNew(earlier: OpenCharge) {
  const { rideIds } = earlier;
  const ids = idsOfDueRides();
  // A charge that an earlier release has left names no rides.
  return rideIds.length > 0 && !isYoung(earlier) && ids.length > 0 && !ids.some(id => rideIds.includes(id));
}

/** What has become of a charge that was left open. */
async function outcomeOfEarlier(earlier: OpenCharge): Promise<Outcome> {
  const isStillMeant = watchPress();
  const found = await outcomeOf(earlier);
  const outcome = found === 'paid' && areDuesNew(earlier) ? 'unpaid' : found;
  // One whose answer was lost may have been made.
  if (outcome === 'unpaid' && !isStillMeant()) return earlier.isWithBank ? 'notSent' : 'unknown';
  const isForRider = outcome === 'unknown' && !earlier.orderId && !isYoung(earlier);
  // Without an answer from the backend, the dues may be gone.
  const isStillDue = isForRider && (await refetchDueAmount()) !== undefined;
  return isStillDue && (await askToPayAgain(earlier.since)) ? 'unpaid' : outcome;
}

/** The dues may have been paid on another phone since this one has asked for them. */
async function outcomeElsewhere(): Promise<Outcome> {
  const isStillMeant = watchPress();
  if (await areDuesGone()) return 'paid';
  return isStillMeant() ? 'unpaid' : 'notSent';
}

const notices = {
  paid: [duesTexts.ThankYouForThePayment, { tone: 'success' }],
  unpaid: [duesTexts.PaymentFailedPleaseTryAgain, { tone: 'danger' }],
  unknown: [duesTexts.ClearDuesUnconfirmed, { tone: 'warning', durationMs: 5000 }],
  notSent: [duesTexts.ClearDuesNotSent, { tone: 'info', durationMs: 5000 }],
} as const;

/** Takes over how the open charge has ended, and tells the rider. */
function endCharge(outcome: Exclude<Outcome, 'unknown'>) {
  const { rideIds = [], cardId } = selectOpenCharge(store.getState()) ?? {};
  const isPaid = outcome === 'paid';
  if (cardId && outcome !== 'notSent') dispatch(cardCharged({ cardId, isPaid }));
  if (isPaid) {
    dropPaid(rideIds);
    dispatch(duesActions.setEarlierCards(null));
  }
  dispatch(chargeEnded());
  const [textKey, look] = notices[outcome];
  showToast(textKey, look);
}

async function clear(cardId: string | undefined): Promise<boolean> {
  const isSameRider = watchRider();
  dispatch(duesActions.setStatus('processing'));
  const earlier = selectOpenCharge(store.getState());
  let outcome = await (earlier ? outcomeOfEarlier(earlier) : outcomeElsewhere());
  if (outcome === 'unpaid') outcome = await charge(cardId);
  if (!isSameRider()) return false;

  dispatch(duesActions.setStatus(outcome === 'paid' ? 'success' : 'failed'));
  if (outcome === 'unknown') {
    showToast(...notices.unknown);
    void followOpenCharge();
  } else endCharge(outcome);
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
 * Goes on with a charge whose rider was left without an answer, also after a
 * restart, and tells them how it ended.
 */
export async function followOpenCharge() {
  const charge = selectOpenCharge(store.getState());
  if (!charge) return;
  await followLeft({
    id: `dues of ${charge.since}`,
    // One that the bank never got is off the dues soon, or was never made.
    isOpen: () =>
      selectOpenCharge(store.getState())?.since === charge.since && (charge.isWithBank || isYoung(charge)),
    async settle() {
      await whenInUse();
      const outcome = running ? 'unknown' : await outcomeOf(charge);
      // Without the bank, the charge may still be on its way there.
      const isKnown = outcome === 'paid' || (outcome === 'unpaid' && charge.isWithBank);
      return isKnown && !running ? () => endCharge(outcome) : undefined;
    },
  });
}

/**
 * To be called when the backend has refused a booking because of dues. Gives false if they can't be shown.
 */
export async function promptForDues(): Promise<boolean> {
  const hasDues = selectAreCardsOn(store.getState()) && ((await refetchDueAmount()) ?? 0) > 0;
  dispatch(duesActions.setPromptWanted(hasDues));
  return hasDues;
}
