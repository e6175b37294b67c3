import type { RefObject } from 'react';
import type { LatLong } from '@/app/session/places';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import type { Legs, LiveJourneyLeg } from '../../../journey/live-leg';
import type { JourneyActions } from '../journey-actions';

/** The planned pickup of a leg's ride, far from where the rider is. */
export interface FarPickup {
  name: string;
  metres: number;
  onKeep(): unknown;
  /** The driver comes to the rider instead. */
  onMove(): unknown;
}

/** What a live screen gives to the rules, and to the actions that the rules put behind its buttons. */
export interface JourneyHandlerContext {
  journeyId: string;
  actions: JourneyActions;
  currentLeg: LiveJourneyLeg;
  allLegs: Legs;
  /** Makes the engine take a position as the rider's own. */
  positionOverride(position: LatLong): void;
  /** The metres that a taxi has yet to drive. */
  rideDistance?: number;
  /** Asks whether a short walk should really become a ride. */
  switchToAutoConfirmationModalRef?: RefObject<SheetHandle | null>;
  askForPickup?(planned: FarPickup): void;
  showTimeTableForLeg?(leg: LiveJourneyLeg): void;
  showDetailedTransitTrackingForLeg?(leg: LiveJourneyLeg): void;
  /** Opens the other ways to the destination. */
  showOtherOptions?(): void;
}
