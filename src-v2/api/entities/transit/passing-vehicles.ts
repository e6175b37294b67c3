import { fieldTexts, type Value } from '../../codec/decoder';
import { answerList, each } from '../../codec/lists';
import { optional, record, reworded } from '../../codec/record';
import { boolean, int, text } from '../../codec/scalars';
import { apiEnums } from '../../enums/api-enums';

const { missing, bad } = fieldTexts.scalar;

/** When a bus reaches a stop, and how many seconds that is from now. */
export const decodeBusStopETA = record({
  arrival_time: int,
  arrival_time_unix: reworded(int, { missing: missing('arrivalTimeUnix'), bad: bad('arrivalTimeUnix') }),
  eta_seconds: optional(int),
  stop_id: text,
  stopName: optional(text),
});
export type BusStopETA = Value<typeof decodeBusStopETA>;

const decodePassingVehicleInfo = record({
  eta: decodeBusStopETA,
  serviceTierName: optional(text),
  serviceTierType: apiEnums.FRFSServiceTierType.decodeFRFSServiceTierType,
  vehicleNumber: text,
});
export type PassingVehicleInfo = Value<typeof decodePassingVehicleInfo>;

/** A route at one of its stops, with the vehicles under way to it and those of the timetable. */
const decodePassingRoutes = record({
  isLastStop: boolean,
  liveVehicles: each(decodePassingVehicleInfo),
  routeCode: text,
  routeShortName: text,
  schedules: each(decodePassingVehicleInfo),
});
export type PassingRoutes = Value<typeof decodePassingRoutes>;
export const decodePassingRoutesArray = answerList('passingRoutes', decodePassingRoutes);
