import { useEffect, useRef, useState } from 'react';
import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import { quietly } from '@/app/async/quietly';
import { type Paging, usePages } from '@/app/async/use-pages';
import {
  type BookingListResV2,
  type BookingListV2Request,
  bookingListV2Api,
  fetchBookingListPage,
  offsetsAfter,
  useRideBookingListV2GetQuery,
} from '@/app/endpoints/booking-list-v2';
import { getBoolItem, setBoolItem } from '@/app/storage/storage';
import { dispatch } from '@/app/store/store';
import { useEachSecond } from '@/app/time/use-each-second';
import { transitLegsOf } from '../legs/leg-extras';
import { keepOfflineTickets, useOfflineTickets } from './offline-tickets';
import { useInOrderOfUse } from './order-of-use';
import { getTicketStatus, isTicketGood, type TicketStatus } from './ticket-status';

const PAGE_SIZE = 5;
/** Of the older tickets, so many may hold a seat that was booked ahead. */
const OLDER_TICKETS = 25;

export interface TicketListEntry {
  id: string;
  createdAt: string;
  status: TicketStatus;
  journey: JourneyInfoResp;
}

/** Nothing for a journey that only walks and takes taxis. */
const transformJourneyToTicket = (
  journey: JourneyInfoResp,
  status = getTicketStatus(journey),
): TicketListEntry | undefined =>
  transitLegsOf(journey.legs).length > 0
    ? { id: journey.journeyId, createdAt: journey.createdAt, status, journey }
    : undefined;

/** Everything that shows the first page shares its answer. */
export const requestFrom = (offset: number): BookingListV2Request => ({
  limit: PAGE_SIZE,
  bookingOffset: offset,
  journeyOffset: offset,
  isPaymentSuccess: true,
  bookingRequestType: 'JourneyRequest',
});

const journeysIn = (page: BookingListResV2 | undefined) =>
  (page?.list ?? []).flatMap(entry => (entry.tag === 'MultiModalRide' ? entry.contents : []));

/**
 * Brings the newest tickets to the device, and once after each sign-in the older ones: a
 * seat may be booked days ahead. Fails when they don't come.
 */
export async function bringTickets() {
  const newest = await fetchBookingListPage(requestFrom(0));
  keepOfflineTickets(journeysIn(newest));
  if (newest.sent < PAGE_SIZE || getBoolItem('HAS_OLDER_TICKETS')) return;
  const older = await fetchBookingListPage({ ...requestFrom(PAGE_SIZE), limit: OLDER_TICKETS });
  keepOfflineTickets(journeysIn(older));
  setBoolItem('HAS_OLDER_TICKETS', true);
}

/** The same where nobody waits for them. */
export const fetchTickets = () => quietly('The tickets were not loaded:', bringTickets);

function pageOf(page: BookingListResV2 | undefined, offset: number) {
  const next =
    page?.sent === PAGE_SIZE
      ? offsetsAfter(page, { bookingOffset: offset, journeyOffset: offset }).journeyOffset
      : undefined;
  return { items: journeysIn(page), next };
}

/** Puts a changed journey into the loaded list at once, since the list may not load again for a while. */
export function replaceListedJourney(journey: JourneyInfoResp) {
  dispatch(
    bookingListV2Api.util.updateQueryData('rideBookingListV2Get', requestFrom(0), ({ list: entries }) => {
      for (const entry of entries) {
        if (entry.tag === 'MultiModalRide' && entry.contents.journeyId === journey.journeyId)
          entry.contents = journey;
      }
    }),
  );
}

/** The rider's tickets: the live ones from the device at once, then all from the backend, page by page. */
export function useTicketData() {
  const { cachedJourneys } = useOfflineTickets();
  // Purchases and cancellations have the first page fetched again, and with it
  // those that the rider has opened.
  const first = useRideBookingListV2GetQuery(requestFrom(0), { refetchOnMountOrArgChange: true });
  const openPages = useRef(1);
  const later = usePages({
    name: String(first.fulfilledTimeStamp),
    first: 0,
    keyOf: (journey: JourneyInfoResp) => journey.journeyId,
    async fetchPage(offset) {
      if (offset > 0) {
        const page = pageOf(await fetchBookingListPage(requestFrom(offset)), offset);
        openPages.current++;
        return page;
      }
      let { items, next } = pageOf(first.data, 0);
      for (let page = 1; page < openPages.current && next !== undefined; page++) {
        const older = pageOf(await fetchBookingListPage(requestFrom(next)), next);
        [items, next] = [[...items, ...older.items], older.next];
      }
      return { items, next };
    },
  });
  const [loaded, setLoaded] = useState(later.items);
  if (later.items.length > 0 && later.items !== loaded) setLoaded(later.items);
  const listed = later.paging.isLoading && later.items.length === 0 ? loaded : later.items;

  const kept = useRef<readonly JourneyInfoResp[]>([]);
  useEffect(() => {
    // Only the new ones: the device may know the news of the others, such as a code, since they were listed.
    keepOfflineTickets(later.items.filter(journey => !kept.current.includes(journey)));
    kept.current = later.items;
  }, [later.items]);

  // The device hears of another bus or seat, while an older page stays as it was loaded.
  const journeys = [...journeysIn(first.data), ...cachedJourneys, ...listed]
    .filter(
      (journey, index, all) => all.findIndex(({ journeyId }) => journeyId === journey.journeyId) === index,
    )
    .sort((a, b) => Date.parse(b.createdAt) - Date.parse(a.createdAt));
  // Looked at each second, so that a ticket moves to the past ones when it runs out.
  const statuses = useEachSecond(() => journeys.map(journey => getTicketStatus(journey)).join()).split(
    ',',
  ) as TicketStatus[];
  const tickets = journeys.flatMap(
    (journey, index) => transformJourneyToTicket(journey, statuses[index]) ?? [],
  );
  const good = tickets.filter(({ status }) => isTicketGood(status));
  const inOrder = useInOrderOfUse(good.map(({ journey }) => journey));
  const liveTickets = inOrder.flatMap(journey => good.find(ticket => ticket.journey === journey) ?? []);
  const paging: Paging = first.data
    ? later.paging
    : {
        hasMore: true,
        isLoading: first.isFetching,
        hasFailed: first.isError && !first.isFetching,
        error: first.error,
        loadMore: first.refetch,
      };

  return {
    isLoading: !first.data && first.isFetching,
    liveTickets,
    pastTickets: tickets.filter(({ status }) => !isTicketGood(status)),
    /** The one to show now. */
    latestInProgressJourney: inOrder[0],
    paging,
    refetch: first.refetch,
  };
}

export type Tickets = ReturnType<typeof useTicketData>;
