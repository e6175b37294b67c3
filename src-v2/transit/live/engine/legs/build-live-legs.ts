/*
 * Merges what the backend says of a journey's legs, the plan made for each and the progress kept
 * on the device into the legs that the live engine starts from. Each leg is planned first, because
 * the plan's `legOrder` is the key to its progress and boarding data. `statesOf` then settles, by
 * travel mode, whether the device or the booking decides the leg's state. Live vehicles and the
 * location history start empty.
 */
import type { LegInfo } from '@/api/entities/transit/journeys';
import type { JourneyProgress, LegProgress } from '../../../journey/live-journey-slice';
import type { ConfirmedBoardingData, LiveJourneyLeg, PlannedLeg } from '../../../journey/live-leg';
import type { LegOrder } from '../../../legs/leg-order';
import { isBookingConfirmed, isOnPass } from '../../../legs/leg-status';
import { mapLegToVehicleState } from '../../../tickets/vehicle-state-of-leg';
import {
  extractVehicleName,
  mapBackendStatusToUserState,
  mapTravelModeToTransitMode,
} from './leg-descriptions';

/** Stands for the rider's position until there is one. No check trusts it. */
const NO_FIX = { accuracy: 100_000, timestamp: 0 };

/**
 * A taxi leg's state comes from its booking. Only a completed one is
 * taken from the device, since a leg without a ride is completed there.
 */
export function statesOf(
  leg: LegInfo,
  progress: LegProgress = {},
): Pick<LiveJourneyLeg, 'userState' | 'vehicleState'> {
  const booked = mapLegToVehicleState(leg);
  if (leg.travelMode === 'Taxi') {
    // With RIDESTARTED on the device and a booking that says otherwise, the booking wins;
    // RIDEREACHEDDESTINATION on the device wins over any booking.
    const vehicleState = progress.vehicleState === 'RIDEREACHEDDESTINATION' ? progress.vehicleState : booked;
    // The pattern matches the start of the state's name, so RIDECLOSETODESTINATION counts as in
    // the vehicle too. A state with another beginning leaves the rider waiting.
    return {
      vehicleState,
      userState: /^RIDE(STARTED|CLOSE|REACHED)/.test(vehicleState) ? 'INVEHICLE' : 'WAITING',
    };
  }
  const vehicleState = progress.vehicleState ?? booked;
  // A walk ignores any `userState` in the progress, so a stored WAITING can't turn it into a ride.
  // Being handled here, it also never reaches the mapping below, which is called without a mode.
  if (leg.travelMode === 'Walk') return { vehicleState, userState: 'WALK' };
  return { vehicleState, userState: progress.userState ?? mapBackendStatusToUserState(leg) };
}

/**
 * The legs as the engine starts from them: as they were left on this device, else as the backend knows them.
 */
export const buildLiveLegs = (
  legs: readonly LegInfo[],
  plan: (leg: LegInfo) => PlannedLeg,
  progress: JourneyProgress = {},
  boardingOf?: (legOrder: LegOrder) => ConfirmedBoardingData | undefined,
) =>
  legs.map((leg, i): LiveJourneyLeg => {
    const staticInfo = plan(leg);
    const { legOrder } = staticInfo;
    const info = leg.legExtraInfo;
    // Stays undefined for other kinds of leg, and with it the tier name, booking id and icon read
    // from it below.
    const taxi = info.tag === 'Taxi' ? info.contents : undefined;
    const transitMode = mapTravelModeToTransitMode(leg.travelMode, taxi?.serviceTierName);
    // The plan's duration is divided by 60 and rounded to whole minutes: 450 becomes 7.5 and then
    // 8. It also serves as the first estimate of the arrival at the destination stop.
    const durationInMinutes = Math.round((staticInfo.duration ?? 0) / 60);
    // Undefined for the first leg, whose previous mode then counts as not confirmed.
    const previous = legs[i - 1];
    return {
      ...statesOf(leg, progress[legOrder]),
      staticInfo,
      realTimeInfo: {
        liveVehicleData: [],
        destinationStopETAInMinutes: durationInMinutes,
        awaitedVehicle: progress[legOrder]?.awaitedVehicle,
        confirmedBoardingData: boardingOf?.(legOrder),
        busFleetNumber: info.tag === 'Bus' ? info.contents.fleetNo : undefined,
      },
      skippedVehicles: progress[legOrder]?.skippedVehicles,
      wasAtOrigin: progress[legOrder]?.wasAtOrigin,
      transitMode,
      displayTransitType: transitMode,
      riderLocation: { ...staticInfo.origin.latLong, ...NO_FIX },
      riderLocationHistory: [],
      insideSpecialZone: false,
      distanceValue: Math.round(staticInfo.distance ?? 0),
      bookingStatus: leg.bookingStatus,
      isFirstLeg: i === 0,
      isLastLeg: i === legs.length - 1,
      currentLeg: legOrder,
      previousTravelMode: previous?.travelMode,
      previousTravelModeStatusConfirmed: !!previous && isBookingConfirmed(previous),
      vehicleIdentifier: extractVehicleName(leg),
      platformInfo: staticInfo.platform,
      hasApplicablePasses: isOnPass(leg),
      durationInMinutes,
      taxiBookingId: taxi?.bookingId,
      vehicleIconUrl: taxi?.vehicleIconUrl,
    };
  });
