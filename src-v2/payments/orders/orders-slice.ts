import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { selectUserId } from '@/app/rider/user-selectors';
import { type AppState, addSlice, dispatch, purge, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { ordersOfEarlierRelease } from './earlier-orders';

export interface Order {
  orderId: string;
  /** The flow that sells it: "journeyPayment". */
  source: string;
  /** Names what is bought, so that the same isn't paid twice. */
  wish?: string;
  /** Where a ticket leads, so that its rider can tell it from another one. */
  trip?: { from: string; to: string };
  amount?: number;
  /** Set for a pass. */
  domainType?: string;
  /**
   * The open screen or planned journey that began it. A press there for the same is the same purchase;
   * anywhere else it is another one.
   */
  begunBy?: string;
  openedAt: number;
  /** Nothing where the backend hasn't told who the rider is: such an order ends with the session. */
  riderId?: string;
  /**
   * "toPay": the rider hasn't been to the bank with it, or was declined there. "withBank": it may be paid.
   * "left": so it may, but the rider no longer waits for it: they have said so, or read that no payment has
   * come in. "told": a toast has told them that what they bought is there, which they may have missed.
   * "seen": they have seen that it went through, but what they bought is still on its way.
   */
  stage: 'toPay' | 'withBank' | 'left' | 'told' | 'seen';
  stageSince: number;
  /**
   * The bank has told of no payment since the rider was there, or has declined it. That may still change for
   * a while.
   */
  isUnpaid?: boolean;
}
export type NewOrder = Pick<
  Order,
  'orderId' | 'source' | 'wish' | 'trip' | 'amount' | 'domainType' | 'begunBy'
>;
type OpenedOrder = Omit<Order, 'stage' | 'stageSince' | 'isUnpaid'>;

/** Whose an order is that is opened now. */
export const presentRider = (): string | undefined => selectUserId(store.getState());

/** No bank takes that long. By then the order has failed, or what it bought is out of date. */
const KEPT_MS = 24 * 60 * 60_000;
const NEWS_MS = 10 * 60_000;

/** By the server's clock, as all times of orders: the phone's may be put right in between. */
export const isLongAgo = ({ openedAt }: { openedAt: number }) => serverNow() - openedAt > KEPT_MS;

/** Some time after the news, choosing the same again is taken to mean another purchase. */
const isOldNews = ({ stage, stageSince }: Order) =>
  (stage === 'told' || stage === 'seen') && serverNow() - stageSince > NEWS_MS;

/**
 * The orders of this device, each until its rider has seen how it ended. They outlive a restart. One that may
 * be with the bank when its rider logs out is there again once they are back, and nobody else gets to see it.
 */
const ordersSlice = createSlice({
  name: 'orders',
  initialState: { list: [] as Order[] },
  reducers: {
    /** Takes the place of an earlier order of the same purchase. Opened again, an order keeps its stage. */
    orderOpened: {
      prepare: (order: NewOrder): { payload: OpenedOrder } => ({
        payload: { ...order, riderId: presentRider(), openedAt: serverNow() },
      }),
      reducer(state, { payload }: PayloadAction<OpenedOrder>) {
        const { orderId, source, wish, begunBy, riderId, openedAt } = payload;
        const {
          stage = 'toPay',
          stageSince = openedAt,
          isUnpaid,
        } = state.list.find(order => order.orderId === orderId) ?? {};
        const isReplaced = (order: Order) =>
          order.orderId === orderId ||
          (order.source === source &&
            order.wish === wish &&
            order.begunBy === begunBy &&
            order.riderId === riderId);
        state.list = state.list.filter(order => !isReplaced(order) && !isLongAgo(order));
        state.list.push({ ...payload, stage, stageSince, isUnpaid });
      },
    },
    orderReached: {
      prepare: (orderId: string, stage: Order['stage']) => ({
        payload: { orderId, stage, stageSince: serverNow() },
      }),
      reducer(state, { payload }: PayloadAction<Pick<Order, 'orderId' | 'stage' | 'stageSince'>>) {
        const order = state.list.find(({ orderId }) => orderId === payload.orderId);
        if (!order) return;
        Object.assign(order, payload);
        if (payload.stage === 'withBank') order.isUnpaid = false;
      },
    },
    /** What the backend has said of the payment. */
    paymentHeard(state, { payload }: PayloadAction<Required<Pick<Order, 'orderId' | 'isUnpaid'>>>) {
      const order = state.list.find(({ orderId }) => orderId === payload.orderId);
      if (order) order.isUnpaid = payload.isUnpaid;
    },
    /** The rider knows how the order ended. */
    forgetOrder(state, { payload }: PayloadAction<string>) {
      state.list = state.list.filter(({ orderId }) => orderId !== payload);
    },
    takenOver(state, { payload }: PayloadAction<Order[]>) {
      state.list = payload;
    },
  },
  extraReducers: builder =>
    builder.addCase(purge, state => {
      state.list = state.list.filter(order => order.riderId && !isLongAgo(order));
    }),
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof ordersSlice> {}
}
const earlier = ordersOfEarlierRelease();
addSlice(ordersSlice, {
  saved: { version: 1, isSharedByTabs: true },
  keptByLogout: ['list'],
  vital: ['list'],
});
if (earlier.length > 0) dispatch(ordersSlice.actions.takenOver(earlier));

export const { orderOpened, orderReached, paymentHeard, forgetOrder } = ordersSlice.actions;

export const isOwnOrder = (state: AppState, { riderId }: Pick<Order, 'riderId'>) =>
  !riderId || riderId === selectUserId(state);

/** The rider's orders, the newest last: all of them, or those of the given flows. */
export const ordersOf = (state: AppState, sources?: readonly string[]) =>
  state.orders.list.filter(
    order =>
      isOwnOrder(state, order) &&
      !isLongAgo(order) &&
      !isOldNews(order) &&
      (!sources || sources.includes(order.source)),
  );

export const mayBePaid = ({ stage }: Order) => stage === 'withBank' || stage === 'left';

/** Whether the bank has the payment, as far as anybody knows. One that has yet to be made may still be paid. */
export const isWithBank = (order: Order) => mayBePaid(order) && !order.isUnpaid;

const PAGE_LASTS_MS = 20 * 60_000;
/** The bank's page can be paid for a while after it was closed, as in the bank's own app. */
export const isPagePayable = ({ stageSince }: Order) => serverNow() - stageSince <= PAGE_LASTS_MS;

/** Whether an order has been at the bank, so that it mustn't be paid unasked. */
export const selectMayBePaid = (state: AppState, orderId: string) =>
  state.orders.list.some(order => order.orderId === orderId && mayBePaid(order));

/** Whether this device has offered an order for payment, and the rider hasn't taken it to the bank since. */
export const selectIsToPay = (state: AppState, orderId: string) =>
  state.orders.list.some(order => order.orderId === orderId && order.stage === 'toPay');

/**
 * Whether the rider has taken another order for the same to the bank since this one
 * was opened, as in another tab.
 */
export function selectIsPaidElsewhere({ orders }: AppState, orderId: string) {
  const own = orders.list.find(order => order.orderId === orderId);
  const isSameWish = (order: Order) =>
    order !== own && order.wish === own?.wish && order.riderId === own?.riderId;
  return (
    !!own?.wish &&
    orders.list.some(
      order => isSameWish(order) && order.stage === 'withBank' && order.stageSince > own.openedAt,
    )
  );
}

/**
 * The flow's order that may be paid. One that finds an order here asks how it
 * stands instead of ordering anew.
 */
export const selectOpenOrderId = (state: AppState, source: string) =>
  ordersOf(state, [source]).findLast(mayBePaid)?.orderId;

/** Whether the bank has a payment of the rider's. */
export const selectIsPaymentOpen = (state: AppState) => ordersOf(state).some(isWithBank);
