/*
 * Shows a ride that is booked for later and keeps its ticket true until the ride begins, is
 * cancelled or passes to another booking. The booking is read from the store, loaded if it is
 * missing and polled from then on. Beside the drawing, one hook opens the live ride when the
 * pickup is near and another changes to the booking that replaces a lost one. Cancelling goes
 * through a sheet that shares its fee with this screen.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { View } from 'react-native';
import { usePolling } from '@/app/async/use-polling';
import { useIsNews } from '@/app/http/heard';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import type { ScreenProps } from '@/app/routes/screen-params';
import { useSetParams } from '@/app/routes/use-set-params';
import { useStillHere } from '@/app/routes/use-still-here';
import { useIsVisible } from '@/app/session/use-is-visible';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { useEachSecond } from '@/app/time/use-each-second';
import {
  firstLiveRide,
  isBookingOver,
  isBookingReallocated,
  isDriverOverdue,
  isUpcomingBooking,
} from '@/booking/booking-kind';
import { bookingApi } from '@/booking/endpoints/booking-endpoints';
import {
  selectBookingDetailsWithId,
  selectBookingWithId,
  selectIsRoundTripWithId,
} from '@/booking/store/booking-selectors';
import { useRide } from '@/booking/use-ride';
import { CURRENCY_SYMBOL } from '@/config/running-edition';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { Shimmer } from '@/design/loading/Shimmer';
import { Pressable } from '@/design/press/pressables';
import { LoadedContent } from '@/design/screen/LoadedContent';
import { Screen } from '@/design/screen/Screen';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { showToast } from '@/design/toast/show-toast';
import type { AnyTextKey } from '@/i18n/translate';
import { lookUpAgain } from '../../lifecycle/booked/look-up-again';
import { ticketTexts as texts } from '../../lifecycle/booked/ticket-texts';
import { learnRides } from '../../lifecycle/news/learn-rides';
import { newsTexts } from '../../lifecycle/news/ride-news';
import { openRide } from '../../lifecycle/open-ride';
import { swapToBooking } from '../../lifecycle/reallocation/swap-to-booking';
import { useBookingDetailsOnStatusChange } from '../../lifecycle/updates/use-booking-details-on-status-change';
import { CallSupportButton } from '../../shared/CallSupportButton';
import { BookedRateCard } from '../../trip/details/BookedRateCard';
import { CancelButtonView } from './CancelButtonView';
import { CardDriver } from './CardDriver';
import { cancelScheduledRide } from './cancel-booked-ride';
import { FareCards, ScheduleAheadBenefitsCard } from './fare-cards';
import { ScheduledTicketCard, TicketRings, TripDetailsCard } from './TicketParts';
import { type Ticket, ticketOf } from './ticket';
import { dayAndClockTime } from './ticket-times';
import { useSoftCancelFee } from './use-soft-cancel-fee';

/** The ride is hours away, so its driver may show a few seconds late. */
const POLL_MS = 5000;

/** What a booking that has lost its driver, or was cancelled, says in place of its time. */
const lossTexts: Partial<Record<string, AnyTextKey>> = {
  CANCELLED: texts.BookedRideWasCancelled,
  REALLOCATED: newsTexts.YourRideLostItsDriver,
};

/**
 * `isInVain` and `isUnheard` both need an overdue driver and rule each other out: BookedRide sets
 * the first when there is news of the booking and the second when there is none.
 */
interface StatusRowProps extends Pick<Ticket, 'pickupTime'> {
  status?: string;
  isInVain: boolean;
  /** A driver should have taken it by now, and the backend is silent. */
  isUnheard: boolean;
}

function ScheduledStatusRow({ pickupTime, status, isInVain, isUnheard }: StatusRowProps) {
  const theme = useTheme();
  // A driver who didn't come in time goes before what the status says. A status without a loss
  // text leaves this undefined.
  const vainKey = isInVain ? newsTexts.NoDriverInTime : lossTexts[status ?? ''];
  // Silence goes before all else, since without news the status may be old. With no loss at all
  // the row falls back to the time of the ride.
  const lossKey = isUnheard ? newsTexts.CheckingWhetherDriverAccepted : vainKey;
  // Colour and icon follow the same three steps: red with a cross for a cancelled ride, the info
  // colour with a clock for another loss, and the success colour with a tick otherwise.
  const color = status === 'CANCELLED' ? theme.danger : lossKey ? theme.info : theme.success;
  return (
    <View accessibilityLiveRegion="polite" style={theme.style('flex-row items-center gap-3')}>
      <View
        style={[
          theme.style('w-10 h-10 rounded-full items-center justify-center'),
          { backgroundColor: color },
        ]}
      >
        <LineIcon
          name={status === 'CANCELLED' ? 'close' : lossKey ? 'clock' : 'check'}
          size={24}
          color={theme.onInverse}
        />
      </View>
      <View style={theme.style('flex-1')}>
        <Text
          textKey={lossKey ?? texts.RideScheduledFor}
          args={pickupTime ? [dayAndClockTime(pickupTime)] : []}
          type="subhead-700"
        />
        {isInVain && <Text textKey={texts.NoDriverInTimeDescription} type="body-subtext" />}
      </View>
    </View>
  );
}

/**
 * The press cancels nothing yet. It opens the sheet, which asks first.
 */
function CancelRideCard({ onPress }: { onPress(): void }) {
  const theme = useTheme();
  return (
    <Pressable
      testID="schedule_summary_cancel_booking"
      eventName="schedule_summary_cancel_booking"
      accessibilityRole="button"
      onPress={onPress}
      style={theme.style('items-center justify-center min-h-14 rounded-2xl bg-surface border border-line')}
    >
      <Text textKey="CancelRide" type="callout" tone="danger" />
    </Pressable>
  );
}

const TicketOutline = () => (
  <View testID="ticket-loading" style={{ gap: 16 }}>
    <Shimmer height={40} borderRadius={20} />
    <Shimmer height={180} borderRadius={16} />
    <Shimmer height={160} borderRadius={16} />
  </View>
);

/** The booking as this device has it. What isn't there yet is asked for, and can be asked for again. */
function useBookedRide(bookingId: string) {
  const { booking, source, stops } = useRide(bookingId);
  const [error, setError] = useState<unknown>();
  // Serves both the first load and the retry of LoadedContent. The old error is cleared first, so
  // a retry doesn't go on showing it.
  const load = async () => {
    setError(undefined);
    const { getBookingDetails } = bookingApi.endpoints;
    // Only the error is taken from the answer. The booking itself comes through useRide, from the
    // store, like any later update.
    const answer = await dispatch(getBookingDetails.initiate(bookingId, { track: false }));
    setError(answer.error);
  };
  // A booking that the device already has isn't loaded here; the polling below looks after its
  // changes.
  const loadMissing = useEffectEvent(() => {
    if (!booking) void load();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: another booking is loaded, too
  useEffect(() => loadMissing(), [bookingId]);
  useBookingDetailsOnStatusChange(bookingId, POLL_MS);
  // Shaped like a query's result, which is what LoadedContent takes, with the stored booking as
  // its data.
  return { booking, source, stops, query: { data: booking, isError: !!error, error, refetch: load } };
}

/** Shortly before the pickup, the screen that follows the ride takes over, unless the rider is elsewhere. */
function useHandOver(bookingId: string) {
  const { booking } = useRide(bookingId);
  const isVisible = useIsVisible();
  // Time alone can make this true, so it is asked each second. A booking that is over, or has no
  // live ride, is never handed over.
  const isDue = useEachSecond(
    () =>
      isVisible &&
      !!booking &&
      !isBookingOver(booking.status) &&
      !!firstLiveRide(booking) &&
      !isUpcomingBooking(booking),
  );
  // Runs when `isDue` changes, not each second, so the ride is opened once. For a rider who was
  // elsewhere it turns true on coming back, and the ride opens then.
  useEffect(() => {
    if (isDue) openRide(bookingId);
  }, [isDue, bookingId]);
}

/** Another driver's booking may take the place of this one. The rider gets its ticket. */
function useNextDriversBooking(bookingId: string) {
  const { booking } = useRide(bookingId);
  const isStillHere = useStillHere();
  const setParams = useSetParams<'scheduleRideSummary'>();
  // Polls only while the booking counts as reallocated, so a ride that keeps its driver costs no
  // extra requests here.
  usePolling({
    callApiFn: learnRides,
    params: undefined,
    pollingInterval: POLL_MS,
    async postApiCall() {
      // Read from the store after the call, because what learnRides brought in isn't in the values
      // of the last render.
      const state = store.getState();
      // The replacement is known by its scheduled time, which must equal that of the lost booking;
      // its id must differ. Other rides at other times are passed over.
      const isNext = (id: string) =>
        id !== bookingId &&
        selectBookingDetailsWithId(state, id)?.rideScheduledTime === booking?.rideScheduledTime;
      const next = selectActiveBookingIds(state).find(isNext);
      // Behind another screen the ticket changes once the rider comes back.
      if (!next || !isStillHere()) return;
      // The swap is awaited before the ticket changes. The new id then changes the key in
      // ScheduleRideSummary and mounts BookedRide anew. The fare lines are dropped with it, as
      // they belong to the old booking.
      await swapToBooking(bookingId, next, 'scheduled_reallocation');
      // The rider may have opened another screen over this one meanwhile.
      setParams({ bookingId: next, fareBreakups: undefined });
    },
    enable: isBookingReallocated(booking?.status),
  });
}

/** What follows a cancellation. Its answer may take long: a rider who is elsewhere by then stays there. */
function useAfterCancelling() {
  const isStillHere = useStillHere();
  // Where the rider is gets asked when this is called, after the cancellation, and not when the
  // screen is drawn.
  return () => {
    if (isStillHere()) cancelScheduledRide();
    else showToast(texts.BookedRideWasCancelled, { tone: 'success' });
  };
}

/**
 * A ride that is booked for later, as a ticket. Another ride's ticket starts afresh,
 * without the first one's questions.
 */
export const ScheduleRideSummary = (ride: ScreenProps<'scheduleRideSummary'>) => (
  <BookedRide key={ride.bookingId} {...ride} />
);

function BookedRide({ bookingId, fareBreakups }: ScreenProps<'scheduleRideSummary'>) {
  const { booking, source, stops, query } = useBookedRide(bookingId);
  useHandOver(bookingId);
  useNextDriversBooking(bookingId);
  const { rideSummaryScreenCancelButtonRef } = useRefsContext();
  // The screen and the sheet share this one fee, so what the rider reads is what isFeeStill
  // compares with before cancelling.
  const { fee, isUnknown, isFetching, askForFee, isFeeStill } = useSoftCancelFee(bookingId);
  const askToCancel = () => {
    // Not awaited, so the sheet opens at once. It shows a loading line and keeps its buttons
    // disabled until the fee is there.
    void askForFee();
    rideSummaryScreenCancelButtonRef.current?.present();
  };
  const leaveCancelled = useAfterCancelling();
  // Checked each second, as a driver becomes overdue by the clock, without a change in the
  // booking.
  const isOverdue = useEachSecond(() => !!booking && isDriverOverdue(booking));
  const isHeard = useIsNews(`booking ${bookingId}`);
  // Being late isn't enough: without news a driver may have accepted unheard. That case goes to
  // the status row as `isUnheard` instead.
  const isInVain = isOverdue && isHeard;
  const isRoundTrip = useAppSelector(state => selectIsRoundTripWithId(state, bookingId));
  const editionSymbol = CURRENCY_SYMBOL.value;
  const [isRateCardOpen, setRateCardOpen] = useState(false);
  return (
    <Screen
      titleKey={texts.YourScheduledRide}
      background="page"
      headerAction={<CallSupportButton bookingId={bookingId} testID="schedule_summary_call_support" />}
      testID="scheduled-ride"
    >
      <LoadedContent query={query} skeleton={<TicketOutline />}>
        {data => {
          // The fare lines come with the route and may be missing; the rest is read from the
          // booking and the store.
          const ticket = ticketOf(data, {
            source,
            stops,
            fareLines: fareBreakups,
            editionSymbol,
            isRoundTrip,
          });
          // An overdue driver removes the driver's card and the benefits, but cancelling stays
          // possible until the ride is over. The button to book a ride now appears only when the
          // wait was in vain, not while the backend is silent. The fares stay in all cases.
          return (
            <View style={{ gap: 20, paddingBottom: 16 }}>
              <ScheduledStatusRow
                pickupTime={ticket.pickupTime}
                status={data.status}
                isInVain={isInVain}
                isUnheard={isOverdue && !isHeard}
              />
              {isInVain && (
                <Button
                  textKey={texts.BookARideNow}
                  testID="ticket-book-now"
                  onPress={() => lookUpAgain(selectBookingWithId(store.getState(), bookingId))}
                />
              )}
              <View>
                <ScheduledTicketCard ticket={ticket} />
                <TicketRings />
                <TripDetailsCard ticket={ticket} showRoute />
              </View>
              {!ticket.isOver && !isOverdue && <CardDriver bookingId={bookingId} />}
              <FareCards ticket={ticket} onRateCardPress={() => setRateCardOpen(true)} />
              {!ticket.isOver && (
                <>
                  {!isOverdue && (
                    <ScheduleAheadBenefitsCard
                      testID="schedule_summary_benefits"
                      rideType={ticket.rideType}
                    />
                  )}
                  <CancelRideCard onPress={askToCancel} />
                  <Text textKey={texts.ToChangeTheTime} type="body-subtext" style={{ textAlign: 'center' }} />
                </>
              )}
            </View>
          );
        }}
      </LoadedContent>
      {isRateCardOpen && <BookedRateCard bookingId={bookingId} onClose={() => setRateCardOpen(false)} />}
      <CancelButtonView
        bookingId={bookingId}
        onCancellationSuccess={leaveCancelled}
        fee={fee}
        isFeeUnknown={isUnknown}
        isFeeFetching={isFetching}
        isFeeStill={isFeeStill}
        vehicleVariant={booking?.vehicleServiceTierType}
      />
    </Screen>
  );
}
