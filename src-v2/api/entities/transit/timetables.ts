import type { Value } from '../../codec/decoder';
import { each } from '../../codec/lists';
import { optional, record } from '../../codec/record';
import { int, text, texts } from '../../codec/scalars';
import { apiEnums } from '../../enums/api-enums';

const { decodeFRFSServiceTierType } = apiEnums.FRFSServiceTierType;

/** One scheduled call at a stop. The times are clock texts such as "08:05:00"; "24:30" is tomorrow. */
const decodeTimetableEntry = record({
  serviceTierType: decodeFRFSServiceTierType,
  timeOfArrival: text,
  timeOfDeparture: text,
});
export type TimetableEntry = Value<typeof decodeTimetableEntry>;

export const decodeTimetableResponse = record({ timetable: each(decodeTimetableEntry) });
export type TimetableResponse = Value<typeof decodeTimetableResponse>;

/** A vehicle that is coming to a stop. `arrivalTimeInSeconds` counts from now. */
const decodeUpcomingVehicleInfo = record({
  arrivalTimeInSeconds: int,
  nextAvailableTimings: texts,
  routeCode: text,
  serviceName: optional(text),
  serviceType: decodeFRFSServiceTierType,
  source: apiEnums.SourceType.decodeSourceType,
});
export type UpcomingVehicleInfo = Value<typeof decodeUpcomingVehicleInfo>;

export const decodeUpcomingTripInfo = record({
  busFrequency: optional(int),
  upcomingBuses: each(decodeUpcomingVehicleInfo),
  upcomingVehicles: each(decodeUpcomingVehicleInfo),
  vehicleFrequency: optional(int),
});
export type UpcomingTripInfo = Value<typeof decodeUpcomingTripInfo>;
