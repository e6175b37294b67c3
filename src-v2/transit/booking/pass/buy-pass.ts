/*
 * Orders a transit pass, takes its payment and opens the result. The hook runs one purchase at a
 * time and turns its failures into toasts. A purchase looks for an earlier order first, then at
 * the passes the rider holds, and only then selects the pass at the backend and pays for the order
 * that comes back. After each wait before the payment it checks again that the purchase is still
 * wanted, because the screen may have closed or the press may have grown old. A photo just taken
 * is uploaded beside the payment.
 */
import { useRef } from 'react';
import type { PassAPIEntity } from '@/api/entities/transit/passes';
import { logPrefixEvent } from '@/app/analytics/click-events';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { watchPress } from '@/app/async/watch-press';
import { classifyApiError, wasRefused } from '@/app/http/api-error';
import { logger } from '@/app/log/logger';
import { watchRider } from '@/app/rider/watch-rider';
import { useStillHere } from '@/app/routes/use-still-here';
import { dispatch, store } from '@/app/store/store';
import { showToast } from '@/design/toast/show-toast';
import { tellFailure } from '@/design/toast/tell-failure';
import { tellOutcome } from '@/payments/lost-answers/until-answered';
import { payOrder } from '@/payments/orders/pay-order';
import { fromToSummary } from '@/payments/orders/product-summary';
import { asPurchase } from '@/payments/orders/purchase';
import { getUTSDeviceId } from '../../endpoints/uts-device';
import { goToPasses, leavePurchase } from '../../live/exits';
import { getCachedPurchasedPasses } from '../../passes/pass-cache';
import { formatDateToYYYYMMDD, resolveConfirmDates } from '../../passes/pass-dates';
import { passApi } from '../../passes/pass-endpoints';
import { uploadPassProfilePicture } from '../../passes/pass-photo';
import { freeStartDays } from '../../passes/pass-rules';
import { passTexts as texts } from '../../passes/pass-texts';
import { recentPasses, refreshPasses } from '../../passes/refresh-passes';
import { findPaidOrder } from '../purchase/earlier-purchase';
import { selectOpenPassOrder } from '../purchase/ticket-orders-slice';
import { PASS_PURCHASE } from '../result/settle-order';
import { showResult } from '../result/show-result';

/** The photo that goes with a purchase: one that was just taken, or the one on file. */
export type PassPhoto =
  { source: 'captured'; uri: string } | { source: 'existing'; uri: string; mediaId?: string };

interface BuyOptions {
  photo?: PassPhoto;
  /** Where the pass is sold: on the way from the passes tab, or after the code of a tourist bus. */
  source?: 'passPayment' | 'busOtpFlow';
}

const generatePassProductSummary = ({ validFrom, validTill }: Record<'validFrom' | 'validTill', string>) =>
  fromToSummary(validFrom, validTill);

/**
 * Turns the date around for display: 2026-12-26 becomes 26-12-2026.
 */
const dayFirst = (time: number) => formatDateToYYYYMMDD(time).split('-').reverse().join('-');

/** Uploads a pass's photo, and tells whether that worked. */
export async function passProfilePictureUploadHandler(
  purchasedPassId: string,
  profilePicture: string,
  reupload?: boolean,
) {
  logPrefixEvent('USER_CAPTURE_PHOTO', 'upload_start');
  // Reading the device id is inside the try as well, so its failure also ends in false. A purchase
  // relies on this, since it leaves the promise alone while the rider pays.
  try {
    await uploadPassProfilePicture({
      purchasedPassId,
      imeiNumber: await getUTSDeviceId(),
      profilePicture,
      reupload,
    });
  } catch (error) {
    logger.error('Error uploading photo:', error);
    logPrefixEvent('USER_CAPTURE_PHOTO', 'upload_failure');
    return false;
  }
  logPrefixEvent('USER_CAPTURE_PHOTO', 'upload_success');
  // Not awaited: the answer tells about the upload alone, whatever becomes of the refresh.
  void refreshPasses();
  return true;
}

/**
 * Orders the pass at the backend and gives back its id with the order to pay. Anything less than
 * both ends in a throw, so the caller never gets a selection that it can't pay for.
 */
async function selectPass(passId: string, startDate: number, photo: PassPhoto | undefined) {
  const imeiNumber = await getUTSDeviceId();
  if (!imeiNumber) throw new Error('IMEI Number is null');
  // Only a photo on file can be named here. One just taken is uploaded after the selection,
  // because the upload needs the purchased pass's id.
  const passPhotoMediaId = photo?.source === 'existing' ? photo.mediaId : undefined;
  const body = { startDate: formatDateToYYYYMMDD(startDate), imeiNumber, passPhotoMediaId };
  const { data, error } = await dispatch(
    passApi.endpoints.multimodalPassV2PassIdSelectPost.initiate({ passId, body }, { track: false }),
  );
  logPrefixEvent('USER_BP_CONFIRM_AND_PAY', data ? 'select_pass_success' : 'select_pass_failure', { passId });
  // The request resolves with either data or an error. The error is thrown on unchanged, so that
  // the hook can still tell a refusal by the backend from other failures.
  if (!data) throw error;
  if (data.paymentOrder) return { purchasedPassId: data.purchasedPassId, paymentOrder: data.paymentOrder };
  logPrefixEvent('USER_BP_CONFIRM_AND_PAY', 'payment_order_missing', { passId });
  throw new Error('The selection has no payment order');
}

/**
 * Returns quietly when the purchase is no longer wanted or the rider cancels, and throws when it
 * fails. The hook turns what is thrown into a toast.
 */
async function orderAndPay(
  pass: PassAPIEntity,
  chosenStart: number,
  { photo, source = 'passPayment' }: BuyOptions,
  { isOpen, isStillHere }: Record<'isOpen' | 'isStillHere', () => boolean>,
) {
  // Taken before the first wait, so that the time spent on the checks below counts towards the age
  // of the press.
  const isStillMeant = watchPress();
  const isWanted = () => isOpen() && isStillMeant();
  const { startDate, endDate } = resolveConfirmDates(pass, chosenStart);
  const from = formatDateToYYYYMMDD(startDate);
  const till = formatDateToYYYYMMDD(endDate);
  const showPass = (orderId: string, processResultStatus?: string) =>
    showResult(
      { orderId, processResultStatus, amount: pass.amount, domainType: PASS_PURCHASE },
      isStillHere(),
    );

  // Of the same pass for other days, another one can be bought.
  const paidBefore = await findPaidOrder(`pass:${pass.id}`, ({ wish = '' }) => {
    // A wish holds the pass, its first day and its last day, each on its own line. Where the days
    // are missing, those of this purchase stand in, so such an order matches.
    const [, begin = from, end = till] = wish.split('\n');
    // Dates written year first compare as text in the order of days, and both ends count. An order
    // for 2026-12-26 to 2026-12-28 meets a purchase for 2026-12-28 to 2026-12-30, but not one that
    // starts on 2026-12-29.
    return begin <= till && from <= end;
  });
  if (!isWanted()) return;
  if (paidBefore) return showPass(paidBefore);

  // The cached list serves only when no recent one can be had. With neither, the purchase stops,
  // since a pass might be sold twice.
  const held = (await recentPasses()) ?? getCachedPurchasedPasses()?.data;
  if (!isWanted()) return;
  if (!held) throw new Error('The rider may hold this pass already, as on another phone');
  // Compares exact times, so startDate must be the very value that the rules list for a free day.
  if (!freeStartDays(pass, held).includes(startDate)) {
    showToast(texts.PassIsHeldAlready);
    return leavePurchase(goToPasses);
  }

  const { purchasedPassId, paymentOrder } = await selectPass(pass.id, startDate, photo);
  // The last check before the payment page. The backend has the order by now, but nothing has been
  // charged through this purchase.
  if (!isWanted()) return;
  // The payment doesn't wait for the photo. A pass without one asks for it.
  const upload =
    photo?.source === 'captured' ? passProfilePictureUploadHandler(purchasedPassId, photo.uri) : true;

  // The three lines of the wish are what the search for an earlier order splits again. Changing
  // their order here means changing it there.
  const { outcome, status } = await payOrder(paymentOrder, {
    source,
    wish: [`pass:${pass.id}`, from, till].join('\n'),
    amount: pass.amount,
    domainType: PASS_PURCHASE,
    payloadFrom: 'text',
    summary: generatePassProductSummary({
      validFrom: `Valid from ${dayFirst(startDate)}`,
      validTill: `Valid till ${dayFirst(endDate)}`,
    }),
    adds: [
      { lastName: `test${Date.now()}`, features: { paymentWidget: { enable: true } } },
      'action',
      'udf1',
      ...(source === 'busOtpFlow' ? (['allowedAccountTypes'] as const) : []),
    ],
  });
  if (outcome === 'unavailable') throw new Error(status);
  // No result and no toast. The order isn't forgotten here, so a later press can still find it if
  // the bank may have the money.
  if (outcome === 'cancelled') return;
  showPass(paymentOrder.order_id, status);
  // The upload is either a promise or plain true, and Promise.resolve makes both alike. A failed
  // photo is told only after the result was shown, and doesn't undo the purchase.
  void Promise.resolve(upload).then(
    isUploaded => isUploaded || tellFailure(texts.PassPhotoNotUploadedYet, 5000),
  );
}

/**
 * Buys a pass from a screen. It stays busy until the payment page has closed, and
 * a press meanwhile does nothing.
 */
export function useBuyPass() {
  const { isRunning, run } = useOneAtATime();
  const isStillHere = useStillHere();
  // A ref, not state, so that a purchase already running reads the new value at its next check.
  const isGivenUp = useRef(false);
  const isOpen = () => isStillHere() && !isGivenUp.current;

  const buy = (pass: PassAPIEntity, startDate: number, options: BuyOptions = {}) =>
    run(async () => {
      // Clears what an earlier closing of the sheet has set. Otherwise each later purchase from
      // this screen would stop at its first check.
      isGivenUp.current = false;
      logPrefixEvent('USER_BP_CONFIRM_AND_PAY', 'initiated', { passId: pass.id });
      // Remembers who pressed, so that a failure after the end of the session isn't told to
      // somebody else.
      const isSameRider = watchRider();
      await asPurchase(() => orderAndPay(pass, startDate, options, { isOpen, isStillHere })).catch(error => {
        logger.error('Error initiating pass purchase:', error);
        // The end of a session closes the payment page, too. The bank may have the payment by then.
        if (!isSameRider()) return;
        const failure = classifyApiError(error);
        // Only a refusal in the backend's own words is shown as it came. Other failures go on to
        // the app's texts below.
        if (failure.kind === 'business' && wasRefused(error))
          return showToast({ text: failure.message }, { tone: 'danger', durationMs: 5000 });
        // Without a connection nobody can tell whether an earlier order was charged.
        const mayBeCharged = !!selectOpenPassOrder(store.getState());
        if (mayBeCharged) tellOutcome(error, texts.PassNotOrdered);
        else tellFailure(texts.PassNotOrdered);
      });
    });
  /** The rider has closed the sheet before the payment page came. */
  const giveUp = () => {
    // Cancels no request. The purchase stops at its next check, and once payOrder has been called
    // this has no effect on it.
    isGivenUp.current = true;
  };
  return { isBuying: isRunning, buy, giveUp };
}
