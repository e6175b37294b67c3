import type { ComponentType } from 'react';
import type { ChooseRideAction } from '../../search/cards/choose-ride-action';
import type { RideOption } from '../../search/flow/use-ride-options';
import type { PricingItem } from '../../search/pricing/pricing-item';
import type { RideSchedule } from '../../search/time/schedule-for';
import type { ConfirmControl } from '../confirm/use-confirm-choice';

export type ChooseRideState =
  'loading' | 'options' | 'refreshing' | 'stale' | 'none' | 'failed' | 'offline' | 'tooLate';

/** Given when journeys by public transport stand among the rides. */
export interface TransitAmongRides {
  isOnTop: boolean;
  /** A journey is chosen, and no ride. */
  isChosen: boolean;
  Journeys: ComponentType<{ isSearching: boolean }>;
  /** Leads on with the chosen journey. */
  JourneyFooter: ComponentType;
}

/** What the flow hands to either design of the choice of ride. */
export interface ChooseRideViewProps {
  state: ChooseRideState;
  /** There is only one option. The sheet is then as high as its contents. */
  isSingleEstimate: boolean;
  options: readonly RideOption[];
  chosen: readonly PricingItem[];
  chosenName?: string;
  /** How many options stand before the chosen one. */
  ridesAbove: number;
  schedule: RideSchedule;
  /** Metres and seconds. */
  trip?: { distance: number; duration?: number };
  transit?: TransitAmongRides;
  selectedOfferId?: string | null;
  confirm: ConfirmControl;
  arePreferencesOpen: boolean;
  onAction(action: ChooseRideAction): void;
}
