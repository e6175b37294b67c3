import type { LegInfo } from '@/api/entities/transit/journeys';
import type { JourneyMapEntry } from '../../map/journey-map-data';
import type { TimetableTime } from '../../timetable/departure-times';
import type { JourneyDispatch } from '../journey-action';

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
