import { type ComponentType, lazy } from 'react';
import type { BottomSheetStage } from '@/app/session/session-enums';
import { getEstimatesSnapPoints } from '@/ride/search/sheet/estimates-sheet-stops';

/** What the height of the sheet depends on. */
export interface SheetScreen {
  height: number;
  top: number;
  bottom: number;
  /** The last height that the contents of the stage reported. */
  reportedHeight: number;
  isScreenReaderOn: boolean;
  homeSnapPoints: readonly (number | string)[];
}

export interface StageRow {
  /** Loaded when the sheet first comes to the stage; it exists only while the sheet is there. */
  Content?: ComponentType;
  /** Points or shares of the screen's height. Without them the sheet is as high as its contents. */
  snapPoints?(screen: SheetScreen): readonly (number | string)[];
  handle: 'grab-bar' | 'none';
  /** What screen readers are told. */
  announcement: string;
  hasTabBar?: boolean;
}

const stage = (load: () => Promise<ComponentType>) => lazy(async () => ({ default: await load() }));

export const stageTable: Record<BottomSheetStage, StageRow> = {
  Home: {
    Content: stage(async () => (await import('./sheet/HomeSheetComponent')).HomeSheetComponent),
    snapPoints: ({ isScreenReaderOn, homeSnapPoints }) => (isScreenReaderOn ? ['70%'] : homeSnapPoints),
    handle: 'grab-bar',
    announcement: 'Home Screen',
    hasTabBar: true,
  },
  Search: {
    Content: stage(async () => (await import('@/places/search/SearchModalFlow')).SearchModalFlow),
    snapPoints: () => ['100%'],
    handle: 'none',
    announcement: 'Location Search Screen',
  },
  ConfirmPickup: {
    Content: stage(async () => (await import('@/places/confirm-pickup/ConfirmPickup')).ConfirmPickup),
    handle: 'none',
    announcement: 'Confirm pickup location screen',
  },
  ChooseRide: {
    snapPoints: ({ isScreenReaderOn, height, top }) =>
      isScreenReaderOn ? ['90%'] : getEstimatesSnapPoints(height, top),
    handle: 'grab-bar',
    announcement: 'Confirm your ride Screen',
  },
  LookingForRides: { handle: 'none', announcement: 'Searching for Driver Screen' },
  SelectQuote: { snapPoints: () => ['87%'], handle: 'grab-bar', announcement: '' },
  SearchErrorStates: { handle: 'none', announcement: '' },
  UniversalSearch: {
    snapPoints: () => ['100%'],
    handle: 'none',
    announcement: 'Universal Search Screen',
  },
  IntercitySearchDetails: {
    snapPoints: () => ['100%'],
    handle: 'none',
    announcement: 'Intercity Driver search Screen',
  },
  RetryBoostedSearch: { handle: 'none', announcement: '' },
  ChooseTripMode: { handle: 'none', announcement: '' },
};
