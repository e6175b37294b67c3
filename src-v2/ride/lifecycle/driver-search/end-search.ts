import { wishTakenBack } from '@/app/http/once/open-calls-slice';
import { selectSearchId } from '@/app/rider/user-selectors';
import { stopWaiting } from '@/app/session/booking-flow-actions';
import { gotoStage } from '@/app/session/goto-stage';
import { BottomSheetStage, SearchWarningType } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { tellFailure } from '@/design/toast/tell-failure';
import { tellLoss } from '@/design/toast/tell-until-seen';
import { defineTexts } from '@/i18n/define-texts';
import { leaveSearch } from '@/places/search/steps/leave-search';
import { TripMode } from '../../search/pricing/pricing-item';
import { isSearchLongOver } from './search-progress';
import type { SearchOutcome } from './step';

export const searchEndTexts = defineTexts({
  NobodyTookLastRide: 'No driver accepted your last ride',
  YourDriverCancelledForFee:
    'Your driver has cancelled. A cancellation fee applies. You’ll find it in My rides.',
});

const cardErrors = ['STRIPE_CARD_ERROR', 'STRIPE_INVALID_REQUEST_ERROR'];
/** The sources of a cancellation when no driver has taken the booking in time. */
const backendItself: readonly unknown[] = ['ByAllocator', 'ByApplication'];

/** Leaves a search that was called off elsewhere: in another tab of the browser, or on another phone. */
export function leaveCalledOff(source: string) {
  stopWaiting();
  // The same request is a new one from here on, even if the first one got no answer.
  dispatch(wishTakenBack('postSelect2'));
  leaveSearch(source);
}

/**
 * Closes the search on this device when no driver comes, and tells the rider what can be done. One may have come and waited
 * in vain while the phone had no connection: then the ride costs a fee.
 */
export function endSearch(
  outcome: Extract<SearchOutcome, { type: 'cancelled' | 'expired' }>,
  tripMode: TripMode,
  hasFee = false,
) {
  const isOld = isSearchLongOver(selectSearchId(store.getState()));
  const hadOffers = store.getState().session.bottomSheetStage === BottomSheetStage.SelectQuote;
  const { CancellationFee, DriversNotAvailable, None, OffersRanOut, StripeCardError } = SearchWarningType;
  stopWaiting(true);
  // The booking is over. The same request is a new one from here on, even if the first one got no answer.
  if (outcome.type === 'cancelled') dispatch(wishTakenBack('postSelect2'));

  const { reasonCode, source } = (outcome.type === 'cancelled' && outcome.reason) || {};
  const isNobodyFree = outcome.type === 'expired' || backendItself.includes(source);
  const isCardRefused = !!reasonCode && cardErrors.includes(reasonCode);
  if (isOld) {
    // One more press would book last night's trip.
    leaveSearch('old_search');
    const whyCancelled = hasFee ? searchEndTexts.YourDriverCancelledForFee : 'RideWasCancelled';
    const message = isNobodyFree ? searchEndTexts.NobodyTookLastRide : whyCancelled;
    tellLoss('search', isCardRefused ? 'CardWasRefused' : message);
  } else if (isCardRefused) {
    dispatch(sessionActions.setBookingCancellationReason(reasonCode));
    dispatch(sessionActions.setSearchWarning(StripeCardError));
    if (tripMode !== TripMode.DynamicOffer) dispatch(sessionActions.setRetrySearch(true));
    gotoStage(BottomSheetStage.ChooseRide, 'bookingCancelled_stripeError');
    tellFailure('CardWasRefused', 5000);
  } else if (outcome.type === 'expired' && tripMode === TripMode.DynamicOffer) {
    dispatch(sessionActions.setSearchWarning(hadOffers ? OffersRanOut : None));
    gotoStage(BottomSheetStage.RetryBoostedSearch, 'searchProgressExpired_lfr');
  } else {
    const whyCancelled = hasFee ? CancellationFee : None;
    dispatch(sessionActions.setSearchWarning(isNobodyFree ? DriversNotAvailable : whyCancelled));
    gotoStage(BottomSheetStage.SearchErrorStates, 'searchProgressExpired_lfr_err');
  }
}
