import { useEffect, useEffectEvent, useState } from 'react';
import { View } from 'react-native';
import { navigate } from '@/app/routes/navigate';
import type { ScreenProps } from '@/app/routes/screen-params';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { useEachSecond } from '@/app/time/use-each-second';
import { firstLiveRide, isBookingOver, isUpcomingBooking } from '@/booking/booking-kind';
import { bookingApi } from '@/booking/endpoints/booking-endpoints';
import { selectIsRoundTripWithId } from '@/booking/store/booking-selectors';
import { useRide } from '@/booking/use-ride';
import { CURRENCY_SYMBOL } from '@/config/running-edition';
import { LineIcon } from '@/design/icons/LineIcon';
import { Shimmer } from '@/design/loading/Shimmer';
import { Pressable } from '@/design/press/pressables';
import { LoadedContent } from '@/design/screen/LoadedContent';
import { Screen } from '@/design/screen/Screen';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { openRide } from '../../booking/open-ride';
import { useBookingDetailsOnStatusChange } from '../../trip/updates/use-booking-details-on-status-change';
import { CallSupportButton } from '../support/CallSupportButton';
import { CancelButtonView } from './CancelButtonView';
import { CardDriver } from './CardDriver';
import { cancelScheduledRide } from './cancel-booked-ride';
import { FareCards, ScheduleAheadBenefitsCard } from './fare-cards';
import { ScheduledTicketCard, TicketRings, TripDetailsCard } from './TicketParts';
import { type Ticket, ticketOf } from './ticket';
import { ticketTexts as texts } from './ticket-texts';
import { dayAndClockTime } from './ticket-times';
import { useSoftCancelFee } from './use-soft-cancel-fee';

/** The ride is hours away, so its driver is in no hurry to show. */
const POLL_MS = 5000;

function ScheduledStatusRow({ pickupTime, isOver }: Pick<Ticket, 'pickupTime' | 'isOver'>) {
  const theme = useTheme();
  const color = isOver ? theme.danger : theme.success;
  return (
    <View accessibilityLiveRegion="polite" style={theme.style('flex-row items-center gap-3')}>
      <View
        style={[
          theme.style('w-10 h-10 rounded-full items-center justify-center'),
          { backgroundColor: color },
        ]}
      >
        <LineIcon name={isOver ? 'close' : 'check'} size={24} color={theme.onInverse} />
      </View>
      <Text
        textKey={isOver ? texts.BookedRideWasCancelled : texts.RideScheduledFor}
        args={pickupTime ? [dayAndClockTime(pickupTime)] : []}
        type="subhead-700"
        style={theme.style('flex-1')}
      />
    </View>
  );
}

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
      <Text textKey={texts.CancelRide} type="callout" tone="danger" />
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
  const [isError, setIsError] = useState(false);
  const load = async () => {
    setIsError(false);
    const { getBookingDetails } = bookingApi.endpoints;
    const { error } = await dispatch(getBookingDetails.initiate(bookingId, { track: false }));
    setIsError(!!error);
  };
  const loadMissing = useEffectEvent(() => {
    if (!booking) void load();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: another booking is loaded, too
  useEffect(() => loadMissing(), [bookingId]);
  useBookingDetailsOnStatusChange(bookingId, POLL_MS);
  return { booking, source, stops, query: { data: booking, isError, refetch: load } };
}

/** Shortly before the pickup, the screen that follows the ride takes over. */
function useHandOver(bookingId: string) {
  const { booking } = useRide(bookingId);
  const isDue = useEachSecond(
    () =>
      !!booking && !isBookingOver(booking.status) && !!firstLiveRide(booking) && !isUpcomingBooking(booking),
  );
  useEffect(() => {
    if (isDue) openRide(bookingId, 'flow_status');
  }, [isDue, bookingId]);
}

const goHome = () => navigate('homeTab_homeScreen');

/** A ride that is booked for later, as a ticket. */
export function ScheduleRideSummary({ bookingId, fareBreakups }: ScreenProps<'scheduleRideSummary'>) {
  const { booking, source, stops, query } = useBookedRide(bookingId);
  useHandOver(bookingId);
  const { rideSummaryScreenCancelButtonRef } = useRefsContext();
  const { fee, isFetching, askForFee } = useSoftCancelFee(bookingId);
  const askToCancel = () => {
    void askForFee();
    rideSummaryScreenCancelButtonRef.current?.present();
  };
  const isRoundTrip = useAppSelector(state => selectIsRoundTripWithId(state, bookingId));
  const editionSymbol = CURRENCY_SYMBOL.value;
  return (
    <Screen
      titleKey={texts.YourScheduledRide}
      background="page"
      onBack={goHome}
      headerAction={<CallSupportButton bookingId={bookingId} testID="schedule_summary_call_support" />}
      testID="scheduled-ride"
    >
      <LoadedContent query={query} skeleton={<TicketOutline />}>
        {data => {
          const ticket = ticketOf(data, {
            source,
            stops,
            fareLines: fareBreakups,
            editionSymbol,
            isRoundTrip,
          });
          return (
            <View style={{ gap: 20, paddingBottom: 16 }}>
              <ScheduledStatusRow pickupTime={ticket.pickupTime} isOver={ticket.isOver} />
              <View>
                <ScheduledTicketCard ticket={ticket} />
                <TicketRings />
                <TripDetailsCard ticket={ticket} showRoute />
              </View>
              {!ticket.isOver && <CardDriver bookingId={bookingId} />}
              <FareCards ticket={ticket} />
              {!ticket.isOver && (
                <>
                  <ScheduleAheadBenefitsCard testID="schedule_summary_benefits" rideType={ticket.rideType} />
                  <CancelRideCard onPress={askToCancel} />
                </>
              )}
            </View>
          );
        }}
      </LoadedContent>
      <CancelButtonView
        bookingId={bookingId}
        onCancellationSuccess={cancelScheduledRide}
        fee={fee}
        isFeeFetching={isFetching}
        vehicleVariant={booking?.vehicleServiceTierType}
      />
    </Screen>
  );
}
