/*
 * Turns the saved ticket, event and open-order slices of an earlier release into the one list of
 * orders used now. Listed orders come first, since they carry details; ids known only from
 * `openOrders` are added after them. Saved data is read as unknown, and fields of the wrong type
 * are dropped.
 */
import { fieldsOf } from '@/api/codec/decoder';
import { readSavedState } from '@/app/store/saved-state';
import { serverNow } from '@/app/time/each-second';
import type { Order } from './orders-slice';

const listOf = (value: unknown) => (Array.isArray(value) ? value.map(fieldsOf) : []);
const textOf = (value: unknown) => (typeof value === 'string' ? value : undefined);
const numberOf = (value: unknown) => (typeof value === 'number' ? value : undefined);

/**
 * The orders that an earlier release has left on the device, in three slices. They are taken over once, and
 * their copies stay, in case that release comes back.
 */
export function ordersOfEarlierRelease(): Order[] {
  // Once the present slice has been saved, the old copies must not bring back orders that it has
  // since dealt with.
  if (readSavedState('orders')) return [];
  const open = fieldsOf(readSavedState('openOrders'));
  const sources = Object.entries(fieldsOf(open.bySource));
  // `bySource` maps a source to its order id, so it is searched backwards. What it says wins over
  // the source assumed from the slice.
  const sourceOf = (orderId: string) => sources.find(([, id]) => id === orderId)?.[0];
  const riders = fieldsOf(open.riders);

  const listed = [
    ...listOf(readSavedState('ticketOrders')?.open).map(order => ({ order, source: 'frfsPayment' })),
    ...listOf(readSavedState('eventOrders')?.open).map(order => ({ order, source: 'eventTicket' })),
  ];
  const orders = listed.flatMap(({ order, source }): Order[] => {
    const orderId = textOf(order.orderId);
    if (!orderId) return [];
    const openedAt = numberOf(order.openedAt) ?? serverNow();
    // An order opened at 100 and collected at 250 becomes "told" since 250. With neither time it
    // is "withBank" since 100.
    const toldAt = numberOf(order.collectedAt) ?? numberOf(order.toldAt);
    return [
      {
        orderId,
        source: sourceOf(orderId) ?? source,
        wish: textOf(order.tripKey) ?? textOf(order.wish),
        amount: numberOf(order.amount),
        domainType: textOf(order.domainType),
        openedAt,
        riderId: textOf(order.riderId),
        stage: toldAt ? 'told' : 'withBank',
        stageSince: toldAt ?? openedAt,
      },
    ];
  });
  const others = sources.flatMap(([source, id]): Order[] => {
    const orderId = textOf(id);
    // Skips ids that the richer lists have already given.
    if (!orderId || orders.some(order => order.orderId === orderId)) return [];
    const now = serverNow();
    const riderId = textOf(riders[orderId]);
    return [{ orderId, source, riderId, openedAt: now, stage: 'withBank', stageSince: now }];
  });
  return [...orders, ...others];
}
