import type { LegInfo } from '@/api/entities/transit/journeys';
import type { JourneyDispatch } from '../../journey/changes/journey-action';
import type { TimetableTime } from '../../network/departure-times';
import type { JourneyMapEntry } from '../map/journey-map-data';

export interface LegCellProps {
  legInfo: LegInfo;
  mpDispatch: JourneyDispatch;
  /** The backend is changing this leg. */
  isDataLoading: boolean;
}

export interface TransitCellProps extends LegCellProps {
  /** Its lines on the map, with their stops; nothing until they have come. */
  mapEntries?: readonly JourneyMapEntry[];
  /** The departures at the stop where the leg begins. */
  times: readonly TimetableTime[];
  /** When the vehicle leaves that the rider takes there; NaN if that isn't known. */
  boardsAt(): number;
}
