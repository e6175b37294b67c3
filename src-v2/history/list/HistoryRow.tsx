/*
 * Draws one line of the rides list from the stored record of its id, and decides where a press on
 * it leads. Row looks the record up, turns it into card props and hands these to open, which picks
 * the screen by status and kind of record. In help mode a press skips open and starts a support
 * request for the ride instead. A ride under way that is not among this phone's active bookings is
 * fetched and stored before it is opened.
 */
import { memo } from 'react';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { firstLiveRide, isBookingOver, rideThatCounts } from '@/booking/booking-kind';
import { bookingActions } from '@/booking/store/booking-slice';
import { beginLead } from '@/design/toast/begin-lead';
import type { RefundData } from '@/payments/refunds/refund-data';
import { selectPastBooking, selectPastJourney } from '@/ride/after/history-slice';
import { openRideDetails } from '@/ride/after/open-ride-details';
import { refreshData } from '@/ride/after/use-past-trip';
import { openRide, rideTexts } from '@/ride/lifecycle/open-ride';
import { openScheduledRide } from '@/ride/lifecycle/open-scheduled-ride';
import { openTicket } from '@/transit/tickets/open-shuttle-ticket';
import {
  type BookingDetailCardProps,
  getPropsFromBookingDetails,
  getPropsFromJourneyDetails,
  RideHistoryStatus,
} from '../entries/history-entry';
import type { IssueCategory } from '../entries/issue-rides';
import { openRideSupport } from '../ride-support';
import { BookingDetailCard } from './BookingDetailCard';

/** Opens a ride that was booked on another phone, after fetching its booking to this one. */
async function openRideFromElsewhere(listed: BookingAPIEntity) {
  const lead = beginLead();
  const booking = await refreshData(listed.id);
  lead(() => {
    // The fetched booking decides, since the listed copy may be older. Without a fetched one, or
    // when it is over or has no live ride, the details open, if need be with the listed copy.
    if (!booking || isBookingOver(booking.status) || !firstLiveRide(booking))
      return openRideDetails({ bookingDetail: booking ?? listed });
    // Must come before openRide, which gets just the id and not the booking.
    dispatch(bookingActions.setBookingData({ id: booking.id, payload: booking }));
    openRide(booking.id);
  }, rideTexts.SeeRide);
}

/**
 * Status is tested together with the record at hand, and the order matters. With both records
 * present, an Active entry opens its ride, while an Upcoming one opens the ticket, because the
 * journey is tested before the scheduled ride. What matches no case goes to the details.
 */
function open({ rideStatus, bookingDetail, journeyInfoResp }: BookingDetailCardProps) {
  const isUnderWay = rideStatus === RideHistoryStatus.Active;
  const isToCome = rideStatus === RideHistoryStatus.Upcoming;
  if (isUnderWay && bookingDetail) {
    // Read from the store at the moment of the press, so the row needs no subscription to the
    // active bookings.
    if (selectActiveBookingIds(store.getState()).includes(bookingDetail.id)) openRide(bookingDetail.id);
    else void openRideFromElsewhere(bookingDetail);
  } else if ((isUnderWay || isToCome) && journeyInfoResp) openTicket(journeyInfoResp);
  else if (isToCome && bookingDetail) openScheduledRide(bookingDetail.id);
  else openRideDetails({ bookingDetail, journeyInfoResp });
}

interface HistoryRowProps {
  /** Of a booking or a journey. */
  id: string;
  /**
   * Comes from the list's entry and replaces the value in the row's own record, even when it is
   * undefined.
   */
  closerDriverAssigned?: boolean;
  isForHelp?: boolean;
  issueCategory?: IssueCategory;
  onOpenRefund?(refund: RefundData): void;
}

/** Each row reads its own record, so that a rating or a waived fee shows here and renders no other row. */
function Row({ id, closerDriverAssigned, isForHelp, issueCategory, onOpenRefund }: HistoryRowProps) {
  const booking = useAppSelector(state => selectPastBooking(state, id));
  const journey = useAppSelector(state => selectPastJourney(state, id));
  const entry = booking
    ? getPropsFromBookingDetails(booking)
    : journey && getPropsFromJourneyDetails(journey);
  // An id found neither among the bookings nor among the journeys draws nothing.
  if (!entry) return null;
  const onPress = () => {
    if (!isForHelp) return open(entry);
    // A journey has no booking, so its support request goes out without a short id.
    const shortRideId = booking && rideThatCounts(booking)?.shortRideId;
    openRideSupport(
      'journey',
      { id: entry.rideId, driverNumber: entry.driverNumber, shortRideId },
      issueCategory,
    );
  };
  return (
    <BookingDetailCard
      {...entry}
      closerDriverAssigned={closerDriverAssigned}
      isForHelp={isForHelp}
      onPress={onPress}
      onOpenRefund={onOpenRefund}
    />
  );
}

/** Memoised by hand: the compiler can't keep the list from rendering all rows again with each new page. */
export const HistoryRow = memo(Row);
