import { createAction } from '@reduxjs/toolkit';
import { type AppState, store } from '../store/store';
import type { BottomSheetStage } from './session-enums';

interface Asked {
  searchId: string | null;
}

interface Ended extends Asked {
  /** The token of the rider whose search it was. */
  userToken: string | null;
  /** Nobody has come, and the rider can go on with the same search. */
  hasExpired: boolean;
}

/** The life of a search for a driver. Several slices follow it, so it belongs to none. */
export const driverSearch = {
  asked: createAction<Asked>('driverSearch/asked'),
  /** The request has its answer, whatever that says. */
  answered: createAction<Asked>('driverSearch/answered'),
  /**
   * Nobody is waited for any more. From here on the trip can change again. `endDriverSearch` dispatches it.
   */
  ended: createAction<Ended>('driverSearch/ended'),
};

/** The stages of the home sheet that show a search for a driver. */
const searchStages: Partial<Record<BottomSheetStage, 'goes on' | 'is over'>> = {
  LookingForRides: 'goes on',
  SelectQuote: 'goes on',
  // Nobody has come, or the ride was cancelled. The rider may ask once more, or turn to something else.
  RetryBoostedSearch: 'is over',
  SearchErrorStates: 'is over',
};

/** Whether the home sheet waits for a driver, or for the rider's choice among drivers. */
export const isWaitingForDriver = (stage: BottomSheetStage) => searchStages[stage] === 'goes on';

/** Whether the rider sees a search for a driver, or its end, in place of home and its cards. */
export const isSearchInFront = ({ session }: AppState, front: string) =>
  !!searchStages[session.bottomSheetStage] && ['homeTab_homeScreen', 'homeScreen'].includes(front);

/** Whether the home sheet tells that a search for a driver has ended without one. */
export const isSearchOver = (stage: BottomSheetStage) => searchStages[stage] === 'is over';

/**
 * Whether a driver is being looked for, or will be once the backend has answered. That goes on
 * wherever the rider looks meanwhile, and its trip stays as it is (`held-trip.ts`). So ask this only
 * to show the rider something else.
 */
export const isSearchRunning = () => store.getState().session.isSearchRunning;
