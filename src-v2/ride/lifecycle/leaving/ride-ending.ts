import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import type { FlowStatus } from '@/api/entities/rides/flow-status';
import { selectBookingId, selectRideSearch } from '@/app/rider/user-selectors';
import type { AppState } from '@/app/store/store';
import { isUpcomingBooking } from '@/booking/booking-kind';
import { isLongCalledOff, kindOf } from '@/booking/rides';
import type { BookingRecord } from '@/booking/store/booking-record';
import { selectBookingWithId } from '@/booking/store/booking-selectors';
import { selectJourneyToGoOn } from '../../journey-leg';
import { isBetweenSearches } from '../../lead-rider';
import { isFixedFare, type PricingItem } from '../../search/pricing/pricing-item';
import { selectSelectedPricingItems } from '../../search/record/search-selectors';
import { tripOf } from '../../search/trip-again';

// What has become of a ride, read off the store and the backend's answer. `leaveRide` decides what follows.

export type LeaveReason =
  | 'completed'
  | 'completedBehindCode'
  | 'cancelled'
  | 'driverCancelled'
  | 'reallocated'
  /** The driver had given it back, and it turns out that no other is looked for. */
  | 'nobodyAsked';

export type RideEnding =
  /** At its destination. "BehindCode": the rider is looking at another ride's start code. */
  | 'completed'
  | 'completedBehindCode'
  /** By the rider. "Aside" is beside another ride in front, or a search for a driver. */
  | 'calledOff'
  | 'calledOffAside'
  /** By the driver or the backend. */
  | 'cancelled'
  | 'legCancelled'
  | 'parcelCancelled'
  | 'cancelledLongAgo'
  | 'cancelledAside'
  /**
   * The driver has given it back, and others are asked. "Unheard": only the
   * backend knows for what, or whether.
   */
  | 'givenBack'
  | 'givenBackUnheard'
  | 'givenBackAside';

export const isOfBookedType =
  ({ bookingDetails }: BookingRecord) =>
  ({ serviceTierType: tier }: PricingItem) =>
    !!tier && tier === bookingDetails?.vehicleServiceTierType;

/**
 * Whether this phone knows for which estimate drivers are asked again: it doesn't
 * after a change of the ride type.
 */
function isRequestKnown(state: AppState, bookingId: string) {
  const { searchId } = selectRideSearch(state, bookingId) ?? {};
  if (!searchId) return false;
  const booking = selectBookingWithId(state, bookingId);
  const items = selectSelectedPricingItems(state, searchId);
  const [item] = items;
  const isTypeTold = !!item?.serviceTierType && !isFixedFare(item) && !!booking.bookingDetails;
  return !isTypeTold || items.some(isOfBookedType(booking));
}

export function endingOf(state: AppState, bookingId: string, reason: LeaveReason): RideEnding {
  if (reason === 'completed' || reason === 'completedBehindCode') return reason;
  const isAside = selectBookingId(state) !== bookingId || state.session.isSearchRunning;
  const booking = selectBookingWithId(state, bookingId);
  const isLate = !!booking.bookingDetails && isLongCalledOff(booking.bookingDetails);
  if (reason === 'cancelled') return isAside ? 'calledOffAside' : 'calledOff';
  if (reason === 'reallocated') {
    if (isAside) return 'givenBackAside';
    return isLate || !isRequestKnown(state, bookingId) ? 'givenBackUnheard' : 'givenBack';
  }
  if (isAside) return 'cancelledAside';
  if (isLate) return 'cancelledLongAgo';
  if (selectJourneyToGoOn(state, bookingId)) return 'legCancelled';
  // That may have taken minutes, and the rider is putting their next trip together.
  if (reason === 'nobodyAsked' && !isBetweenSearches(state)) return 'cancelledAside';
  return tripOf(booking) ? 'cancelled' : 'parcelCancelled';
}

/** "hidden": the status names one thing, and this one may go on behind it. */
export type WhatFollows = { next: BookingAPIEntity } | 'driversAsked' | 'nobodyAsked' | 'hidden';

/** Only one ride of a kind can be had for now at a time, and only one for each time later. */
export function isSameRide(a: BookingAPIEntity, b?: BookingAPIEntity) {
  if (b && kindOf(a) !== kindOf(b)) return false;
  return a.isScheduled || b?.isScheduled ? a.rideScheduledTime === b?.rideScheduledTime : true;
}

/**
 * What follows for a ride whose driver has given it back. `otherIds` are rides
 * that can't be the next driver's.
 */
export function whatFollowsLostDriver(
  flow: FlowStatus,
  lost: BookingAPIEntity | undefined,
  otherIds: readonly string[],
): WhatFollows {
  switch (flow.status) {
    case 'WAITING_FOR_DRIVER_ASSIGNMENT':
    case 'WAITING_FOR_DRIVER_OFFERS':
      return 'driversAsked';
    case 'WAITING_FOR_BOOKING_FEE_PAYMENT':
      return 'hidden';
    case 'ACTIVE_BOOKINGS': {
      const next = flow.list?.find(booking => !otherIds.includes(booking.id) && isSameRide(booking, lost));
      if (next) return { next };
      return flow.list?.some(booking => !isUpcomingBooking(booking)) ? 'hidden' : 'nobodyAsked';
    }
    default:
      return 'nobodyAsked';
  }
}
