/*
 * Shows the cards that scheduledCards makes of the active bookings, and tells other components
 * whether there are any. A selector joins the active ids with the stored bookings, and the list is
 * worked out again as bookings, deposits or the minute change. Each card polls its own booking, so
 * a cancellation reaches the store and takes the card off the list.
 */
import { useIsFocused } from '@react-navigation/native';
import { createSelector } from '@reduxjs/toolkit';
import { shallowEqual } from 'react-redux';
import { useIsNews } from '@/app/http/heard';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import type { AppState } from '@/app/store/store';
import { useMinute } from '@/app/time/use-each-second';
import { selectAllBooking } from '@/booking/store/booking-selectors';
import { ActivityCard } from '@/design/lists/ActivityCard';
import { useTextFrom, useTranslate } from '@/i18n/translate';
import { selectDepositsAtBank } from '@/ride/lifecycle/deposit/fetch-deposit-status';
import { newsTexts } from '@/ride/lifecycle/news/ride-news';
import { openScheduledRide } from '@/ride/lifecycle/open-scheduled-ride';
import { useBookingDetailsOnStatusChange } from '@/ride/lifecycle/updates/use-booking-details-on-status-change';
import { type ScheduledCard, scheduledCards } from './scheduled-cards';

const POLL_MS = 5000;
/**
 * An id without stored details yields an empty list, which flatMap drops. The selector is
 * memoized, so the array keeps its identity while the ids and bookings stay the same.
 */
const selectActiveBookings = createSelector([selectActiveBookingIds, selectAllBooking], (ids, bookings) =>
  ids.flatMap(id => bookings[id]?.bookingDetails ?? []),
);

/**
 * Gives a boolean, so a component that reads it through useAppSelector isn't rendered again for
 * changes that leave the answer as it was.
 */
export const selectHasRidesToCome = (state: AppState) =>
  scheduledCards(selectActiveBookings(state)).length > 0;

/** Asks for the booking again and again, so that the card also goes when somebody else cancels the ride. */
function ScheduledRideCard({ id, title, subtitle, isDriverOverdue }: ScheduledCard) {
  const t = useTranslate();
  // Without news, a driver may have taken it hours ago.
  const isHeard = useIsNews(`booking ${id}`);
  // The focus of the screen goes along as the last argument, so the hook learns when the rider
  // leaves or returns.
  useBookingDetailsOnStatusChange(id, POLL_MS, false, useIsFocused());
  return (
    <ActivityCard
      title={title}
      subtitle={isDriverOverdue && isHeard ? t(newsTexts.NoDriverInTime) : subtitle}
      testID={`schedule_ride_card_press_${id}`}
      eventName="schedule_ride_card_press"
      eventProps={{ rideId: id }}
      onPress={() => openScheduledRide(id)}
    />
  );
}

/** The rides that are booked for later. */
export function RideScheduled() {
  const bookings = useAppSelector(selectActiveBookings);
  // With shallowEqual, a new collection with the same entries causes no further render.
  const depositsAtBank = useAppSelector(selectDepositsAtBank, shallowEqual);
  const now = useMinute();
  return useTextFrom(() => scheduledCards(bookings, now, depositsAtBank)).map(card => (
    <ScheduledRideCard key={card.id} {...card} />
  ));
}
