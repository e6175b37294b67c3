import { wasRefused } from '@/app/http/api-error';
import { isLostAlone } from '@/app/http/connection/line';
import { untilHeard } from '@/app/http/connection/until-heard';
import { logger } from '@/app/log/logger';
import { selectAwaitedBookingId } from '@/app/rider/user-selectors';
import { watchRider } from '@/app/rider/watch-rider';
import { navigationRef } from '@/app/routes/navigation-ref';
import { whenInUse } from '@/app/session/when-in-use';
import { type AppState, dispatch, store } from '@/app/store/store';
import { isBookingOver } from '@/booking/booking-kind';
import { bookingApi } from '@/booking/endpoints/booking-endpoints';
import { selectRidesUnderWay } from '@/booking/rides';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { leaveSearch } from '@/places/search/steps/leave-search';
import { isBetweenSearches } from '../../lead-rider';
import { isAtSameTime, leadToRide, tellBooked } from '../booked/lead-to-ticket';
import { selectMayBeFound } from '../driver-search/phase';
import { selectBookingDeposit, selectBookingOnHome, selectLeftTrip } from './deposit-slice';
import { depositStep } from './deposit-step';
import { fetchDepositStatus, forgetPaidDeposit, selectDepositsAtBank } from './fetch-deposit-status';

/** The booking whose deposit was open when the app was closed, and of which its rider hasn't heard since. */
function selectLeftBooking(state: AppState): string | undefined {
  const bookingId = selectLeftTrip(state)?.bookingId ?? selectDepositsAtBank(state).at(-1);
  return bookingId === selectBookingDeposit(state).bookingId ? undefined : bookingId;
}

/** Whether the trip on home is that of the booking. */
function isOnHome(state: AppState, bookingId: string) {
  if (selectLeftTrip(state)?.bookingId === bookingId) return selectBookingOnHome(state) === bookingId;
  const booking = selectBookingDetailsWithId(state, bookingId);
  return !!booking && isAtSameTime(booking);
}

/** Shows the ride that is paid for, or tells of it where the rider has turned to something else. */
async function showPaid(bookingId: string) {
  const state = store.getState();
  const underWay = selectRidesUnderWay(state);
  const isAtOther =
    selectMayBeFound(state) ||
    !!selectBookingDeposit(state).bookingId ||
    !(isBetweenSearches(state) || isOnHome(state, bookingId));
  const isInRide = underWay.length > 0 && navigationRef.getCurrentRoute()?.name !== 'preBookRideSummary';
  if (!isAtOther && !isInRide) return leadToRide(bookingId);
  // Home would go on offering that very ride.
  if (!isAtOther) leaveSearch('booked_for_later');
  if (selectAwaitedBookingId(state) !== bookingId && !underWay.includes(bookingId)) tellBooked();
}

/** "unpaid": its deposit is still to be paid, or on its way. */
type Left = 'shown' | 'unpaid' | 'over';

async function takeUpOnce(bookingId: string): Promise<Left> {
  const { getBookingDetails } = bookingApi.endpoints;
  const [deposit, { data: booking, error }] = await Promise.all([
    fetchDepositStatus(bookingId).catch((error: unknown) => ({ error })),
    dispatch(getBookingDetails.initiate(bookingId, { track: false })),
  ]);
  const isUnheard = 'error' in deposit;
  if (isUnheard && !booking && ![deposit.error, error].every(wasRefused)) throw deposit.error;
  // The backend may fail to tell of the deposit for good. Then the booking does: without one, it waits for none.
  const onBooking = booking?.depositInfo ?? { status: 'COVERED' };
  const { next } = depositStep(isUnheard ? onBooking.status : deposit.feeStatus);
  const { status } = booking ?? selectBookingDetailsWithId(store.getState(), bookingId) ?? {};
  const isOver = (isUnheard && !booking) || next === 'leave' || isBookingOver(status);
  if (!isOver && next !== 'continue') return 'unpaid';
  if (!isOver) await showPaid(bookingId);
  forgetPaidDeposit(bookingId);
  return isOver ? 'over' : 'shown';
}

const running = new Map<string, Promise<Left>>();

/**
 * Finds out what became of a booking whose deposit was open when the app was closed, and shows its ride once
 * that is paid for. Fails while nobody can tell.
 */
export function takeUpDeposit(bookingId: string): Promise<Left> {
  const taken = running.get(bookingId) ?? takeUpOnce(bookingId).finally(() => running.delete(bookingId));
  running.set(bookingId, taken);
  return taken;
}

/**
 * After a start: who has paid a deposit while the app was closed has the choice of that very ride in front.
 * The flow status, which has told of an unpaid one, no longer names it.
 */
export async function showPaidRide() {
  const isSameRider = watchRider();
  const left = selectLeftBooking(store.getState());
  if (!left) return;
  const isWanted = () => isSameRider() && selectLeftBooking(store.getState()) === left;
  const take = () =>
    takeUpDeposit(left).catch(error => {
      logger.warn('What became of a deposit is unknown:', error);
      if (isLostAlone(error)) throw error;
      return undefined;
    });
  await untilHeard(async () => {
    await whenInUse();
    return isWanted() && take();
  }, isWanted);
}
