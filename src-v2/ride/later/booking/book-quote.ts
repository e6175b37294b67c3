import { logger } from '@/app/log/logger';
import { selectSearchId } from '@/app/rider/user-selectors';
import { closeScreens } from '@/app/routes/navigate';
import { driverSearch } from '@/app/session/driver-search';
import { gotoStage } from '@/app/session/goto-stage';
import { BottomSheetStage } from '@/app/session/session-enums';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { showToast } from '@/design/toast/show-toast';
import { tellCardsUnknown } from '@/payments/cards/saved-cards';
import { promptForDues } from '@/payments/dues/clear-dues';
import { confirmQuote } from '../../booking/confirm/ask-for-ride';
import { refusalOf } from '../../booking/confirm/booking-refusal';
import { logQuoteRequestedEvents, noteBooked } from '../../booking/confirm/confirm-events';
import { laterBookingTexts } from '../../lifecycle/booked/booking-texts';
import { leadToBooking, type NewBooking } from '../../lifecycle/booked/lead-to-booking';
import { tellBooked } from '../../lifecycle/booked/lead-to-ticket';
import { bookingDepositCleared, selectBookingOnHome } from '../../lifecycle/deposit/deposit-slice';
import { openDeposit } from '../../lifecycle/deposit/pay-deposit';
import { takeUpDeposit } from '../../lifecycle/deposit/take-up-deposit';
import { learnRides } from '../../lifecycle/news/learn-rides';
import { isPickupGone, isPickupGoneByNow } from '../../search/flow/fares-valid';
import type { PricingItem } from '../../search/pricing/pricing-item';
import { selectSelectedPricingItems, selectTripDistance } from '../../search/record/search-selectors';
import {
  bookingAnswered,
  bookingSettled,
  findBooking,
  hasOtherTrip,
  noteAsked,
  selectAskedQuote,
} from './asked-booking';

export const tellMayBeBooked = () =>
  showToast(laterBookingTexts.RideMayBeBooked, {
    tone: 'info',
    durationMs: 'untilHidden',
    isTrue: state => !!(selectAskedQuote(state) ?? selectBookingOnHome(state)),
  });

/**
 * Back to the choice of ride, which searches for new fares, or has a rider who is
 * elsewhere confirm their pickup anew.
 */
export function renewSummaryFares() {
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
  // `LostBooking` finds out whether it is booked.
  if (refusal === 'unsure') return;
  dispatch(bookingSettled());
  if (refusal === 'cards-unknown') return tellCardsUnknown();
  if (refusal === 'active-booking') {
    showToast(laterBookingTexts.ActiveBookingAlreadyPresent, { tone: 'info' });
  } else if (refusal !== 'dues' || !(await promptForDues())) {
    renewSummaryFares();
  }
}

/**
 * Leads on from what was booked. The fare on screen may be another one than that of a booking that was found.
 */
async function goOnTo(booking: NewBooking, item: PricingItem | undefined) {
  if (item) {
    noteBooked(booking, item);
    if (!booking.bookingFeePending) logQuoteRequestedEvents([item], selectTripDistance(store.getState()));
  }
  dispatch(bookingAnswered());
  await leadToBooking(booking, item?.fareBreakup);
  dispatch(bookingSettled());
}

async function bookOnce(item: PricingItem) {
  const searchId = selectSearchId(store.getState());
  dispatch(bookingDepositCleared());
  dispatch(driverSearch.asked({ searchId }));
  try {
    if (await isPickupGoneByNow()) return renewSummaryFares();
    noteAsked(item.id);
    await goOnTo(await confirmQuote(item.id, searchId, { supportsBookingDeposit: true }), item);
  } catch (error) {
    logger.warn('The ride was not booked:', error);
    await tellRefusal(error);
  } finally {
    dispatch(driverSearch.answered({ searchId }));
  }
}

let looking: Promise<boolean> | undefined;

/**
 * The trip on home may be booked already: its deposit was open when the app was closed, or the rider left it
 * while the bank had the payment.
 */
async function lookForLeft(): Promise<boolean> {
  const bookingId = selectBookingOnHome(store.getState());
  if (!bookingId) return false;
  const found = await takeUpDeposit(bookingId);
  if (found === 'unpaid') openDeposit({ bookingId, requiredAmount: null, isBookedBefore: true });
  return found !== 'over';
}

async function lookOnce(): Promise<boolean> {
  if (await lookForLeft()) return true;
  const asked = selectAskedQuote(store.getState());
  const booking = asked && (await findBooking(asked));
  if (!booking) return false;
  const state = store.getState();
  if (!hasOtherTrip(state, asked)) {
    await goOnTo(
      booking,
      selectSelectedPricingItems(state).find(({ id }) => id === asked.quoteId),
    );
    return true;
  }
  const { bookingId, bookingFeePending, bookingDepositAmount: requiredAmount = null } = booking;
  dispatch(bookingSettled());
  // Unpaid, it would be lost.
  if (bookingFeePending) openDeposit({ bookingId, requiredAmount, isBookedBefore: true });
  else {
    await learnRides();
    tellBooked();
  }
  return !!bookingFeePending;
}

/**
 * Looks for the booking that nobody has answered. True when it leads the rider there: to its ticket, or to
 * the deposit that it waits for. Fails when nobody can tell.
 */
export function lookForBooking(): Promise<boolean> {
  looking ??= lookOnce().finally(() => {
    looking = undefined;
  });
  return looking;
}

let running: Promise<void> | undefined;

/**
 * Books a fixed fare and leads on from there, or to the booking of an earlier request that nobody has
 * answered. Pressed again meanwhile, it is the same booking.
 */
export function bookQuote(item: PricingItem): Promise<void> {
  running ??= lookForBooking()
    .then(
      isBooked => (isBooked ? undefined : bookOnce(item)),
      () => tellMayBeBooked(),
    )
    .finally(() => {
      running = undefined;
    });
  return running;
}
