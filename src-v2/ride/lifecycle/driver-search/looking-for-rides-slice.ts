import { createSlice, type PayloadAction, type WithSlice } from '@reduxjs/toolkit';
import type { QuoteAPIEntity } from '@/api/entities/rides/quotes';
import type { BatchConfig } from '@/api/entities/rides/rides';
import { driverSearch } from '@/app/session/driver-search';
import { rideOpened } from '@/app/session/ride-opened';
import { type AppState, addSlice, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import type { Boost } from '../../search/record/search-record';
import type { SearchSeed } from './search-seed';

/** What the rider puts together to be found sooner, before it is sent. */
export interface BoostDraft {
  selectedPricingItemIds: readonly string[];
  tipAmount?: number;
  /** The options for which drivers are asked now. */
  baselinePricingItemIds: readonly string[];
  /** The vehicles that the rider has ticked or unticked. With any, suggestions don't change the draft. */
  pressedIds: readonly string[];
}

interface LookingForRidesState {
  phase: 'idle' | 'searching' | 'assigned' | 'expired' | 'boosted';
  seed: SearchSeed | null;
  boostDraft: BoostDraft;
  /** When drivers are asked, as the backend plans it. */
  batchConfig?: BatchConfig;
  /** The offers that drivers made, for riders who choose among them. */
  quotes?: readonly QuoteAPIEntity[];
  /** The rider gives the search up, and the backend has yet to agree. */
  isCancelling?: boolean;
  /** The rider has given the search up, also if nobody knows yet whether the backend has heard of it. */
  isGivenUp?: boolean;
  /** When the rider's last try to give it up had ended without an answer, by the server's clock. */
  cancelLostAt?: number;
  /** When the rider closed the boost card without a change. */
  editClosedAt?: number;
}

const EMPTY_BOOST_DRAFT: BoostDraft = {
  selectedPricingItemIds: [],
  baselinePricingItemIds: [],
  pressedIds: [],
};
const LOOKING_FOR_RIDES_INITIAL_STATE: LookingForRidesState = {
  phase: 'idle',
  seed: null,
  boostDraft: EMPTY_BOOST_DRAFT,
};

type Ids = readonly string[];
const isSameList = (a: Ids, b: Ids) => a.length === b.length && a.every((id, index) => id === b[index]);

const toPhase = (phase: LookingForRidesState['phase']) => (state: LookingForRidesState) => {
  state.phase = phase;
};
const replaceIds =
  (field: 'selectedPricingItemIds' | 'baselinePricingItemIds') =>
  ({ boostDraft }: LookingForRidesState, { payload }: PayloadAction<Ids>) => {
    if (!isSameList(boostDraft[field], payload)) boostDraft[field] = payload;
  };

const lookingForRidesSlice = createSlice({
  name: 'lookingForRides',
  initialState: () => LOOKING_FOR_RIDES_INITIAL_STATE,
  reducers: {
    searchStarted(_, { payload: seed }: PayloadAction<SearchSeed>): LookingForRidesState {
      const ids = seed.selectedPricingItems.map(({ id }) => id);
      const boostDraft = {
        selectedPricingItemIds: ids,
        tipAmount: seed.customerTip,
        baselinePricingItemIds: ids,
        pressedIds: [],
      };
      return { phase: 'searching', seed, boostDraft };
    },
    searchAnswered(state, { payload }: PayloadAction<Pick<LookingForRidesState, 'batchConfig' | 'quotes'>>) {
      Object.assign(state, payload);
    },
    searchCancelling(state, { payload }: PayloadAction<boolean>) {
      state.isCancelling = payload;
      state.isGivenUp ||= payload;
      if (payload) state.cancelLostAt = undefined;
    },
    cancellationLost(state) {
      if (state.isCancelling) state.cancelLostAt = serverNow();
    },
    searchExpired: toPhase('expired'),
    searchBoosted: toPhase('boosted'),
    searchReset: () => LOOKING_FOR_RIDES_INITIAL_STATE,
    boostVehiclesSelected: replaceIds('selectedPricingItemIds'),
    boostBaselineSynced: replaceIds('baselinePricingItemIds'),
    boostVehiclePressed({ boostDraft }, { payload }: PayloadAction<string>) {
      boostDraft.pressedIds = [...boostDraft.pressedIds, payload];
    },
    boostRestored(state, { payload: { itemIds, tip } }: PayloadAction<Boost>) {
      const ids = [...itemIds];
      state.boostDraft = {
        selectedPricingItemIds: ids,
        baselinePricingItemIds: ids,
        pressedIds: ids,
        tipAmount: tip,
      };
    },
    editClosed(state, { payload }: PayloadAction<number>) {
      state.editClosedAt = payload;
    },
    boostTipSelected({ boostDraft }, { payload }: PayloadAction<number | undefined>) {
      boostDraft.tipAmount = payload;
    },
  },
  extraReducers: builder =>
    builder
      .addCase(driverSearch.ended, (state, { payload }) =>
        payload.hasExpired ? { ...state, phase: 'expired' } : LOOKING_FOR_RIDES_INITIAL_STATE,
      )
      .addCase(rideOpened, (state, { payload }) => {
        if (!payload.searchedWith) return;
        state.phase = 'assigned';
        // Should the driver give the ride back, others are asked at another time.
        state.batchConfig = undefined;
      }),
});

declare module '@/app/store/store' {
  interface AppState extends WithSlice<typeof lookingForRidesSlice> {}
}
addSlice(lookingForRidesSlice);

export const lookingForRidesActions = lookingForRidesSlice.actions;

export const selectLookingForRides = ({ lookingForRides }: AppState) => lookingForRides;
export const selectSearchPhase = (state: AppState) => state.lookingForRides.phase;
export const selectSearchSeed = (state: AppState) => state.lookingForRides.seed;
export const selectBoostDraft = (state: AppState) => state.lookingForRides.boostDraft;
export const getLookingForRidesState = () => selectLookingForRides(store.getState());
