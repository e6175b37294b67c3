import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { setToken } from '@/app/rider/auth-slice';
import { selectFollowers } from '@/app/rider/user-selectors';
import { watchRider } from '@/app/rider/watch-rider';
import { sessionActions } from '@/app/session/session-slice';
import { onAction } from '@/app/store/device-writes';
import { dispatch, store } from '@/app/store/store';
import { phoneTimeAt, serverNow } from '@/app/time/each-second';
import { isBookingOver } from '@/booking/booking-kind';
import { untracked } from '@/safety/sos/sos-endpoints';
import { callActions, type FollowedRide, ridesOf } from './calls-for-help';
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

const MOMENT_MS = 2000;

interface Answer<T> {
  data?: T;
  error?: unknown;
}

const beginMoment = () => ({
  begunAt: performance.now(),
  askedAt: Date.now(),
  answers: new Map<string, PromiseLike<Answer<unknown>>>(),
});
let moment = beginMoment();
const forgetAnswers = () => {
  moment = beginMoment();
};
onAction(setToken, forgetAnswers);
// What was asked since a tapped message came knows of it.
onAction(callActions.heard, ({ payload }) => payload.at > moment.askedAt && forgetAnswers());
onAction(sessionActions.setAppState, forgetAnswers);

/**
 * The app that comes to the front, a tapped message and the page that it opens ask the same at one moment. They
 * share the answer, unless it failed, or a message or another app has come in between.
 */
function askOnce<T>(about: string, ask: () => PromiseLike<Answer<T>>) {
  if (performance.now() - moment.begunAt >= MOMENT_MS) moment = beginMoment();
  const { askedAt, answers } = moment;
  const answer = (answers.get(about) as PromiseLike<Answer<T>>) ?? ask();
  answers.set(about, answer);
  void answer.then(({ error }) => error && answers.delete(about));
  return { askedAt, answer };
}

/** Who shares a ride with the rider. */
export const askForRides = () =>
  askOnce('rides', () => dispatch(followRideApi.endpoints.followRide.initiate(undefined, untracked)));

interface Told {
  question: number;
  at: number;
  booking?: BookingAPIEntity;
  /** Since when its SOS is closed, at the earliest. */
  closedAt?: number;
}

/** What was told last of each ride. The answer to an older question may come later. */
const told = new Map<string, Told>();
onAction(setToken, () => told.clear());
let questions = 0;

function needsHelpIn({ status, sosStatus, rideEndTime, createdAt }: BookingAPIEntity) {
  const age = serverNow() - Date.parse(rideEndTime ?? createdAt ?? '');
  return isSosOpen(sosStatus) && !(isBookingOver(status) && age > FORGOTTEN_AFTER_MS);
}

/** Their page still has something to show there. A ride that gets another driver goes on as another booking. */
const goesOn = (booking?: BookingAPIEntity) =>
  !!booking && (needsHelpIn(booking) || (!isBookingOver(booking.status) && !booking.supersededByBookingId));

const FRESH_MS = 10_000;
/** What is asked right after a call for help tells what was before it. */
const ANSWER_AGE_MS = 1000;

/** A page that opens for what was just told has it at once. */
export function showPage(page: FriendPage) {
  pagesInFront.add(page);
  const { at = Number.NEGATIVE_INFINITY, booking } = told.get(page.ride?.bookingId ?? '') ?? {};
  if (goesOn(booking) && performance.now() - at < FRESH_MS) page.take(booking);
  return () => void pagesInFront.delete(page);
}

/**
 * That a ride is over, its page hears only when the list and the bookings that it names have been told: they may
 * be in another one by now.
 */
export function tellOfEnds() {
  for (const page of [...pagesInFront]) {
    const last = told.get(page.ride?.bookingId ?? '');
    if (last && !goesOn(last.booking)) page.take(last.booking);
  }
}

/** The ride that they are in, as the list names it. One of which nobody has told may go on. */
export const rideUnderWayOf = (personId: string) =>
  ridesOf(selectFollowers(store.getState())).findLast(ride => {
    const last = told.get(ride.bookingId);
    return ride.personId === personId && (!last || goesOn(last.booking));
  });

/** Gives the booking of somebody else's ride, and notes whether there is an open SOS in it. */
export async function askAboutRide({ personId, bookingId, name, mobileNumber }: FollowedRide) {
  const question = ++questions;
  const isSameRider = watchRider();
  const { getFollowedBooking } = followRideApi.endpoints;
  const { askedAt, answer } = askOnce(bookingId, () =>
    dispatch(getFollowedBooking.initiate(bookingId, untracked)),
  );
  function tell(booking?: BookingAPIEntity) {
    if (!isSameRider() || question < (told.get(bookingId)?.question ?? 0)) return;
    const before = told.get(bookingId);
    // Where the phone knew the ride without it, the SOS was raised and closed since.
    const closedAt =
      booking?.sosStatus === 'Resolved'
        ? (before?.closedAt ?? (before ? Date.now() : askedAt - ANSWER_AGE_MS))
        : undefined;
    told.set(bookingId, { question, at: performance.now(), booking, closedAt });
    const ride = { personId, bookingId, name, mobileNumber };
    dispatch(
      callActions.rideTold({
        ride,
        needsHelp: !!booking && needsHelpIn(booking),
        closedAt,
        endedAt:
          booking && !isBookingOver(booking.status)
            ? undefined
            : phoneTimeAt(Date.parse(booking?.rideEndTime ?? '')) || 0,
        askedAt,
        now: Date.now(),
      }),
    );
    if (goesOn(booking))
      for (const page of [...pagesInFront]) if (page.ride?.bookingId === bookingId) page.take(booking);
  }
  const { data, error } = await answer;
  if (data || isGone(error)) tell(data);
  if (!data) throw error;
  return data;
}
