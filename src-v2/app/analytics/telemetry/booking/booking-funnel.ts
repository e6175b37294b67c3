/*
 * Sorts a search or a booking into one of three funnels and logs the event name which that funnel
 * has for a step. Callers get a `Funnel` or null from one of the two getters and pass it on to
 * `logBookingFunnelEvent`, which does nothing on null, so they needn't check. The table is held to
 * `EventName` at compile time, so a funnel that lacks a step doesn't compile.
 */
import type { BackendTripCategory } from '@/api/entities/rides/trip-category';
import type { Payload } from '../../../log/app-monitor';
import type { EventName } from '../../event-names';
import { logEvent } from '../../log-event';

type BookingStep = 'confirmed' | 'amountSuccess' | 'amountFailed' | 'cancelled';

/** The bookings that are followed from confirmation to payment. All others have no funnel. */
const funnels = {
  INTERCITY: {
    confirmed: 'USER_CONFIRMED_BOOKING_INTERCITY',
    amountSuccess: 'INTERCITY_BOOKING_AMOUNT_SUCCESS',
    amountFailed: 'INTERCITY_BOOKING_AMOUNT_FAILED',
    cancelled: 'USER_CANCELLED_INTERCITY_BOOKING',
  },
  RENTAL: {
    confirmed: 'USER_CONFIRMED_BOOKING_RENTAL',
    amountSuccess: 'RENTAL_BOOKING_AMOUNT_SUCCESS',
    amountFailed: 'RENTAL_BOOKING_AMOUNT_FAILED',
    cancelled: 'USER_CANCELLED_RENTAL_BOOKING',
  },
  SCHEDULED_ONE_WAY: {
    confirmed: 'USER_CONFIRMED_BOOKING_SCHEDULED_ONEWAY',
    amountSuccess: 'SCHEDULED_ONEWAY_BOOKING_AMOUNT_SUCCESS',
    amountFailed: 'SCHEDULED_ONEWAY_BOOKING_AMOUNT_FAILED',
    cancelled: 'USER_CANCELLED_SCHEDULED_ONEWAY_BOOKING',
  },
} as const satisfies Record<string, Record<BookingStep, EventName>>;

export type Funnel = keyof typeof funnels;

/**
 * A null kind with `isScheduled` set gives 'SCHEDULED_ONE_WAY'. Any string other than the two
 * known ones gives null, even when scheduled.
 */
export function getSearchFunnel(kind: string | null, isScheduled: boolean): Funnel | null {
  if (kind === 'INTERCITY' || kind === 'RENTAL') return kind;
  return kind === null && isScheduled ? 'SCHEDULED_ONE_WAY' : null;
}

interface Booking {
  tripCategory?: BackendTripCategory;
  isScheduled?: boolean;
}

export function getBookingFunnel(booking?: Booking | null): Funnel | null {
  switch (booking?.tripCategory?.tag) {
    case 'InterCity':
      return 'INTERCITY';
    case 'Rental':
      return 'RENTAL';
    // One-way and cross-city trips share a funnel, but only when scheduled: with `isScheduled`
    // absent they give null.
    case 'OneWay':
    case 'CrossCity':
      return booking.isScheduled ? 'SCHEDULED_ONE_WAY' : null;
    default:
      return null;
  }
}

export function logBookingFunnelEvent(funnel: Funnel | null, step: BookingStep, properties?: Payload) {
  if (funnel) logEvent(funnels[funnel][step], properties);
}
