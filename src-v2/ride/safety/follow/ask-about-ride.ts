import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { setToken } from '@/app/rider/auth-slice';
import { watchRider } from '@/app/rider/watch-rider';
import { onAction } from '@/app/store/device-writes';
import { dispatch } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { isBookingOver } from '@/booking/booking-kind';
import { untracked } from '@/safety/sos/sos-endpoints';
import { callActions, type FollowedRide } from './calls-for-help';
import { followRideApi } from './follow-ride-api';
import { isGone, isSosOpen } from './follow-status';

/** Nobody has closed the SOS by then, and nobody will. */
const FORGOTTEN_AFTER_MS = 24 * 60 * 60_000;

/** A friend's page. It hears what is told of its ride: nothing where the backend has none to follow. */
export interface FriendPage {
  /** Missing while nobody has told in which ride they need help. */
  ride?: FollowedRide;
  take(booking: BookingAPIEntity | undefined): void;
}
export const pagesInFront = new Set<FriendPage>();

/** What was told last of each ride. The answer to an older question may come later. */
const told = new Map<string, { question: number; at: number; booking?: BookingAPIEntity }>();
onAction(setToken, () => told.clear());
let questions = 0;

function needsHelpIn({ status, sosStatus, rideEndTime, createdAt }: BookingAPIEntity) {
  const age = serverNow() - Date.parse(rideEndTime ?? createdAt ?? '');
  return isSosOpen(sosStatus) && !(isBookingOver(status) && age > FORGOTTEN_AFTER_MS);
}

const FRESH_MS = 10_000;

/** A page that opens for what was just told has it at once. Whether the ride is over, it hears with the next answer. */
export function showPage(page: FriendPage) {
  pagesInFront.add(page);
  const { at = Number.NEGATIVE_INFINITY, booking } = told.get(page.ride?.bookingId ?? '') ?? {};
  const goesOn = booking && (needsHelpIn(booking) || !isBookingOver(booking.status));
  if (goesOn && performance.now() - at < FRESH_MS) page.take(booking);
  return () => void pagesInFront.delete(page);
}

/** Gives the booking of somebody else's ride, and notes whether there is an open SOS in it. */
export async function askAboutRide({ personId, bookingId, name, mobileNumber }: FollowedRide) {
  const askedAt = Date.now();
  const question = ++questions;
  const isSameRider = watchRider();
  function tell(booking?: BookingAPIEntity) {
    if (!isSameRider() || question < (told.get(bookingId)?.question ?? 0)) return;
    told.set(bookingId, { question, at: performance.now(), booking });
    const ride = { personId, bookingId, name, mobileNumber };
    dispatch(
      callActions.rideTold({
        ride,
        needsHelp: !!booking && needsHelpIn(booking),
        isOver: isBookingOver(booking?.status),
        askedAt,
      }),
    );
    for (const page of [...pagesInFront]) if (page.ride?.bookingId === bookingId) page.take(booking);
  }
  try {
    const { getFollowedBooking } = followRideApi.endpoints;
    const booking = await dispatch(getFollowedBooking.initiate(bookingId, untracked)).unwrap();
    tell(booking);
    return booking;
  } catch (error) {
    if (isGone(error)) tell();
    throw error;
  }
}
