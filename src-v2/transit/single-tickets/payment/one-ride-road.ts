/*
 * Turns one quote for a single ride into the road that a purchase follows: authorization for the
 * subway, a confirmation that makes or reuses a booking, and polling of that booking. These steps
 * share `crisSdkResponse`, `booking` and `confirmedAt` in the closure of `oneRideRoad`, so
 * `authorize` has to run before `confirmBooking`, and that before `poll`. Answers about a booking
 * pass through `bookingOf`, which reduces them to waiting, payable, closed or without payment. The
 * subject describes the ride, passengers and seats, and links the road to earlier unpaid bookings
 * in the store.
 */
import type { FRFSQuoteAPIRes } from '@/api/entities/transit/ticket-quotes';
import { logEvent } from '@/app/analytics/log-event';
import { events } from '@/app/analytics/telemetry/boot/boot-events';
import { answerOf } from '@/app/http/answer-of';
import { isUnanswered, wasRefused } from '@/app/http/api-error';
import { logger } from '@/app/log/logger';
import { getBoolItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { selectMayBePaid } from '@/payments/orders/orders-slice';
import { loggableText } from '@/payments/orders/payment-order';
import { logMetric } from '@/payments/sdk/latency-metrics';
import { sortRefusal } from '../../booking/purchase/refusals';
import { CONFIRM_LIMIT_MS, type Road } from '../../booking/purchase/run-purchase';
import type { Booking, Purchase } from '../../booking/purchase/step';
import { type Subject, subjectOf } from '../../booking/purchase/subject';
import {
  bookingsEnded,
  firstUseOf,
  seatsBooked,
  seatsRefused,
  selectUnpaidBookingId,
  versionOf,
} from '../../booking/purchase/ticket-orders-slice';
import { authorize } from '../../booking/railway/authorize';
import { addRecentBooking } from '../../booking/recents/recent-bookings';
import { isPrebookedBusTier } from '../../buses/premium/premium-routes';
import { ticketBookingApi } from '../../endpoints/booking-endpoints';
import type { CrisSdkResponse, FRFSTicketBookingStatusAPIRes } from '../../endpoints/booking-records';
import { categoryChoices, countOf, type LegCategorySelection } from '../../legs/passengers/selections';
import { totalsOf } from '../../legs/passengers/totals';
import { goToTickets, leavePurchase } from '../../live/exits';
import { modeOfVehicle, type VehicleType } from '../../modes/modes';
import { wayOf } from './quote-choice';

type Status = FRFSTicketBookingStatusAPIRes['status'];

const CATEGORY = 'FrfsBookingAndStatus';
const { frfsQuoteV2QuoteIdConfirmPost, frfsBookingBookingIdStatusGet } = ticketBookingApi.endpoints;

export interface OneRide {
  fromStationCode: string;
  toStationCode: string;
  vehicleType: VehicleType;
  /**
   * Here it only steers the analytics. The subject takes its tier from the quote instead.
   */
  serviceTier?: string;
  /** The chosen trip of a bus whose seats are booked ahead. */
  tripId?: string;
  seatIds?: readonly string[];
  isSpotBooking?: boolean;
}

/** Bookings that have ended without a ticket may still name their order. */
const UNPAYABLE: readonly Status[] = ['FAILED', 'CANCEL_INITIATED', 'COUNTER_CANCELLED'];

/**
 * These statuses settle the outcome by themselves, so `bookingOf` tests them before it looks for
 * an order.
 */
const isBookingInFinalState = (status: Status) =>
  status === 'CONFIRMED' || status === 'CANCELLED' || status === 'TECHNICAL_CANCEL_REJECTED';

/**
 * The checks depend on their order. A CONFIRMED booking needs no payment even if it still names an
 * order, and a booking that isn't final and has no order yet is waiting. Only after that do the
 * unpayable statuses and the order itself decide.
 */
function bookingOf({ status, payment }: FRFSTicketBookingStatusAPIRes, subject: Subject): Booking {
  if (isBookingInFinalState(status)) return { is: status === 'CONFIRMED' ? 'withoutPayment' : 'closed' };
  const order = payment?.paymentOrder;
  if (!order) return { is: 'waiting' };
  if (UNPAYABLE.includes(status)) return { is: 'closed' };
  // After a second confirmation, the order may still be the one for the passengers or seats of the first.
  const isForThis = firstUseOf(versionOf(order), subject) === subject;
  // An order that may have been paid already counts as closed, so that the rider isn't led to pay
  // it a second time.
  return isForThis && !selectMayBePaid(store.getState(), order.order_id)
    ? { is: 'payable', order }
    : { is: 'closed' };
}

/**
 * A prebooked bus tier gets its own event and returns early, so neither the confirmation event nor
 * the end of the bus timer is logged for it.
 */
function logConfirmation(
  { vehicleType, serviceTier, fromStationCode, toStationCode }: OneRide,
  totalFare: number,
) {
  logger.logInfo('Confirming FRFS booking', 'FrfsPaymentFlow');
  if (isPrebookedBusTier(serviceTier)) {
    logEvent('RP_USER_CLICKS_RESERVE', { serviceTier, vehicleType });
    return events.setShuttlePaymentPending(true);
  }
  logEvent('VR_FRFS_PAYMENT_CONFIRM', { vehicleType, fromStationCode, toStationCode, totalFare });
  if (vehicleType === 'BUS') events.end('VR_BUS_OTP_PICK_SOURCE_DEST_SCREEN_TIME', Date.now());
}

/**
 * Reports the step that a purchase has reached. Other phases log nothing, nor does an end that
 * isn't listed below, such as `closed`.
 */
function logStep(
  purchase: Purchase,
  quote_id: string,
  booking: FRFSTicketBookingStatusAPIRes | undefined,
  confirmedAt: number,
) {
  // The time runs from the answer to the confirmation, not from the press. With `confirmedAt` at
  // 10000 and the clock at 14500, it is 4500. For a reused booking it runs from when that booking
  // was looked up.
  const polling = {
    polling_time_ms: Date.now() - confirmedAt,
    booking_id: booking?.bookingId,
    quote_id,
    booking_status: booking?.status,
  };
  if (purchase.phase === 'paying') {
    logEvent('VR_FRFS_PAYMENT_PAYLOAD_RECEIVED', { bookingId: booking?.bookingId, quoteId: quote_id });
    logEvent('VR_BUS_OTP_FRFS_BOOKING_STATUS_POLLING_TIME_TAKEN', polling);
  }
  const end = purchase.phase === 'ended' ? purchase.end : undefined;
  if (end?.is === 'timedOut') {
    logger.logWarn(`Overall timeout: flow exceeded ${CONFIRM_LIMIT_MS}ms, stopping`, CATEGORY);
    logEvent('VR_BUS_OTP_FRFS_OVERALL_TIMEOUT', { quote_id, timeout_ms: CONFIRM_LIMIT_MS });
  } else if (end?.is === 'noOrder') {
    logger.logWarn('Timeout waiting for booking status update', CATEGORY);
    logEvent('VR_BUS_OTP_FRFS_BOOKING_STATUS_POLLING_TIMEOUT', polling);
  } else if (end?.is === 'pageFailed') {
    logger.logError(`FRFS payment processing failed: ${end.reason}`, CATEGORY);
    logEvent('VR_FRFS_PAYMENT_PROCESS_FAIL', { error: end.reason });
  } else if (end?.is === 'refused') {
    const { kind, message, errorCode } = sortRefusal(end.error);
    // An expired quote isn't reported as a failed confirmation. The road has `onQuoteExpired` for
    // that case.
    if (kind === 'quoteExpired') return;
    logger.logError(`FRFS booking confirmation failed: ${message}`, CATEGORY);
    logEvent('VR_BUS_OTP_FRFS_CONFIRM_FAILED', {
      quote_id,
      error_message: message,
      error_code: errorCode,
      is_seat_error: kind === 'seatTaken',
      is_rate_limited: kind === 'rateLimited',
    });
  }
}

/** Adds the ride to the recent bookings, so that the rider can book it again with one press. */
function remember(
  { stations, price, routeCode = '', routeStations }: FRFSQuoteAPIRes,
  vehicleType: VehicleType,
) {
  // With an empty list both ends are undefined, and with a single station both are that station. A
  // ride is left out if either end has no name.
  const [from, to] = [stations[0], stations.at(-1)];
  if (!from?.name || !to?.name) return;
  const booking = {
    fromStopCode: from.code,
    fromStopName: from.name,
    toStopCode: to.code,
    toStopName: to.name,
    price,
    routeCode,
    routeShortName: routeStations?.[0]?.shortName,
    vehicleType,
    frequency: 1,
    updatedAt: new Date().toISOString(),
  };
  const { recentBookingsCacheConfig } = selectAppConfig(store.getState()).uiConfig;
  addRecentBooking(vehicleType, booking, recentBookingsCacheConfig);
}

/** Also when the money goes back, since no ticket could be issued. */
const wasCharged = ({ payment }: FRFSTicketBookingStatusAPIRes) =>
  ['SUCCESS', 'REFUND_PENDING', 'REFUNDED'].includes(payment?.status ?? '');

/**
 * Without `forceRefetch`, RTK Query could answer from its cache, and polling would read the same
 * old status again.
 */
const fetchBooking = (bookingId: string) =>
  answerOf(dispatch(frfsBookingBookingIdStatusGet.initiate({ bookingId }, { forceRefetch: true })));

/**
 * An earlier booking of exactly this choice that the rider hasn't paid, because its
 * answer came too late, they closed the payment page or their bank declined. The
 * backend holds the seats for that booking, and would refuse them to a new one.
 */
async function unpaidBooking(subject: Subject) {
  // A missing or empty id skips the request. If the request fails, the booking counts as not found
  // for this attempt, but `bookingsEnded` isn't dispatched, so a later attempt can still look it
  // up.
  const bookingId = selectUnpaidBookingId(store.getState(), subject);
  const booking = bookingId && (await fetchBooking(bookingId).catch(() => undefined));
  if (!booking) return undefined;
  // A booking that has run out, or was charged in vain, may still name its order.
  const isOver = booking.status === 'FAILED' || wasCharged(booking);
  // `isOver` is needed besides `bookingOf`, which would call a FAILED booking without an order
  // waiting, and doesn't look at the payment status.
  if (!isOver && ['waiting', 'payable'].includes(bookingOf(booking, subject).is)) return booking;
  // Forgets the booking for this subject, so that the next attempt doesn't ask for it again.
  dispatch(bookingsEnded(subject));
  return undefined;
}

/** Buys the tickets of one quote. */
export function oneRideRoad(
  ride: OneRide,
  quote: FRFSQuoteAPIRes,
  passengers: LegCategorySelection,
  onQuoteExpired: () => unknown,
): Road {
  const { fromStationCode, toStationCode, vehicleType, tripId, isSpotBooking } = ride;
  const { quoteId, providerRouteId, ticketTypeCode, stations } = quote;
  const ticketQuantity = countOf(passengers.selections);
  const { amount } = totalsOf([passengers]);
  const [from, to] = [stations[0], stations.at(-1)];
  // The quote's id isn't part of the subject, so a renewed quote for the same ride, passengers and
  // amount still leads to the earlier booking. The tier is added to the way because each class of
  // one way has its own quote.
  const subject = subjectOf(
    [
      {
        mode: vehicleType,
        from: from ?? { code: fromStationCode },
        to: to ?? { code: toStationCode },
        tripId,
        way: `${wayOf(quote)} ${quote.serviceTierType}`,
        passengers: passengers.selections,
        seatIds: ride.seatIds,
      },
    ],
    amount,
  );
  let crisSdkResponse: CrisSdkResponse | undefined;
  // Holds the latest answer. `poll` takes the id from it, and `onStep` logs its status.
  let booking: FRFSTicketBookingStatusAPIRes | undefined;
  let confirmedAt = 0;

  return {
    subject,
    routeCodes: quote.routeCode ? [quote.routeCode] : [],
    amount,
    async authorize() {
      // Other vehicles need no authorization and pass at once.
      if (vehicleType !== 'SUBWAY') return true;
      const input = {
        sourceStationCode: fromStationCode,
        destinationStationCode: toStationCode,
        providerRouteId,
        ticketTypeCode,
      };
      // Kept for the body of the confirmation. An empty response makes this step return false.
      crisSdkResponse = await authorize(input);
      return !!crisSdkResponse;
    },
    async confirmBooking() {
      // The lookup comes before a new request, because a second confirmation could be refused the
      // seats that the first one holds. A booking that is found returns early, without a
      // confirmation event or another request.
      booking = await unpaidBooking(subject);
      confirmedAt = Date.now();
      if (booking) return bookingOf(booking, subject);
      logConfirmation(ride, amount);
      logMetric('frfs_confirm_req', `quoteId:${quoteId}#ticketQuantity:${ticketQuantity}#tripId:${tripId}`);
      // A quote without categories is shown with a made-up adult category, which the backend doesn't know.
      // Chosen seats go along all the same: a refusal is better than a ticket without them.
      const hasChoice = !!quote.categories?.length || !!ride.seatIds?.length;
      // A quote without categories but with seat 1A still sends `offered`. With neither categories
      // nor seats it stays undefined, and the quantities alone describe the passengers.
      const offered = hasChoice ? categoryChoices(passengers, ride.seatIds) : undefined;
      const body = {
        ticketQuantity,
        childTicketQuantity: passengers.selections.CHILD,
        offered,
        enableOffer: true as const,
        crisSdkResponse,
        tripId,
        isSpotBooking,
      };
      const startedAt = Date.now();
      // Called for its effect, as the result is dropped. It ties the quote's id to this subject
      // before the request goes out, while `bookingOf` asks the same function about the order.
      firstUseOf(quoteId, subject);
      // Records what was booked under the subject, where `unpaidBooking` looks on the next
      // attempt. A ride without a trip isn't recorded. Two adults in seats 1A and 1B give a
      // `ticketCount` of 2.
      const noteSeats = (bookingId: string) => {
        if (!tripId) return;
        const seats = { seatIds: ride.seatIds ?? [], ticketCount: ticketQuantity };
        const booked = { bookingId, tripId, fromStationCode, toStationCode, ...seats };
        dispatch(seatsBooked(subject, { ...booked, bookedAt: Date.now() }));
      };
      try {
        // `unwrap` turns a failed answer into an exception, which the catch below relies on. With
        // `track: false`, RTK Query doesn't keep the mutation's result in the store.
        booking = await dispatch(
          frfsQuoteV2QuoteIdConfirmPost.initiate(
            { quoteId, isMockPayment: getBoolItem('IS_MOCK_PAYMENT'), body },
            { track: false },
          ),
        ).unwrap();
      } catch (error) {
        // The backend may keep the seats, and the same request gets that booking. One that it refuses
        // has none, but seats that were booked before are still kept.
        const knownId = selectUnpaidBookingId(store.getState(), subject);
        // Without an answer the outcome is unknown, so the seats are recorded even with an empty
        // id. An id that is known already is passed on again, so that the empty one doesn't
        // replace it.
        if (isUnanswered(error)) noteSeats(knownId ?? '');
        else if (!knownId && wasRefused(error)) dispatch(seatsRefused(subject));
        // The catch only updates the records. The purchase has to receive the error too, since its
        // end is what `logStep` sorts and reports.
        throw error;
      }
      // Set again, so that the polling time leaves out the request itself. A start at 1000 and an
      // answer at 1800 log a latency of 800 ms, and polling counts from 1800.
      confirmedAt = Date.now();
      const { bookingId, status } = booking;
      noteSeats(bookingId);
      logMetric(
        'frfs_confirm_resp',
        `quoteId:${quoteId}#bookingId:${bookingId}#status:${status}#latency:${confirmedAt - startedAt}ms#data:${loggableText(booking)}`,
      );
      return bookingOf(booking, subject);
    },
    async poll() {
      // If the request fails, the assignment doesn't happen, and the previous booking with its id
      // remains for the next poll.
      booking = await fetchBooking(booking?.bookingId ?? '');
      return bookingOf(booking, subject);
    },
    page: {
      source: 'frfsPayment',
      trip: { from: from?.name ?? '', to: to?.name ?? '' },
      summary: `FRFS ${modeOfVehicle(vehicleType)?.englishName} Ticket - ${ticketQuantity} ticket(s)`,
      adds: ['allowedAccountTypes', 'action', 'udf1', 'udf2'],
      // The ride is remembered once the payment page opens, whether or not it is paid afterwards.
      onOpened() {
        events.start('VR_BUS_OTP_PAYMENT_MANAGEMENT_TO_TICKET_SCREEN_TIME', Date.now());
        remember(quote, vehicleType);
      },
    },
    // After a timeout, a refusal or a failed page the record stays, so that the next attempt can
    // take up the same unpaid booking.
    onStep(purchase) {
      logStep(purchase, quoteId, booking, confirmedAt);
      // A booking that is closed, or never gets its order, can't be paid, so
      // the next attempt makes a new one.
      if (purchase.phase === 'ended' && ['noOrder', 'closed'].includes(purchase.end.is))
        dispatch(bookingsEnded(subject));
    },
    onQuoteExpired,
    // Taken for a booking that is confirmed without an order to pay. The rider goes straight to
    // the tickets.
    onWithoutPayment: () => leavePurchase(goToTickets),
  };
}
