import { wishTakenBack } from '@/app/http/once/open-calls-slice';
import { selectSearchId } from '@/app/rider/user-selectors';
import { stopWaiting } from '@/app/session/booking-flow-actions';
import { gotoStage } from '@/app/session/goto-stage';
import { BottomSheetStage, type SearchWarningType } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { tellFailure } from '@/design/toast/tell-failure';
import { tellLoss } from '@/design/toast/tell-until-seen';
import { defineTexts } from '@/i18n/define-texts';
import type { AnyTextKey } from '@/i18n/translate';
import { leaveSearch } from '@/places/search/steps/leave-search';
import { TripMode } from '../../search/pricing/pricing-item';
import { isSearchLongOver } from './search-progress';
import type { SearchOutcome } from './step';

export const searchEndTexts = defineTexts({
  NobodyTookLastRide: 'No driver accepted your last ride',
  NotKnownWhatBecameOfRide: 'We don’t know yet what became of your ride',
  YourDriverCancelledForFee:
    'Your driver has cancelled. A cancellation fee applies. You’ll find it in My rides.',
});

const cardErrors = ['STRIPE_CARD_ERROR', 'STRIPE_INVALID_REQUEST_ERROR'];
/** The sources of a cancellation when no driver has taken the booking in time. */
const backendItself: readonly unknown[] = ['ByAllocator', 'ByApplication'];

type Ended = Extract<SearchOutcome, { type: 'cancelled' | 'expired' }>;

interface Ending {
  stage: BottomSheetStage;
  source: string;
  /** Says on the home sheet what has happened. */
  warning: SearchWarningType;
  /** Says the same to whoever wants another trip by now. */
  late: AnyTextKey;
}

const errorState = { stage: BottomSheetStage.SearchErrorStates, source: 'searchProgressExpired_lfr_err' };
const retry = { stage: BottomSheetStage.RetryBoostedSearch, source: 'searchProgressExpired_lfr' };

/** What follows from how a search has ended without a driver. */
const endings = {
  nobodyOffered: { ...retry, warning: 'None', late: searchEndTexts.NobodyTookLastRide },
  offersRanOut: { ...retry, warning: 'OffersRanOut', late: searchEndTexts.NobodyTookLastRide },
  nobodyCame: { ...errorState, warning: 'DriversNotAvailable', late: searchEndTexts.NobodyTookLastRide },
  cancelled: { ...errorState, warning: 'None', late: 'RideWasCancelled' },
  // A driver may have come and waited in vain while the phone had no connection.
  cancelledForFee: {
    ...errorState,
    warning: 'CancellationFee',
    late: searchEndTexts.YourDriverCancelledForFee,
  },
  cardRefused: {
    stage: BottomSheetStage.ChooseRide,
    source: 'bookingCancelled_stripeError',
    warning: 'StripeCardError',
    late: 'CardWasRefused',
  },
} satisfies Record<string, Ending>;

interface Search {
  tripMode: TripMode;
  /** The rider was choosing among offers. */
  hadOffers: boolean;
  /** A driver came, and the ride costs something all the same. */
  hasFee: boolean;
}

function endingOfSearch(outcome: Ended, { tripMode, hadOffers, hasFee }: Search): keyof typeof endings {
  if (outcome.type === 'expired') {
    if (tripMode !== TripMode.DynamicOffer) return 'nobodyCame';
    return hadOffers ? 'offersRanOut' : 'nobodyOffered';
  }
  const { reasonCode = '', source } = outcome.reason ?? {};
  if (cardErrors.includes(reasonCode)) return 'cardRefused';
  if (backendItself.includes(source)) return 'nobodyCame';
  return hasFee ? 'cancelledForFee' : 'cancelled';
}

/** What a rider reads who hears of it late. */
export function wordsForCancelled(reason: Extract<Ended, { type: 'cancelled' }>['reason'], hasFee: boolean) {
  const search = { tripMode: TripMode.DynamicOffer, hadOffers: false, hasFee };
  return endings[endingOfSearch({ type: 'cancelled', reason }, search)].late;
}

/** Leaves a search that was called off elsewhere: in another tab of the browser, or on another phone. */
export function leaveCalledOff(source: string) {
  stopWaiting();
  // The same request is a new one from here on, even if the first one got no answer.
  dispatch(wishTakenBack('postSelect2'));
  leaveSearch(source);
}

/** The rider pays in another way, and goes on from the fares. */
function noteRefusedCard(reasonCode: string | undefined, tripMode: TripMode) {
  dispatch(sessionActions.setBookingCancellationReason(reasonCode));
  // A fixed fare can't be booked twice.
  if (tripMode !== TripMode.DynamicOffer) dispatch(sessionActions.setRetrySearch(true));
}

/** Closes the search on this device when no driver comes, and tells the rider what can be done. */
export function endSearch(outcome: Ended, tripMode: TripMode, hasFee = false) {
  const state = store.getState();
  const isOld = isSearchLongOver(selectSearchId(state));
  const hadOffers = state.session.bottomSheetStage === BottomSheetStage.SelectQuote;
  const ending = endingOfSearch(outcome, { tripMode, hadOffers, hasFee });
  const { stage, source, warning, late } = endings[ending];
  stopWaiting(true);
  // The booking is over. The same request is a new one from here on, even if the first one got no answer.
  if (outcome.type === 'cancelled') dispatch(wishTakenBack('postSelect2'));
  if (isOld) {
    // One more press would book last night's trip.
    leaveSearch('old_search');
    return tellLoss('search', late);
  }
  const isCardRefused = ending === 'cardRefused' && outcome.type === 'cancelled';
  if (isCardRefused) noteRefusedCard(outcome.reason?.reasonCode, tripMode);
  dispatch(sessionActions.setSearchWarning(warning));
  gotoStage(stage, source);
  if (isCardRefused) tellFailure('CardWasRefused', 5000);
}
