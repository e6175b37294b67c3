import { type LiveJourneyLeg, withRealTime } from '../../../journey/live-leg';
import { minutesUntil } from '../../../network/departure-times';
import { stayMsOf } from '../../../timetable/next-departures';
import { isLocationDataSuperReliable } from '../checks/fixes';
import { mayHaveGoneOn, type StrategyContext } from '../checks/verdicts';
import { calculateTravelTime, callAt, TIMETABLE_VEHICLE } from '../legs/travel-times';

/**
 * How long after a vehicle's arrival the fixes may take to show that the rider is on it. A metro that is late
 * stays on the platform's screen for as long.
 */
const BOARDING_MS = stayMsOf('Metro');
/** A rider is warned only if they would come later than this, since the estimate of their way varies. */
const TOO_LATE_MS = 150_000;
/** How long the screens speak of a missed vehicle before they go on to the next one. */
const MISSED_MS = 120_000;
const SAME_VEHICLE_MS = 60_000;

/**
 * A waiting strategy only tells the first vehicle that the rider can catch. When that is a later one than was
 * shown before, the earlier one is at the stop, will be missed or was missed.
 */
export function withMissedVehicle(
  { leg: before, pastModes, now }: StrategyContext,
  leg: LiveJourneyLeg,
): LiveJourneyLeg {
  const [shown, first] = [before.realTimeInfo.awaitedVehicle, leg.realTimeInfo.awaitedVehicle];
  if (!shown || !isLocationDataSuperReliable(leg.riderLocation, now)) return leg;
  const isLive = shown.vehicleId !== TIMETABLE_VEHICLE;
  const isSame = isLive ? first?.vehicleId === shown.vehicleId : leg.vehicleState !== 'NOLIVEDATA';
  const { origin } = leg.staticInfo;
  const reachesAt = now + calculateTravelTime(leg.riderLocation, origin.latLong, pastModes).time * 1000;
  // An earlier vehicle that the rider would have to run for is offered, but never reported as missed.
  const isLongShot =
    !!first && first.arrivesAt < Math.min(reachesAt + SAME_VEHICLE_MS, shown.arrivesAt - SAME_VEHICLE_MS);
  if (isLongShot) return withRealTime(leg, { awaitedVehicle: shown });
  if (isSame || (first && first.arrivesAt <= shown.arrivesAt + SAME_VEHICLE_MS)) return leg;
  if (mayHaveGoneOn(leg)) return withRealTime(leg, { awaitedVehicle: shown });

  const vehicle = leg.realTimeInfo.liveVehicleData.find(({ id }) => id === shown.vehicleId);
  const call = callAt(vehicle, origin.stopCode);
  const arrivesAt = call ? now + call.eta * 1000 : shown.arrivesAt;
  const kept = withRealTime(leg, { awaitedVehicle: { ...shown, arrivesAt } });
  if (now > arrivesAt + BOARDING_MS + MISSED_MS) return leg;
  if (now > arrivesAt + BOARDING_MS) return { ...kept, vehicleState: 'VEHICLEWASMISSED' };

  const slackMs = before.vehicleState === 'VEHICLEWILLBEMISSED' ? BOARDING_MS : TOO_LATE_MS;
  if (reachesAt > arrivesAt + slackMs) return { ...kept, vehicleState: 'VEHICLEWILLBEMISSED' };

  const eta = minutesUntil(arrivesAt, now);
  const { remainingStops, currentStop } = before.realTimeInfo;
  return withRealTime(
    { ...kept, vehicleState: isLive && eta <= 1 ? 'VEHICLEARRIVED' : leg.vehicleState },
    {
      remainingStops,
      currentStop,
      originStopETAInMinutes: eta,
      currentLiveVehicle: vehicle,
      upcomingVehicleArrivals: [eta, ...(leg.realTimeInfo.upcomingVehicleArrivals ?? [])],
    },
  );
}
