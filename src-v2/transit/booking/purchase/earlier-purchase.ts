import type { JourneyInfoResp } from '@/api/entities/transit/journeys';
import { deadline } from '@/app/async/deadline';
import { quietly } from '@/app/async/quietly';
import { dispatch, store } from '@/app/store/store';
import { standingOf } from '@/payments/orders/follow-order';
import type { OrderPayment } from '@/payments/orders/order-status';
import { forgetOrder, isPagePayable, mayBePaid, type Order } from '@/payments/orders/orders-slice';
import { reloadJourney } from '../../journey/changes/leg-changes';
import { getCachedJourneyInfoFromMMKV } from '../../tickets/offline-tickets';
import { getLegTicketStatus, getTicketStatus, isTicketGood } from '../../tickets/ticket-status';
import { type Subject, sharesRide } from './subject';
import { coveredByTickets } from './subject-of-legs';
import { selectOpenTicketOrders } from './ticket-orders-slice';

/** What a rider is about to buy. */
export interface Wanted {
  /** All that it is for. */
  subject: Subject;
  /** Of the buses. On another line, a ticket for a longer ride isn't good. */
  routeCodes: readonly string[];
  /** The planned journey whose rides are sold. Wherever it is opened, its purchase is the same. */
  journeyId?: string;
}

/** A purchase of a ride that is chosen once more. */
export interface EarlierPurchase {
  /** Whose end its rider hasn't seen. */
  orderId?: string;
  /** Else the ticket that came of it. */
  journeyId?: string;
  /** The bank hasn't confirmed it. */
  isUnderWay?: boolean;
  /**
   * Pressed again on the same open screen, it is the same purchase, until the rider has heard how it ended.
   */
  isThisOne?: boolean;
  /**
   * It took the rides of the very journey that is on screen. They are sold once, so
   * another ticket needs a new plan.
   */
  usedPlan?: boolean;
}

/** A rider who wants to buy doesn't wait longer to be asked about what they have. */
const LOADED_WITHIN_MS = 8000;

const loadJourney = (id: string) =>
  quietly('The ticket was not loaded:', () => deadline(LOADED_WITHIN_MS, () => reloadJourney(id)));

/** Whether what an order has bought can still be used. One that can't be looked at may be good. */
async function isStillGood({ domainType }: Order, { domainEntityId }: OrderPayment) {
  if (domainType || !domainEntityId) return true;
  const journey = await loadJourney(domainEntityId);
  return !journey || isTicketGood(getTicketStatus(journey));
}

/**
 * The app was closed while the rider was at their bank, and the backend hasn't heard from it. A
 * ticket's order is the same one when it is bought again, but a pass gets a new one, which
 * would be paid beside the first.
 */
const mayBePaidTwice = (order: Order) =>
  !!order.domainType && order.stage === 'withBank' && isPagePayable(order);

/**
 * The orders for a ride of this purchase that are with the bank or have brought what can still be used, but
 * whose end the rider hasn't seen. Those that are found to be over are forgotten.
 */
async function findOpenOrders(subject: Subject) {
  const orders = selectOpenTicketOrders(store.getState()).filter(({ wish }) =>
    sharesRide(wish ?? '', subject),
  );
  const open: (Order & Pick<EarlierPurchase, 'isUnderWay'>)[] = [];
  for (const order of orders) {
    const standing = await standingOf(order.orderId);
    if (standing.is === 'notKnown') throw standing.error;
    const isUnderWay =
      standing.is === 'underWay' ||
      (standing.is === 'unpaid' && !standing.wasDeclined && mayBePaidTwice(order));
    if (isUnderWay || (standing.is === 'bought' && (await isStillGood(order, standing.payment))))
      open.push({ ...order, isUnderWay });
    else dispatch(forgetOrder(order.orderId));
  }
  return open;
}

/** The id of an earlier order for the same that is with the bank, or was paid without its rider knowing. */
export const findPaidOrder = async (subject: Subject, isSame: (order: Order) => boolean = () => true) =>
  (await findOpenOrders(subject)).find(isSame)?.orderId;

const holdsTicketFor = ({ subject, routeCodes }: Wanted, { legs, journeyStatus }: JourneyInfoResp) =>
  sharesRide(
    subject,
    coveredByTickets(
      legs.filter(leg => isTicketGood(getLegTicketStatus(leg, journeyStatus))),
      routeCodes,
    ),
  );

/**
 * The journey on this device that has a ticket for a ride of this purchase. It may have been used elsewhere.
 */
async function findHeldTicket(wanted: Wanted) {
  for (const held of getCachedJourneyInfoFromMMKV().filter(journey => holdsTicketFor(wanted, journey))) {
    const now = await loadJourney(held.journeyId);
    if (!now || holdsTicketFor(wanted, now)) return held.journeyId;
  }
  return undefined;
}

/** A purchase of the same ride that the rider may have forgotten, or that goes on. */
export async function findEarlier(wanted: Wanted, begunBy: string): Promise<EarlierPurchase | undefined> {
  const { subject, journeyId: plannedId } = wanted;
  const orders = await findOpenOrders(subject);
  const isThisOne = (order: Order) => order.begunBy === begunBy && order.wish === subject && mayBePaid(order);
  const order = orders.find(isThisOne) ?? orders.at(0);
  const journeyId = order ? undefined : await findHeldTicket(wanted);
  if (!order && !journeyId) return undefined;
  const usedPlan =
    !!plannedId &&
    (orders.some(each => each.isUnderWay && each.begunBy === plannedId) ||
      getCachedJourneyInfoFromMMKV().some(
        held => held.journeyId === plannedId && holdsTicketFor(wanted, held),
      ));
  return {
    orderId: order?.orderId,
    journeyId,
    isUnderWay: order?.isUnderWay,
    isThisOne: !!order && isThisOne(order),
    usedPlan,
  };
}
