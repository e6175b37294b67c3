/*
 * Builds the leg as it is while the rider waits at the origin for a bus or a metro. Both
 * strategies get their arrivals from calculateEta through the shared waiting function, which takes
 * the first arrival as the awaited vehicle and derives the vehicle state from it. Buses also count
 * remaining stops, while metros add the stations where the rider may check in.
 */
import { type LiveJourneyLeg, withRealTime } from '../../../journey/live-leg';
import type { VehicleState } from '../../../legs/vehicle-state';
import { getPossibleCheckInStations } from '../checks/fixes';
import {
  IMPOSSIBLE,
  isInZone,
  metresToOrigin,
  POSSIBLE,
  type StrategyContext,
  verifyWaitingAtOrigin,
} from '../checks/verdicts';
import { calculateEta } from '../legs/travel-times';
import type { LegStateStrategy } from './strategy';

/** Judges how near the vehicle is by its remaining stops or, where those aren't known, by the minutes. */
function determineVehicleState(leg: LiveJourneyLeg, eta?: number, remainingStops?: number): VehicleState {
  // This comes before the ETA check, so a leg without live vehicles is NOLIVEDATA even if an
  // arrival is known.
  if (leg.realTimeInfo.liveVehicleData.length === 0) return 'NOLIVEDATA';
  if (eta === undefined) return 'SEARCHINGFORVEHICLE';
  // The limit depends on the unit: 3 minutes count as almost arrived, but 3 stops are still
  // VEHICLEISARRIVING, as the limit there is 2.
  const [away, almost] = remainingStops === undefined ? [eta, 3] : [remainingStops, 2];
  if (away <= 1) return 'VEHICLEARRIVED';
  return away <= almost ? 'VEHICLEALMOSTARRIVED' : 'VEHICLEISARRIVING';
}

function waiting({ leg, pastModes, now }: StrategyContext, countsStops: boolean): LiveJourneyLeg {
  const eta = calculateEta(leg, leg.realTimeInfo.liveVehicleData, leg.riderLocation, pastModes, now);
  // With no arrivals this is undefined, which also clears the awaited vehicle and the ETA.
  const [first] = eta.upcomingVehicleArrivals;
  // Left undefined for a metro, so that its state is judged by minutes.
  const remainingStops = countsStops ? eta.originStopRemainingStops : undefined;
  return withRealTime(
    {
      ...leg,
      userState: 'WAITING',
      vehicleState: determineVehicleState(leg, first?.eta, remainingStops),
      insideSpecialZone: isInZone(leg.riderLocation, leg.staticInfo.origin),
    },
    {
      originStopETAInMinutes: first?.eta,
      upcomingVehicleArrivals: eta.upcomingVehicleArrivals.map(arrival => arrival.eta),
      awaitedVehicle: first && { vehicleId: first.vehicleId, arrivesAt: first.arrivesAt },
      ...(countsStops && {
        remainingStops,
        currentLiveVehicle: eta.currentLiveVehicle,
        currentStop: eta.currentStop,
      }),
    },
  );
}

export const BusWaitingStrategy: LegStateStrategy = {
  verify: verifyWaitingAtOrigin,
  update: context => waiting(context, true),
  metresOff: metresToOrigin,
};

export const MetroWaitingStrategy: LegStateStrategy = {
  verify(context) {
    const verdict = verifyWaitingAtOrigin(context);
    // Confirmed boarding data outweighs a merely possible wait, but not a confirmed one.
    return verdict === POSSIBLE && context.leg.realTimeInfo.confirmedBoardingData ? IMPOSSIBLE : verdict;
  },
  update(context) {
    const { riderLocation, staticInfo } = context.leg;
    const possibleCheckInStations = getPossibleCheckInStations(
      riderLocation,
      staticInfo.onRouteStops,
      context.now,
    );
    return withRealTime(waiting(context, false), { possibleCheckInStations });
  },
  metresOff: metresToOrigin,
};
