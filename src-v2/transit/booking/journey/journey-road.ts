/*
 * Builds the purchase of a journey as a `Road`: steps that get subway permissions, confirm the
 * journey, look for its payment order, and finish when nothing is left to pay. Legs and chosen
 * tickets are joined by leg order, and both are fixed when the road is built. `authorize` has to
 * come before `confirmBooking`, because it fills the map of permissions that the confirmation
 * sends. `poll` counts its looks in the same closure, so the count belongs to one road and starts
 * at zero with the next.
 */
import type { JourneyInfoResp, LegInfo } from '@/api/entities/transit/journeys';
import { logEvent } from '@/app/analytics/log-event';
import { answerOf } from '@/app/http/answer-of';
import { logger } from '@/app/log/logger';
import type { LocationObject } from '@/app/session/places';
import { getBoolItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import { beginLead } from '@/design/toast/begin-lead';
import { selectMayBePaid } from '@/payments/orders/orders-slice';
import type { CreateOrderResp } from '@/payments/orders/payment-order';
import { generateProductSummary } from '@/payments/orders/product-summary';
import { ticketBookingApi } from '../../endpoints/booking-endpoints';
import type { JourneyConfirmReqElement } from '../../endpoints/booking-records';
import { reloadJourney } from '../../journey/changes/leg-changes';
import { legEnds } from '../../legs/leg-ends';
import { busExtrasOf } from '../../legs/leg-extras';
import { isLegCancelled } from '../../legs/leg-status';
import {
  categoryChoices,
  extractCategories,
  type LegCategorySelection,
} from '../../legs/passengers/selections';
import { totalsOf } from '../../legs/passengers/totals';
import { endPurchaseSearch, goToLiveJourney, leavePurchase } from '../../live/exits';
import { wayOutChosen } from '../../live/followed-journey';
import { screenTexts } from '../../live/screen-texts';
import { canBookLeg } from '../../tickets/ticket-status';
import type { Road } from '../purchase/run-purchase';
import { costsTheSame } from '../purchase/subject';
import { subjectOfLegs } from '../purchase/subject-of-legs';
import { firstUseOf, versionOf } from '../purchase/ticket-orders-slice';
import { authorize } from '../railway/authorize';
import { getSubwayBookingInput, isTicketLeg } from '../railway/subway-legs';
import { beginBought } from '../result/begin-bought';
import { collectTickets } from '../result/settle-order';
import { noteSkipped } from './skipped-rides';

const { multimodalJourneyIdConfirmPost, multimodalJourneyIdBookingPaymentStatusGet } =
  ticketBookingApi.endpoints;

/**
 * The two names by which the rider knows it, for the legs that are bought: the stops of a single
 * ticket, else the places of the search. On the way there is no search any more, and the first
 * and the last stop stand for it.
 */
function tripOf(bought: readonly LegInfo[]) {
  const { searchedSource, searchedStops } = store.getState().session;
  const nameOf = (place?: LocationObject | null) => place?.title || place?.formattedAddress || '';
  const from = legEnds(bought[0]).origin?.stop?.name?.trim();
  const to = legEnds(bought.at(-1)).destination?.stop?.name?.trim();
  const searched = { from: nameOf(searchedSource), to: nameOf(searchedStops.at(-1)) };
  // The search wins only when several legs are bought and it has a destination. Otherwise each end
  // falls back by itself, from the stop's name to the searched place, and to an empty string if
  // there is neither. With nothing bought, only the search can give the names.
  return bought.length > 1 && searched.to ? searched : { from: from || searched.from, to: to || searched.to };
}

/** After so many looks, an order of the same amount isn't the one before, but has been brought up to date. */
const LOOKS_AT_OLD_ORDER = 5;

interface JourneyOrder {
  journey: Pick<JourneyInfoResp, 'journeyId' | 'legs'>;
  /** The legs that tickets are bought for. With none, the journey just starts. */
  tickets: readonly LegCategorySelection[];
  /**
   * Keyed by leg order. It decides only for legs that aren't ticket legs: those are skipped
   * whenever `tickets` has nothing for them.
   */
  skippedLegOrders: Readonly<Record<number, boolean>>;
  onQuoteExpired(): unknown;
  planAnew?(): void;
  /**
   * The id of the journey that is given up, which is reported when this one is confirmed.
   */
  insteadOf?: string;
}

/** Confirms a journey, and buys its tickets with one payment. */
export function journeyRoad({
  journey: { journeyId, legs },
  tickets,
  skippedLegOrders,
  onQuoteExpired,
  planAnew,
  insteadOf,
}: JourneyOrder): Road {
  // Matches by leg order and not by object, so that `poll` can also ask about the legs of a newly
  // loaded journey.
  const ticketOf = (leg: LegInfo) => tickets.find(({ legOrder }) => legOrder === leg.order);
  const { amount } = totalsOf(tickets);
  // Stands for what is bought: the ticketed legs, their passengers and the amount. `isPayable`
  // compares orders with it, so a change in any of these makes another subject. Without tickets
  // the journey's id is enough.
  const subject =
    tickets.length > 0
      ? subjectOfLegs(legs.filter(ticketOf), leg => ticketOf(leg)?.selections, amount)
      : journeyId;
  const trip = tripOf(legs.filter(ticketOf));
  let looks = 0;
  // Keyed by the leg objects themselves, so `elementOf` has to be given the same `legs` that
  // `authorize` went through.
  const permissions = new Map<LegInfo, JourneyConfirmReqElement['crisSdkResponse']>();

  // An order whose version was first used for this subject can be paid at once. One first used for
  // a subject of the same cost is accepted from the sixth look on, when `looks` exceeds 5; at
  // another cost it is refused however long it stays. An order that may be paid already is refused
  // in each case.
  function isPayable(order: CreateOrderResp) {
    const first = firstUseOf(versionOf(order), subject);
    const isForThis = first === subject || (costsTheSame(first, subject) && looks > LOOKS_AT_OLD_ORDER);
    return isForThis && !selectMayBePaid(store.getState(), order.order_id);
  }

  // A ticket leg is booked exactly if it has a ticket here. For another leg an entry in
  // `skippedLegOrders` decides, even `false`, since `??` passes on only a missing one; then a
  // cancelled leg stays skipped. Categories are sent only if the leg itself lists some, and not
  // when its selection rests on a plain adult fare.
  const elementOf = (leg: LegInfo): JourneyConfirmReqElement => {
    const ticket = ticketOf(leg);
    return {
      journeyLegOrder: leg.order,
      skipBooking: isTicketLeg(leg) ? !ticket : (skippedLegOrders[leg.order] ?? isLegCancelled(leg)),
      crisSdkResponse: permissions.get(leg),
      categorySelectionReq: ticket && extractCategories(leg).length > 0 ? categoryChoices(ticket) : undefined,
    };
  };

  return {
    subject,
    routeCodes: legs.filter(ticketOf).flatMap(leg => busExtrasOf(leg)?.routeCode ?? []),
    amount,
    journeyId,
    async authorize() {
      // Asks for one subway leg after the other and stops at the first without permission, so that
      // `false` means at least one is lacking. With no subway ticket it is `true` at once.
      for (const leg of legs.filter(each => each.travelMode === 'Subway' && ticketOf(each))) {
        const input = getSubwayBookingInput(leg);
        permissions.set(leg, await authorize(input, journeyId));
        if (!permissions.get(leg)) return false;
      }
      return true;
    },
    async confirmBooking() {
      logger.logInfo(`Initiating journey confirmation for journey ${journeyId}`, 'BookingFlow');
      if (insteadOf) wayOutChosen(insteadOf, journeyId);
      // Sends an element for each leg, including those not to be booked, which `skipBooking`
      // marks.
      const body = { journeyConfirmReqElements: legs.map(elementOf), enableOffer: true as const };
      // `unwrap` throws when the request fails, so the skipped rides are noted only for a journey
      // that was confirmed.
      await dispatch(
        multimodalJourneyIdConfirmPost.initiate(
          { journeyId, isMockPayment: getBoolItem('IS_MOCK_PAYMENT'), body },
          { track: false },
        ),
      ).unwrap();
      // Keeps the orders whose entry is true, for `skipUnwanted` to act on later. An empty list is
      // noted too, and replaces an earlier one of the same journey.
      noteSkipped(
        journeyId,
        legs.flatMap(({ order }) => (skippedLegOrders[order] ? order : [])),
      );
      return { is: tickets.length > 0 ? 'waiting' : 'withoutPayment' };
    },
    async poll() {
      // Counted before the answer comes, so the first call judges its order with `looks` at 1.
      looks++;
      const { paymentOrder } = await answerOf(
        dispatch(multimodalJourneyIdBookingPaymentStatusGet.initiate({ journeyId }, { forceRefetch: true })),
      );
      const { status, sdkPayload: order } = paymentOrder ?? {};
      if (status === 'SUCCESS') {
        // This may be an earlier order, which paid for other legs.
        // The new one hasn't come while a leg lacks its ticket.
        const now = await reloadJourney(journeyId);
        const isMissing = now.legs.some(leg => ticketOf(leg) && canBookLeg(leg));
        return { is: isMissing ? 'waiting' : 'withoutPayment' };
      }
      // A refunded order can't be paid again, so the road goes on waiting for another.
      const wasRefunded = status === 'REFUND_PENDING' || status === 'REFUNDED';
      return order && !wasRefunded && isPayable(order) ? { is: 'payable', order } : { is: 'waiting' };
    },
    page: {
      source: 'journeyPayment',
      trip,
      summary: generateProductSummary({
        source: trip.from,
        destination: trip.to,
        totalPayableFare: amount,
        appName: store.getState().session.appName,
      }),
      adds: ['allowedAccountTypes', 'udf1', 'udf2'],
    },
    onStep: ({ phase }) => {
      if (phase === 'paying') logEvent('VR_USER_PAYMENT_PROCESS_PAYLOAD');
    },
    onQuoteExpired,
    planAnew,
    // Reached with tickets once `poll` finds none missing, and without any straight after the
    // confirmation. Tickets have to be collected first, and the search ends only if `lead` reports
    // success; a journey without them goes live at once.
    async onWithoutPayment() {
      const lead = beginLead();
      if (tickets.length > 0) {
        const isLed = lead(await collectTickets(journeyId), screenTexts.ShowTicket);
        return isLed && endPurchaseSearch();
      }
      beginBought({ journeyId, legs });
      leavePurchase(() => goToLiveJourney(journeyId));
    },
  };
}
