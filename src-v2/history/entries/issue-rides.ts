import type { IssueCategoryRes } from '@/api/entities/support/issue-categories';
import type { BookingAPIEntityV2 } from '@/app/endpoints/booking-list-v2';
import { serverNow } from '@/app/time/each-second';
import { rideThatCounts } from '@/booking/booking-kind';

/** A kind of issue that the rider can report, as far as it decides which rides it can be about. */
export interface IssueCategory {
  label: string;
  category: string;
  issueCategoryId: string;
  /** False keeps it away from the CRM. */
  enableKapture?: boolean;
  /** In seconds. */
  maxAllowedRideAge?: number;
  allowedRideStatuses?: readonly string[];
  isTicketRequired?: boolean;
}

/** What can be reported about rides. */
export const topicsOfRide = (categories: readonly IssueCategoryRes[] = []) =>
  categories.filter(({ isRideRequired, categoryType }) => isRideRequired && categoryType === 'Category');

const DAY_SECONDS = 86_400;

function rideOf({ tag, contents }: BookingAPIEntityV2) {
  if (tag === 'Ride') {
    const { isScheduled, rideScheduledTime, createdAt } = contents;
    const ride = rideThatCounts(contents);
    // A ride for later may have been booked days before it took place.
    const time = (isScheduled && rideScheduledTime) || createdAt;
    return { id: ride?.id, status: ride?.status, time };
  }
  const info = contents.legs[0]?.legExtraInfo;
  return { id: info?.tag === 'Taxi' ? info.contents.rideId : undefined, time: contents.startTime };
}

/**
 * Whether an entry holds a ride that is recent enough for an issue, or, without
 * `within`, one that is too old.
 */
export function meetsAgeAndStatusCriteria(
  entry: BookingAPIEntityV2,
  maxAge?: number,
  allowed?: readonly string[],
  within = true,
) {
  const { id, status, time } = rideOf(entry);
  if (!id || (status && allowed && !allowed.includes(status))) return false;
  const cutOff = serverNow() - (maxAge || DAY_SECONDS) * 1000;
  const at = Date.parse(time ?? '');
  return within ? at >= cutOff : at < cutOff;
}

export const isAirportRide = (text = '') => text.toLowerCase().includes('airport');
const isAirportBookingEntity = ({ tag, contents }: BookingAPIEntityV2) =>
  tag === 'Ride' && isAirportRide(contents.specialLocationTag);
export const isAirportIssueCategory = (category?: IssueCategory) => isAirportRide(category?.label);

export const filterCategoriesForRide = (categories: readonly IssueCategory[], isAirport: boolean) =>
  categories.filter(category => isAirport || !isAirportIssueCategory(category));

export const matchesIssueCategoryRideKind = (entry: BookingAPIEntityV2, category?: IssueCategory) =>
  !isAirportIssueCategory(category) || isAirportBookingEntity(entry);

export const isTicketOlderThanXSeconds = (time: string, seconds: number) =>
  Date.parse(time) < serverNow() - seconds * 1000;

/** What can still be reported about a ticket whose ride started then. */
export const ticketIssueCategories = (categories: readonly IssueCategory[], startTime: string) =>
  categories.filter(
    ({ isTicketRequired, maxAllowedRideAge }) =>
      isTicketRequired && !isTicketOlderThanXSeconds(startTime, maxAllowedRideAge || 3 * DAY_SECONDS),
  );
