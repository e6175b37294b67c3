import { fieldsOf } from '@/api/codec/decoder';
import { answerOf } from '@/app/http/answer-of';
import { selectToken } from '@/app/rider/auth-slice';
import { dispatch, store } from '@/app/store/store';
import { showToast } from '@/design/toast/show-toast';
import { selectAreCardsOn } from '../cards/saved-cards';
import { duesApi } from './dues-endpoints';
import { duesActions, selectDues } from './dues-slice';
import { duesTexts } from './dues-texts';

const { paymentGetDueAmountGet, paymentClearDuesPost } = duesApi.endpoints;

/** The total that is due now; nothing when the backend doesn't tell. */
export async function refetchDueAmount(): Promise<number | undefined> {
  // A request that is under way may have been answered before the charge.
  await dispatch(duesApi.util.getRunningQueryThunk('paymentGetDueAmountGet', undefined));
  const request = dispatch(paymentGetDueAmountGet.initiate(undefined, { forceRefetch: true }));
  return answerOf(request).then(
    dues => dues.totalDueAmount,
    () => undefined,
  );
}

type Outcome = 'paid' | 'unpaid' | 'unknown';

/** Learns from the dues themselves what became of a charge that had no readable answer. */
async function outcomeFromDues(): Promise<Outcome> {
  const total = await refetchDueAmount();
  if (total === undefined) return 'unknown';
  return total > 0 ? 'unpaid' : 'paid';
}

function isRefusal(error: unknown) {
  const { status } = fieldsOf(error);
  return typeof status === 'number' && status < 500 && status !== 408;
}

async function charge(paymentMethodId: string | undefined): Promise<Outcome> {
  dispatch(duesActions.setChargeOpen(true));
  try {
    const { status } = await dispatch(paymentClearDuesPost.initiate({ paymentMethodId })).unwrap();
    if (status !== 'SUCCESS') return 'unpaid';
  } catch (error) {
    return isRefusal(error) ? 'unpaid' : outcomeFromDues();
  }
  // Paid dues must not stay on offer just because they can't be fetched.
  if ((await refetchDueAmount()) === undefined) {
    dispatch(
      duesApi.util.updateQueryData('paymentGetDueAmountGet', undefined, () => ({
        totalDueAmount: 0,
        rides: [],
      })),
    );
  }
  return 'paid';
}

const notices = {
  paid: [duesTexts.ThankYouForThePayment, { tone: 'success' }],
  unpaid: [duesTexts.PaymentFailedPleaseTryAgain, { tone: 'danger' }],
  unknown: [duesTexts.ClearDuesUnconfirmed, { tone: 'warning', durationMs: 5000 }],
} as const;

async function clear(cardId: string | undefined): Promise<boolean> {
  const token = selectToken(store.getState());
  dispatch(duesActions.setStatus('processing'));
  const earlier = selectDues(store.getState()).isChargeOpen ? await outcomeFromDues() : 'unpaid';
  const outcome = earlier === 'unpaid' ? await charge(cardId) : earlier;
  if (token !== selectToken(store.getState())) return false;

  dispatch(duesActions.setChargeOpen(outcome === 'unknown'));
  dispatch(duesActions.setStatus(outcome === 'paid' ? 'success' : 'failed'));
  const [textKey, look] = notices[outcome];
  showToast(textKey, look);
  return outcome === 'paid';
}

let running: Promise<boolean> | undefined;

/** Pays all dues with a card, and tells the rider how it went. No card is charged while an earlier charge is open. */
export function handleClearDues(cardId?: string): Promise<boolean> {
  running ??= clear(cardId).finally(() => {
    running = undefined;
  });
  return running;
}

/** The backend has refused a booking because of dues. False when they can't be shown. */
export async function promptForDues(): Promise<boolean> {
  const hasDues = selectAreCardsOn(store.getState()) && ((await refetchDueAmount()) ?? 0) > 0;
  dispatch(duesActions.setPromptWanted(hasDues));
  return hasDues;
}
