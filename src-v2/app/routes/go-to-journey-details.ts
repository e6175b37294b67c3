import type { FRFSStationAPI } from '@/api/entities/transit/transit-stops';
import type { LocationObject } from '../session/places';
import { navigate } from './navigate';

type Stop = Pick<FRFSStationAPI, 'code' | 'name' | 'lat' | 'lon' | 'address'>;

/** Without a destination stop, the journey goes between the places of the rider's search. */
export interface JourneyDetailsParams {
  originStop?: Stop;
  destinationStop?: Stop;
  /** Where the way to the first stop begins, if the rider has picked another place than their own. */
  boardingPlace?: LocationObject;
  /** "BUS", "METRO" or "SUBWAY". */
  vehicleType?: string;
  routeCode?: string;
  routeCodeEditedManually?: boolean;
  serviceTier?: string;
  /** The code of the bus that the rider is on. */
  otp?: string;
  /** The journey goes from stop to stop, without the way to the first one. */
  isSingleModeMetro?: boolean;
  fromUniversalSearch?: boolean;
  /** Back leads to the screen that opened the journey, and not home. */
  returnsToOpener?: boolean;
  /** Shows the chosen journey of this search, and searches for no others. */
  searchId?: string;
  /** The places that it goes between, where the rider's own search may be another one. */
  ends?: Record<'source' | 'destination', LocationObject | null>;
  /** The journey under way whose place it takes once it is bought. */
  insteadOf?: string;
}

export const goToJourneyDetails = (params: JourneyDetailsParams = {}) => navigate('journeyDetails', params);
