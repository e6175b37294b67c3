import type { LocationObject } from '@/app/session/places';
import type { ExtendLegStart } from '../changes/change-endpoints';

/** A journey's leg that is to go on to another end. */
export interface MultimodalExtendLegProps {
  journeyId: string;
  startLocation: ExtendLegStart;
  destinationLat: number;
  destinationLon: number;
  /** As the journey calls it. */
  destinationName?: string;
  /** The screen opens with the fare. */
  getFare?: boolean;
  /** Called once the leg is extended, since the journey's legs are different then. */
  onExtended?(): void;
}

export interface EditDestinationParams {
  /** Missing for a leg that has no booking yet. */
  bookingId?: string;
  /** Where the route starts; by default at the booking's pickup. */
  source?: LocationObject;
  multimodalExtendLegProps?: MultimodalExtendLegProps;
  /** The destination is given and needn't be searched. */
  skipEditLocation?: boolean;
}
