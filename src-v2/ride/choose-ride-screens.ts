import { declareScreens } from '@/app/routes/declare-screens';
import type { PickupGate } from '@/app/session/places';
import type { PickupInstruction } from './pickup-gates/pickup-instructions';

declare module '@/app/routes/screen-params' {
  interface ScreenParams {
    ridePreferencesLearnMore: undefined;
    pickupInstructions: {
      /** `instructions` and `openMapsUri` are used while no gate is selected. */
      instructions: readonly PickupInstruction[];
      openMapsUri: string;
      /** The button books a ride from the gate instead of opening the maps app. */
      showBooking: boolean;
      gatesData?: readonly PickupGate[];
      selectedGateId?: string;
    };
  }
}

export const chooseRideScreens = declareScreens({
  ridePreferencesLearnMore: {
    navigator: 'HomeTab',
    load: async () => (await import('./preferences/RidePreferencesLearnMoreUI')).RidePreferencesLearnMoreUI,
  },
  pickupInstructions: {
    navigator: 'LiveTab',
    load: async () => (await import('./pickup-gates/PickupInstructionsFlow')).PickupInstructionsFlow,
    outsideParams: false,
    givesWayTo: 'rides',
  },
});
