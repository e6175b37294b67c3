import type { ComponentType } from 'react';
import { quietly } from '@/app/async/quietly';
import type { BottomSheetStage } from '@/app/session/session-enums';
import { getEstimatesSnapPoints } from '@/ride/search/map/estimates-sheet-stops';
import { HomeStage } from './sheet/HomeStage';
import type { HandleKind } from './sheet/sheet-handles';
import { contents, profiled } from './stage-contents';

/** What the height of the sheet depends on. */
interface SheetScreen {
  height: number;
  top: number;
  isScreenReaderOn: boolean;
  /** The search found one ride option only. */
  isSingleEstimate: boolean;
  homeSnapPoints: readonly (number | string)[];
}

export interface StageRow {
  /** Exists only while the sheet is at the stage. */
  Content?: ComponentType;
  preload?(): void;
  /** Where riders usually go from here: it is loaded meanwhile. */
  next?: BottomSheetStage;
  /** Points or shares of the screen's height. Without them the sheet is as high as its contents. */
  snapPoints?(screen: SheetScreen): readonly (number | string)[] | undefined;
  handle: HandleKind;
  /** What screen readers are told. */
  announcement: string;
  hasTabBar?: boolean;
}

/** The sheet leaves the back button free, also on phones without a notch. */
const BACK_BUTTON_TOP = 24;

/**
 * A search for a driver, or its end. It has no room for the cards of held
 * tickets, which get a button above it.
 */
const searchContents: typeof contents = (load, name) =>
  contents(() => {
    void quietly('No way to the tickets:', () => import('./held/held-at-hand'));
    return load();
  }, name);

export const stageTable: Record<BottomSheetStage, StageRow> = {
  Home: {
    Content: profiled('HomeSheetComponent', HomeStage),
    snapPoints: ({ isScreenReaderOn, homeSnapPoints }) => (isScreenReaderOn ? ['70%'] : homeSnapPoints),
    handle: 'home',
    announcement: 'Home Screen',
    next: 'Search',
    hasTabBar: true,
  },
  Search: {
    ...contents(async () => (await import('./sheet/SearchStage')).SearchStage, 'SearchModal'),
    snapPoints: () => ['100%'],
    handle: 'none',
    announcement: 'Location Search Screen',
    next: 'ConfirmPickup',
  },
  ConfirmPickup: {
    ...contents(async () => (await import('./sheet/ConfirmPickupStage')).ConfirmPickupStage, 'ConfirmPickup'),
    handle: 'fixed-banner',
    announcement: 'Confirm pickup location screen',
    next: 'ChooseRide',
  },
  ChooseRide: {
    ...contents(async () => {
      const { ChooseRideStage, loadChooseRideDesign } = await import('./sheet/ChooseRideStage');
      await loadChooseRideDesign();
      return ChooseRideStage;
    }),
    snapPoints({ isScreenReaderOn, isSingleEstimate, height, top }) {
      if (isSingleEstimate) return undefined;
      return isScreenReaderOn ? ['90%'] : getEstimatesSnapPoints(height, Math.max(top, BACK_BUTTON_TOP));
    },
    handle: 'banner',
    announcement: 'Confirm your ride Screen',
    next: 'LookingForRides',
  },
  LookingForRides: {
    ...searchContents(async () => {
      // The screen of the ride comes next, in another tab.
      void import('@/ride/trip/RideConfirmed').catch(() => undefined);
      return (await import('@/ride/booking/looking/LookingForRides')).LookingForRides;
    }, 'LookingForRides'),
    handle: 'grab-bar',
    announcement: 'Searching for Driver Screen',
  },
  SelectQuote: {
    ...searchContents(
      async () => (await import('@/ride/booking/quotes/QuoteSelectionFlow')).QuoteSelectionFlow,
    ),
    snapPoints: () => ['87%'],
    handle: 'banner',
    announcement: '',
  },
  SearchErrorStates: {
    ...searchContents(
      async () => (await import('@/ride/booking/search-end/SearchErrorStates')).SearchErrorStates,
    ),
    handle: 'grab-bar',
    announcement: '',
  },
  UniversalSearch: {
    ...contents(
      async () => (await import('@/transit/search/universal/UniversalSearchFlow')).UniversalSearchFlow,
      'UniversalSearch',
    ),
    snapPoints: () => ['100%'],
    handle: 'none',
    announcement: 'Universal Search Screen',
  },
  IntercitySearchDetails: {
    ...contents(
      async () => (await import('@/ride/later/intercity/IntercityStage')).IntercityStage,
      'IntercitySearchDetails',
    ),
    next: 'ChooseRide',
    snapPoints: () => ['100%'],
    handle: 'none',
    announcement: 'Intercity Driver search Screen',
  },
  RetryBoostedSearch: {
    ...searchContents(
      async () => (await import('@/ride/booking/search-end/RetryBoostedSearch')).RetryBoostedSearch,
    ),
    handle: 'grab-bar',
    announcement: '',
  },
  ChooseTripMode: {
    ...contents(async () => (await import('@/ride/pickup-gates/ChooseTripModeFlow')).ChooseTripModeFlow),
    handle: 'fixed-banner',
    announcement: 'Select a pickup option',
    next: 'LookingForRides',
  },
};
