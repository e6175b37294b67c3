import { watchPress } from '@/app/async/watch-press';
import { logger } from '@/app/log/logger';
import { selectSearchId } from '@/app/rider/user-selectors';
import { closeScreens } from '@/app/routes/navigate';
import { driverSearch } from '@/app/session/driver-search';
import { gotoStage } from '@/app/session/goto-stage';
import { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { showToast } from '@/design/toast/show-toast';
import { tellFailure } from '@/design/toast/tell-failure';
import { tellCardsUnknown } from '@/payments/cards/saved-cards';
import { promptForDues } from '@/payments/dues/clear-dues';
import { confirmQuote } from '../../booking/confirm/ask-for-ride';
import { refusalOf } from '../../booking/confirm/booking-refusal';
import { logQuoteRequestedEvents, noteBooked } from '../../booking/confirm/confirm-events';
import { laterBookingTexts } from '../../lifecycle/booked/booking-texts';
import { leadToBooking, type NewBooking } from '../../lifecycle/booked/lead-to-booking';
import { bookingDepositCleared } from '../../lifecycle/deposit/deposit-slice';
import { isPickupGone, isPickupGoneByNow } from '../../search/flow/fares-valid';
import type { PricingItem } from '../../search/pricing/pricing-item';
import { selectTripDistance } from '../../search/record/search-selectors';
import { selectTimeAhead } from '../../search/time/use-schedule-ride';
import { bookingAnswered, noteAsked, recoverBooking } from './asked-booking';

/**
 * Asks for the booking once, and for nothing once the rider has left the pickup. Where the answer gets lost, the backend is
 * looked at before it is asked again.
 */
async function ask(quoteId: string, searchId: string | null): Promise<NewBooking | undefined> {
  const confirm = async () =>
    (await isPickupGoneByNow())
      ? undefined
      : confirmQuote(quoteId, searchId, { supportsBookingDeposit: true });
  const isStillMeant = watchPress();
  async function unlessBooked() {
    const booked = await recoverBooking();
    if (!booked && !isStillMeant()) throw new Error('The answer took too long to ask again');
    return booked ?? confirm();
  }
  const wasAsked = noteAsked(quoteId);
  try {
    return await (wasAsked ? unlessBooked() : confirm());
  } catch (error) {
    if (refusalOf(error) !== 'unsure') throw error;
    logger.warn('Nobody knows whether the ride was booked:', error);
    return unlessBooked();
  }
}

/** Back to the choice of ride, which searches for new fares, or has a rider who is elsewhere confirm their pickup anew. */
export function renewFares() {
  if (!isPickupGone()) showToast('Updatingfarestogetyouthelatestprices', { tone: 'info' });
  dispatch(sessionActions.setRetrySearch(true));
  dispatch(bookingDepositCleared());
  dispatch(driverSearch.answered({ searchId: selectSearchId(store.getState()) }));
  gotoStage(BottomSheetStage.ChooseRide, 'pb_navigateToChooseRide');
  // The rider may have opened another screen over it.
  closeScreens(['preBookRideSummary']);
}

async function tellRefusal(error: unknown) {
  const refusal = refusalOf(error);
  // Nothing was sent this time, but an earlier request may still have no answer. It stays noted.
  if (refusal === 'cards-unknown') return tellCardsUnknown();
  // A request without an answer stays noted, so that the next press looks for its booking first.
  if (refusal !== 'unsure') dispatch(bookingAnswered());
  if (refusal === 'active-booking') {
    showToast(laterBookingTexts.ActiveBookingAlreadyPresent, { tone: 'info' });
  } else if (refusal === 'unsure') {
    tellFailure('NoConnectionToBook');
    // It may be booked all the same. Then the next look finds the ride, or the search for its driver.
    if (selectTimeAhead(store.getState())) dispatch(sessionActions.setHasMissedNews(true));
    else dispatch(sessionActions.setRecallFlowStatus(true));
  } else if (refusal !== 'dues' || !(await promptForDues())) {
    renewFares();
  }
}

let running: Promise<void> | undefined;

async function bookOnce(item: PricingItem) {
  const searchId = selectSearchId(store.getState());
  dispatch(bookingDepositCleared());
  dispatch(driverSearch.asked({ searchId }));
  try {
    const booking = await ask(item.id, searchId);
    if (!booking) return renewFares();
    noteBooked(booking, item);
    if (!booking.bookingFeePending) logQuoteRequestedEvents([item], selectTripDistance(store.getState()));
    await leadToBooking(booking, booking.isRecovered ? undefined : item.fareBreakup);
    dispatch(bookingAnswered());
  } catch (error) {
    logger.warn('The ride was not booked:', error);
    await tellRefusal(error);
  } finally {
    dispatch(driverSearch.answered({ searchId }));
  }
}

/** Books a fixed fare and leads on from there. Pressed again meanwhile, it is the same booking. */
export function bookQuote(item: PricingItem): Promise<void> {
  running ??= bookOnce(item).finally(() => {
    running = undefined;
  });
  return running;
}
