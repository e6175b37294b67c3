/*
 * Loads bookings and journeys in pages, drops what a help issue can't be about, and turns the rest
 * into history entries. Entries are merged after paging, over all loaded items, so that parts from
 * different pages can meet.
 */
import { type Page, usePages } from '@/app/async/use-pages';
import { type BookingAPIEntityV2, fetchBookingListPage, offsetsAfter } from '@/app/endpoints/booking-list-v2';
import type { ScreenProps } from '@/app/routes/screen-params';
import {
  type BookingDetailCardProps,
  getUniqueId,
  mergeLegRides,
  mergeSwappedRides,
  toHistoryEntry,
} from '../entries/history-entry';
import { matchesIssueCategoryRideKind, meetsAgeAndStatusCriteria } from '../entries/issue-rides';
import { getDateRangeFromFilter, type RideFilterState } from '../filter/ride-filter';

const PAGE_SIZE = 10;
/**
 * Bookings and journeys are counted apart, so a page is found by two offsets.
 */
const START = { bookingOffset: 0, journeyOffset: 0 };

/**
 * An open end stays undefined, as toISOString throws on an invalid date. A time of 0 is still
 * converted.
 */
const iso = (time?: number) => (time === undefined ? undefined : new Date(time).toISOString());

/** The entries of the rides list, page by page. For help, only the rides that the issue can be about. */
export function useRideBookingData(
  filter: RideFilterState,
  { isHelpAndSupportScreen, issueCategory }: ScreenProps<'myRidesScreen'>,
) {
  const { maxAllowedRideAge: maxAge, allowedRideStatuses } = issueCategory ?? {};
  const isListed = (entry: BookingAPIEntityV2) =>
    !isHelpAndSupportScreen ||
    (meetsAgeAndStatusCriteria(entry, maxAge, allowedRideStatuses) &&
      matchesIssueCategoryRideKind(entry, issueCategory));
  const isTooOld = (entry: BookingAPIEntityV2) =>
    isHelpAndSupportScreen && meetsAgeAndStatusCriteria(entry, maxAge, undefined, false);

  async function fetchPage(offsets: typeof START): Promise<Page<BookingDetailCardProps, typeof START>> {
    const { fromDate, toDate } = getDateRangeFromFilter(filter);
    const page = await fetchBookingListPage({
      limit: PAGE_SIZE,
      ...offsets,
      fromDate: iso(fromDate),
      toDate: iso(toDate),
      bookingRequestType: 'RequestBoth',
      billingCategory: filter.category,
      rideType: filter.rideType,
    });
    // Looks at the page before isListed filters it, because the filter could drop the very entry
    // that ends the paging. With 7 sent, or 10 sent and one too old for help, next is undefined;
    // with 10 sent and none too old, paging goes on.
    const hasMore = page.sent >= PAGE_SIZE && !page.list.some(isTooOld);
    return {
      items: page.list.filter(isListed).map(toHistoryEntry),
      next: hasMore ? offsetsAfter(page, offsets) : undefined,
    };
  }

  // Made of the inputs that shape the result, so lists with different filters or issues get
  // different names.
  const name = JSON.stringify([filter, isHelpAndSupportScreen, issueCategory]);
  const { items, paging } = usePages({ name, first: START, fetchPage, keyOf: getUniqueId });
  const merged = mergeSwappedRides(items);
  // Help is asked about the ride itself.
  return { entries: isHelpAndSupportScreen ? merged : mergeLegRides(merged), paging };
}
