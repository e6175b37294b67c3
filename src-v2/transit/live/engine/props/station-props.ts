/*
 * Gathers what the station scene, the timetable and the platform screen need from a leg. The
 * builders only read the leg and keep no state, so they have to be called again when it changes.
 */
import { type Legs, type LiveJourneyLeg, legBefore } from '../../../journey/live-leg';
import { getMetroLineColorName } from '../../../modes/line-colors';
import { parseExitGate } from '../legs/leg-descriptions';
import { isSkipped, TIMETABLE_VEHICLE } from '../legs/travel-times';
import { destinationName, originName, vehicleWordOf } from './live-words';

/** The scene behind the sheet of a ride. */
export const buildInStationZoneProps = (
  leg: LiveJourneyLeg,
  status: 'inTransit' | 'transitIsOneStopAway' | 'transitArrived',
  isExit = true,
) => ({
  status,
  mode: vehicleWordOf(leg),
  stationName: originName(leg),
  toStationName: destinationName(leg),
  vehicleIdentifier: leg.vehicleIdentifier,
  lineColor: leg.staticInfo.lineColor?.[0],
  gateInfo: isExit ? parseExitGate(leg.staticInfo.destination.exitGate) : undefined,
});
export type InStationZoneProps = ReturnType<typeof buildInStationZoneProps>;

/**
 * Hands over the whole timetable, skipped departures included; a leg without one gives an empty
 * list.
 */
export const buildDetailedTimetableProps = ({ staticInfo }: LiveJourneyLeg) => ({
  times: staticInfo.timetable ?? [],
  source: staticInfo.origin.stationName ?? '',
  mode: staticInfo.travelMode,
  towardsStation: staticInfo.towardsStation,
});

/**
 * Departures that the rider skipped are left out, matched by their time under the shared timetable
 * vehicle id. A change counts as a transfer only if the leg directly before has the same mode, so
 * metro, walk, metro does not. Only a metro gets a line colour name: its vehicle identifier first,
 * else the name found for the line's first colour.
 */
export const buildPlatformProps = (leg: LiveJourneyLeg, legs: Legs) => ({
  times: (leg.staticInfo.timetable ?? []).filter(
    ({ time }) => !isSkipped(leg, { vehicleId: TIMETABLE_VEHICLE, arrivesAt: time }),
  ),
  mode: leg.staticInfo.travelMode,
  platformNo: leg.platformInfo ?? '',
  towards: leg.staticInfo.towardsStation ?? '',
  sourceStationName: originName(leg),
  lineHex: leg.staticInfo.lineColor?.[0],
  isTransitLeg: legBefore(legs, leg)?.transitMode === leg.transitMode,
  currentLegMetroLineColor:
    leg.transitMode === 'METRO'
      ? (leg.vehicleIdentifier ?? getMetroLineColorName(leg.staticInfo.lineColor?.[0]))
      : undefined,
});
