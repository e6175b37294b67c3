import { createSlice, type PayloadAction } from '@reduxjs/toolkit';
import type { JourneyData } from '@/api/entities/transit/transit-options';
import { type AppState, addSlice } from '@/app/store/store';

/** The kinds of bus that riders choose among, and the backend's service tiers that each stands for. */
export const BUS_TYPES = [
  { name: 'Ordinary', value: 'ordinary', tiers: ['ORDINARY', 'NON_AC'] },
  { name: 'Deluxe', value: 'deluxe', tiers: ['SPECIAL', 'EXECUTIVE'] },
  { name: 'Express', value: 'express', tiers: ['EXPRESS'] },
  { name: 'AC', value: 'ac', tiers: ['AC'] },
] as const;

/** Whether riders take two service tiers for the same kind of bus. */
export const isSameBusType = (tier: string, another: string) =>
  BUS_TYPES.some(
    ({ tiers }: { tiers: readonly string[] }) => tiers.includes(tier) && tiers.includes(another),
  );

export type BusType = (typeof BUS_TYPES)[number]['value'];

const initialState = { chosen: BUS_TYPES.map(({ value }): BusType => value) };

const busTypesSlice = createSlice({
  name: 'busTypes',
  initialState,
  reducers: {
    chooseBusTypes(state, { payload }: PayloadAction<BusType[]>) {
      state.chosen = payload;
    },
  },
});

declare module '@/app/store/store' {
  interface AppState {
    busTypes: typeof initialState;
  }
}

addSlice(busTypesSlice, { saved: { version: 1 } });

export const { chooseBusTypes } = busTypesSlice.actions;
export const selectBusTypes = (state: AppState) => state.busTypes.chosen;

/**
 * Leaves out the journeys that need a kind of bus which the rider has turned down, unless no other is left.
 */
export function withChosenBuses(journeys: readonly JourneyData[], chosen: readonly BusType[]) {
  const unwanted = BUS_TYPES.flatMap(({ value, tiers }): readonly string[] =>
    chosen.includes(value) ? [] : tiers,
  );
  const fitting = journeys.filter(({ journeyLegs }) =>
    journeyLegs.every(
      ({ journeyMode, serviceTypes }) =>
        // Trains and metros have classes of the same names.
        journeyMode !== 'Bus' || !serviceTypes?.length || serviceTypes.some(tier => !unwanted.includes(tier)),
    ),
  );
  return fitting.length > 0 ? fitting : journeys;
}
