import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import { useWindowDimensions } from 'react-native';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { isInNeed } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { type AppState, addSlice } from '@/app/store/store';
import { isDriverOverdue } from '@/booking/booking-kind';
import { selectBookingDetailsWithId } from '@/booking/store/booking-selectors';
import { selectAppConfig } from '@/config/selectors';
import { SMALL_PHONE_HEIGHT } from '@/design/layout/screen-metrics';
import { selectIsDriverWaiting, selectPillRoom } from '@/ride/trip/pill/pill-shape';
import type { HomePromoCard } from './promo-card';

/** What can stand above "Where are you going?", and how high each is. */
interface Heights {
  plain: number;
  card: number;
}

/**
 * The card around "Where are you going?". What chooses it loads after the home
 * screen, which only reads it here.
 */
const homeCardSlice = createSlice({
  name: 'homeCard',
  initialState: {
    shown: null as HomePromoCard | null,
    /** Whether there is a card is known. */
    isChosen: false,
    heights: { plain: 0, card: 0 } as Heights,
  },
  reducers: {
    homeCardChosen(state, { payload }: PayloadAction<HomePromoCard | null>) {
      state.shown = payload;
      state.isChosen = true;
    },
    homeCardMeasured(state, { payload }: PayloadAction<Partial<Heights>>) {
      Object.assign(state.heights, payload);
    },
  },
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof homeCardSlice> {}
}
addSlice(homeCardSlice);

export const { homeCardChosen, homeCardMeasured } = homeCardSlice.actions;

/** Reads what depends on the card, which in turn depends on the window's height. */
export function useHomeCard<Value>(select: (state: AppState, windowHeight: number) => Value) {
  const { height } = useWindowDimensions();
  return useAppSelector(state => select(state, height));
}

function isRideUncertain(state: AppState, bookingId: string) {
  const booking = selectBookingDetailsWithId(state, bookingId);
  return !!booking && isDriverOverdue(booking);
}

/**
 * Matters more than any offer: a driver waits at the pickup, a friend has raised an alarm, or a
 * booked ride may have no driver.
 */
const selectIsUrgent = (state: AppState) =>
  selectIsDriverWaiting(state) ||
  state.session.sosFollowers.some(isInNeed) ||
  selectActiveBookingIds(state).some(id => isRideUncertain(state, id));

/**
 * None while something urgent stands on home. None on a small phone during a ride either: below a card, the
 * ride's pill would cover "Where are you going?".
 */
export function selectHomeCard(state: AppState, windowHeight: number) {
  const hasNoRoom = windowHeight < SMALL_PHONE_HEIGHT && selectPillRoom(state) > 0;
  return hasNoRoom || selectIsUrgent(state) ? null : state.homeCard.shown;
}

/** How much higher the home sheet stands because of its card, so that nothing below the card has to move. */
export function selectHomeCardRise(state: AppState, windowHeight: number) {
  const { plain, card } = state.homeCard.heights;
  return selectHomeCard(state, windowHeight) && card ? Math.max(0, card - plain) : 0;
}

/**
 * Whether the home sheet is as high as it will be, or on its way there. The home for all
 * ways of travelling has no card.
 */
export const selectIsHomeCardSettled = (state: AppState, windowHeight: number) =>
  selectAppConfig(state).appType === 'multimodal' ||
  (state.homeCard.isChosen && (!selectHomeCard(state, windowHeight) || state.homeCard.heights.card > 0));
