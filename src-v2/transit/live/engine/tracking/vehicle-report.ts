/*
 * Reshapes the backend's answer into the engine's vehicle report, with the vehicles grouped by leg
 * and stamped with the given time.
 */
import type { JourneyStatusResp, LegStatus } from '@/api/entities/transit/journey-status';
import type { VehicleReport } from '../step';

/**
 * Rail legs can share a legOrder, so the sub-leg tells them apart: 2 and 1 give "2-1", while a bus
 * gives "2".
 */
const legOrderOf = ({ mode, legOrder, subLegOrder }: LegStatus) =>
  mode === 'Metro' || mode === 'Subway' ? `${legOrder}-${subLegOrder}` : String(legOrder);

export const vehicleReportOf = ({ legs }: JourneyStatusResp, at: number): VehicleReport => ({
  at,
  byLeg: Object.fromEntries(
    legs.map(leg => [
      legOrderOf(leg),
      leg.vehiclePositions.map(({ vehicleId, position, upcomingStops }) => ({
        id: vehicleId,
        loc: position,
        stopsInformation: upcomingStops.map(({ stopCode, sequenceNumber, travelTime = 0 }) => ({
          stopCode,
          sequenceNumber,
          eta: travelTime,
        })),
      })),
    ]),
  ),
});
