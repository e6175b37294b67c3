import type { JourneyBookingStatus, LegInfo } from '@/api/entities/transit/journeys';
import type { ApiEnum } from '@/api/enums/api-enums';

export type TrackingStatus = ApiEnum<'TrackingStatus'>;
type Leg = Pick<LegInfo, 'bookingStatus' | 'legExtraInfo'>;

type Trait =
  | 'bookable'
  | 'pending'
  | 'confirmed'
  | 'ongoing'
  | 'completed'
  | 'cancelled'
  /** The rider has asked to cancel the ticket booking, whether or not that is through. */
  | 'withdrawn'
  | 'failed';

type Table = { [S in JourneyBookingStatus as S['tag']]: Record<S['contents'], readonly Trait[]> };

/** What each booking status means for its leg. */
const TRAITS: Table = {
  Initial: { BOOKING_PENDING: ['bookable', 'pending'] },
  TaxiEstimate: {
    NEW: ['bookable'],
    DRIVER_QUOTE_REQUESTED: [],
    GOT_DRIVER_QUOTE: [],
    DRIVER_QUOTE_CANCELLED: [],
    COMPLETED: ['bookable'],
    CANCELLED: ['bookable', 'cancelled', 'failed'],
    RIDE_SEARCH_EXPIRED: ['bookable'],
  },
  TaxiBooking: {
    NEW: ['bookable'],
    CONFIRMED: ['confirmed'],
    TRIP_ASSIGNED: ['confirmed'],
    AWAITING_REASSIGNMENT: ['bookable'],
    REALLOCATED: ['bookable'],
    COMPLETED: ['bookable', 'completed'],
    CANCELLED: ['bookable', 'cancelled'],
  },
  TaxiRide: {
    UPCOMING: ['confirmed', 'ongoing'],
    NEW: ['bookable', 'ongoing'],
    INPROGRESS: ['bookable', 'ongoing'],
    COMPLETED: ['confirmed', 'completed'],
    CANCELLED: ['confirmed', 'cancelled'],
  },
  FRFSBooking: {
    NEW: [],
    APPROVED: [],
    PAYMENT_PENDING: ['pending'],
    CONFIRMING: ['confirmed'],
    CONFIRMED: ['confirmed'],
    FAILED: ['failed'],
    CANCEL_INITIATED: ['withdrawn'],
    CANCELLED: ['cancelled', 'withdrawn'],
    COUNTER_CANCELLED: ['cancelled'],
    TECHNICAL_CANCEL_REJECTED: [],
    RESCHEDULED: [],
  },
  FRFSTicket: {
    ACTIVE: ['confirmed'],
    INPROGRESS: ['confirmed'],
    USED: ['confirmed', 'completed'],
    EXPIRED: ['confirmed'],
    CANCEL_INITIATED: ['confirmed'],
    CANCELLED: ['confirmed', 'cancelled'],
    COUNTER_CANCELLED: ['confirmed', 'cancelled'],
    TECHNICAL_CANCEL_REJECTED: ['confirmed'],
    RESCHEDULED: ['confirmed'],
  },
  Feedback: { FEEDBACK_PENDING: ['confirmed', 'completed'] },
};

function is({ tag, contents }: JourneyBookingStatus, trait: Trait) {
  const byStatus: Partial<Record<string, readonly Trait[]>> = TRAITS[tag];
  return byStatus[contents]?.includes(trait) ?? false;
}

const UNDER_WAY: readonly TrackingStatus[] = ['Ongoing', 'Finishing', 'ExitingStation'];

/** The tracking status of a leg, or of one of its lines. Without `subOrder`, the last line's. */
export function getTrackingStatusForLeg({ legExtraInfo: info }: Leg, subOrder?: number): TrackingStatus {
  if (info.tag !== 'Metro' && info.tag !== 'Subway') return info.contents.trackingStatus ?? 'InPlan';
  const lines = info.contents.routeInfo;
  const line = subOrder === undefined ? lines.at(-1) : lines.find(line => line.subOrder === subOrder);
  return line?.trackingStatus ?? 'InPlan';
}

export const isBookingStatusConfirmed = (status: JourneyBookingStatus) => is(status, 'confirmed');
export const isBookingStatusCompleted = (status: JourneyBookingStatus) => is(status, 'completed');

/** Ask `canBookLeg`, which knows of tickets, too. */
export const isBookingStatusBookable = (status: JourneyBookingStatus) => is(status, 'bookable');
export const isBookingConfirmed = (leg: Leg) => is(leg.bookingStatus, 'confirmed');
export const isLegCancelled = (leg: Leg) => is(leg.bookingStatus, 'cancelled');
/** A ride of a finished journey that the rider never booked. */
export const isRideSkipped = ({ travelMode, legExtraInfo: { tag, contents } }: LegInfo) =>
  travelMode === 'Taxi' && !(tag === 'Taxi' && contents.bookingId);
const isBookingStatusCancelled = (leg: Leg) => is(leg.bookingStatus, 'withdrawn');
export const isLegFailed = (leg: Leg) => is(leg.bookingStatus, 'failed');
/**
 * Whether a pass takes the ticket's place. One that was bought all the same is what the rider shows:
 * the pass may be on another phone.
 */
export const isOnPass = (leg: LegInfo) =>
  !!leg.hasApplicablePasses && (!isBookingConfirmed(leg) || isLegCancelled(leg));

export const isFRFSBookingAndCancelled = (leg: Leg) =>
  leg.bookingStatus.tag.startsWith('FRFS') && isLegCancelled(leg);
const isBookingStatusFailed = (leg: Leg) => leg.bookingStatus.tag === 'FRFSBooking' && isLegFailed(leg);
export const isBookingPendingOrFailed = (leg: Leg) =>
  is(leg.bookingStatus, 'pending') || isBookingStatusFailed(leg);

export const isLegCompleted = (leg: Leg) =>
  getTrackingStatusForLeg(leg) === 'Finished' || is(leg.bookingStatus, 'completed');
export const isLegOngoing = (leg: Leg) =>
  UNDER_WAY.includes(getTrackingStatusForLeg(leg)) || is(leg.bookingStatus, 'ongoing');

export const shouldIncludeInPriceCalculation = (leg: Leg) =>
  isBookingConfirmed(leg) || isLegOngoing(leg) || isBookingStatusFailed(leg) || isBookingStatusCancelled(leg);

/** @public No screen asks this: the backend tells whether a ticket can be cancelled. */
export const canCancelLeg = (leg: Leg) =>
  isBookingConfirmed(leg) &&
  !(isLegCompleted(leg) || isLegCancelled(leg) || isLegFailed(leg) || isLegOngoing(leg));
