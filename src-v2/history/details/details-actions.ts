import { keepDocument } from '@/app/documents/save-document';
import { answerOf } from '@/app/http/answer-of';
import { logger } from '@/app/log/logger';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { goBack } from '@/app/routes/navigate';
import { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { rideThatCounts } from '@/booking/booking-kind';
import { selectRatingWithId } from '@/booking/ride-selectors';
import { rideActions } from '@/booking/ride-slice';
import { beginLead } from '@/design/toast/begin-lead';
import { showToast } from '@/design/toast/show-toast';
import { tellFailure } from '@/design/toast/tell-failure';
import { getTranslationString } from '@/i18n/translate';
import { submitRating } from '@/ride/after/finish/submit-rating';
import { historyApi } from '@/ride/after/history-endpoints';
import { historyActions } from '@/ride/after/history-slice';
import { refreshData } from '@/ride/after/use-past-trip';
import { selectPricingItems } from '@/ride/search/record/search-selectors';
import { insuranceApi } from '@/ride/trip/insurance/insurance-endpoint';
import { pastRideTexts as texts } from './details-texts';

/** Asks the backend to waive the fee. If the answer is lost, the booking tells whether the fee was waived. */
async function isFeeWaived(bookingId: string) {
  const { data } = await dispatch(
    historyApi.endpoints.rideCancellationChargesWaiveOffPost.initiate({ bookingId }),
  );
  if (data) return data.waivedOffSuccess;
  const booking = await refreshData(bookingId);
  return !!booking && rideThatCounts(booking)?.cancellationFeeStatus === 'WAIVED';
}

/** Renews the fares on the home sheet if they include the waived fee, which would be charged. */
function renewFaresWithFee() {
  const state = store.getState();
  const hasFee = selectPricingItems(state).some(({ fareBreakup }) =>
    fareBreakup.some(({ title }) => title === 'CANCELLATION_CHARGES'),
  );
  if (hasFee && state.session.bottomSheetStage === BottomSheetStage.ChooseRide)
    dispatch(sessionActions.setRetrySearch(true));
}

/** `paidFee` is an amount that the rider may have paid already: a waiver alone doesn't bring it back. */
export async function disputeCancellationFee(bookingId: string, paidFee?: string) {
  const lead = beginLead();
  if (!(await isFeeWaived(bookingId))) return tellFailure(texts.UnableToWaiveOffCancellationCharges, 4000);
  dispatch(historyActions.feeWaived(bookingId));
  renewFaresWithFee();
  if (paidFee) showToast(texts.WaivedAfterPayment, { args: [paidFee], tone: 'success', durationMs: 8000 });
  else showToast(texts.CancellationFeeWaivedOffSuccessfully, { tone: 'success' });
  lead(goBack);
}

export async function downloadInsurancePolicy(rideId: string) {
  try {
    const request = insuranceApi.endpoints.insuranceReferenceIdGet.initiate(
      { referenceId: rideId },
      { forceRefetch: true },
    );
    const { certificateUrl } = await answerOf(dispatch(request));
    if (!certificateUrl) return showToast(texts.InsuranceCertificateNotIssued);
    const open = await keepDocument(certificateUrl, `Insurance_Policy_${Date.now()}`, {
      title: getTranslationString(texts.InsuranceDownload),
      body: getTranslationString(texts.InsuranceHasBeenDownloadSuccessfully),
    });
    const onPress = () => void open?.().catch(() => tellFailure('SomethingWentWrongPleaseTryAgain'));
    showToast(texts.InsuranceHasBeenDownloadSuccessfully, {
      tone: 'success',
      durationMs: 10_000,
      action: open && { textKey: texts.OpenCertificate, onPress },
    });
  } catch (error) {
    logger.error('Download Policy Details failed: ', error);
    tellFailure(texts.DownloadFailedPleaseTryAgain, 2000);
  }
}

/** Sends a rating given in the details. The session and the ids of a ride under way are left alone. */
export async function rateFromDetails(bookingId: string, rideId: string, shouldFavDriver: boolean) {
  const rideRating = selectRatingWithId(store.getState(), rideId);
  const { isRefused } = await submitRating(rideId, shouldFavDriver, { sendsAnswersApart: true });
  if (isRefused) return tellFailure('SomethingWentWrongPleaseTryAgain');
  dispatch(historyActions.rideRated({ bookingId, rideRating }));
  // The ride's own review is still open behind the details. This makes it thank the rider and end the ride.
  if (selectActiveBookingIds(store.getState()).includes(bookingId))
    dispatch(rideActions.setShowLogo({ id: rideId, payload: true }));
}
