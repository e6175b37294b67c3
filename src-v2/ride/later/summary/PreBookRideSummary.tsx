/*
 * Shows a chosen fare, or a booking that still waits for its deposit, as a ticket and takes it
 * through booking and paying. The quote is read once from the store, while the deposit and its
 * booking are followed live; the booking's own ticket goes before that of the quote. Confirming
 * books the quote, or opens the deposit sheet again once there is a deposit to pay. SummaryView
 * does the drawing and gets the sheets as its children.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { View } from 'react-native';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { goBack, replace } from '@/app/routes/navigate';
import { gotoStage } from '@/app/session/goto-stage';
import { BottomSheetStage } from '@/app/session/session-enums';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { bookingApi } from '@/booking/endpoints/booking-endpoints';
import { selectIsRoundTripWithId } from '@/booking/store/booking-selectors';
import { useRide } from '@/booking/use-ride';
import { CURRENCY_SYMBOL } from '@/config/running-edition';
import type { FareLine } from '../../fares/fare-line';
import { OptionRateCard } from '../../fares/OptionRateCard';
import { bookingDepositCleared } from '../../lifecycle/deposit/deposit-slice';
import { useBookingDeposit } from '../../lifecycle/deposit/use-booking-deposit';
import { useBookingDetailsOnStatusChange } from '../../lifecycle/updates/use-booking-details-on-status-change';
import { areShownFaresValid } from '../../search/flow/fares-valid';
import { selectIsBeingBooked, selectSelectedPricingItems } from '../../search/record/search-selectors';
import { BookedRateCard } from '../../trip/details/BookedRateCard';
import { isAskedFor, selectIsUnanswered } from '../booking/asked-booking';
import { BookingDepositSheet, LeaveDepositSheet } from '../booking/BookingDepositSheet';
import { bookQuote, renewSummaryFares } from '../booking/book-quote';
import { useFreeTime } from '../overlap/use-free-time';
import { ticketOf } from '../ticket/ticket';
import { ticketOfQuote } from './quote-ticket';
import { SummaryView } from './SummaryView';

/** The chosen fare, which the screen keeps from its start: booking ends the search that the fare is from. */
function takeQuote() {
  const state = store.getState();
  // With nothing selected `item` is undefined, and so is the whole result, which the screen takes
  // for having no quote.
  const [item] = selectSelectedPricingItems(state);
  return item && { item, ticket: ticketOfQuote(state, item) };
}

const POLL_MS = 5000;

/** The ticket of a booking that waits for its deposit. After a reload there is nothing else to show. */
function useUnpaidTicket(bookingId: string | null, fareLines?: readonly FareLine[]) {
  // Without a booking these hooks run all the same, with a null or empty id, because React needs
  // the same hooks in every render.
  const { booking, source, stops } = useRide(bookingId);
  // The booking may end before the rider has paid.
  useBookingDetailsOnStatusChange(bookingId ?? '', POLL_MS, false, !!bookingId);
  const isRoundTrip = useAppSelector(state => selectIsRoundTripWithId(state, bookingId));
  // An effect event sees the newest `booking` without being a dependency, so the arrival of the
  // booking doesn't start the effect again.
  const loadMissing = useEffectEvent(() => {
    const { getBookingDetails } = bookingApi.endpoints;
    if (bookingId && !booking) void dispatch(getBookingDetails.initiate(bookingId, { track: false }));
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: another booking is loaded, too
  useEffect(() => loadMissing(), [bookingId]);
  const editionSymbol = CURRENCY_SYMBOL.value;
  // Until the booking is there this is falsy, and the caller goes on showing the quote's ticket.
  return booking && ticketOf(booking, { source, stops, fareLines, editionSymbol, isRoundTrip });
}

/** The last look at a ride for later, by the hour or out of town, before it is booked. */
export function PreBookRideSummary() {
  // The function is handed over, not called, so React runs it for the first render and later
  // renders keep that quote.
  const [quote] = useState(takeQuote);
  const fareLines = quote?.item.fareBreakup;
  const deposit = useBookingDeposit();
  const [isRateCardOpen, setRateCardOpen] = useState(false);
  // The id of the booking whose deposit sheet the rider has closed. Closed for "b1", the sheet
  // stays away for "b1" but still opens by itself for "b2".
  const [closedFor, setClosedFor] = useState<string | null>(null);
  const { isFreeToBook, notice } = useFreeTime();
  const { isRunning, run } = useOneAtATime();
  // `isRunning` also covers the wait for isFreeToBook, before any booking has been asked for.
  const isBooking = useAppSelector(selectIsBeingBooked) || isRunning;
  const unpaidTicket = useUnpaidTicket(deposit.bookingId, fareLines);
  const ticket = unpaidTicket ?? quote?.ticket;

  // A link may open the screen with nothing to book.
  const isEmpty = !quote && !deposit.isPending;
  // A pending deposit counts as something to show even without a quote, as after a reload.
  const leaveIfEmpty = useEffectEvent(() => {
    if (isEmpty) replace('rentalsScreen');
  });
  // Looked at once, on arrival. A deposit that ends later doesn't send the rider away through
  // here.
  useEffect(() => leaveIfEmpty(), []);

  const confirm = () => {
    // This goes first, since the ride is booked by now and going on would ask for it again.
    // Forgetting the closed sheet shows it once more.
    if (deposit.isPending) return setClosedFor(null);
    if (!quote) return undefined;
    // A quote that was already asked for skips both the check of its fares and the check of the
    // rider's free time.
    const wasAsked = isAskedFor(quote.item.id);
    // Fares that are no longer valid are renewed, and this press doesn't go on to bookQuote.
    if (!wasAsked && !areShownFaresValid()) return renewSummaryFares();
    return run(async () => (wasAsked || (await isFreeToBook())) && bookQuote(quote.item));
  };
  const handleBack = () => {
    // While a booking runs or the deposit is locked, going back does nothing.
    if (isBooking || deposit.locked) return;
    if (deposit.isPending) return deposit.leave();
    // The old deposit is cleared and the stage set before the screen closes, so both are in place
    // for the screen below.
    dispatch(bookingDepositCleared());
    gotoStage(BottomSheetStage.ChooseRide, 'pb_navigateToChooseRide');
    goBack();
  };
  const onClose = () => setRateCardOpen(false);
  // Built in each render but mounted only while it is open. A booking has its own rates; before
  // that the quote's are shown.
  const rateCard = deposit.bookingId ? (
    <BookedRateCard bookingId={deposit.bookingId} onClose={onClose} />
  ) : (
    quote && <OptionRateCard item={quote.item} onClose={onClose} />
  );
  return (
    <SummaryView
      ticket={ticket}
      isBusy={isBooking || deposit.isBusy}
      mayBeBooked={useAppSelector(selectIsUnanswered)}
      isUnpaid={deposit.isPending}
      isProcessing={deposit.isPending && deposit.isProcessing}
      onBack={handleBack}
      onConfirm={confirm}
      onRateCardPress={() => setRateCardOpen(true)}
    >
      <View>
        <BookingDepositSheet
          isShown={deposit.isPending && closedFor !== deposit.bookingId}
          deposit={deposit}
          pickupTime={ticket?.pickupTime}
          onClosed={() => setClosedFor(deposit.bookingId)}
        />
        <LeaveDepositSheet {...deposit.question} />
        {notice}
        {isRateCardOpen && rateCard}
      </View>
    </SummaryView>
  );
}
