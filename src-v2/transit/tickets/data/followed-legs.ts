import type { LegInfo } from '@/api/entities/transit/journeys';
import { store } from '@/app/store/store';
import { selectLiveJourney } from '../../journey/live-journey-slice';
import type { TrackingStatus } from '../../legs/leg-status';
import type { VehicleState } from '../../legs/vehicle-state';

const TRACKING_STATUSES: Partial<Record<VehicleState, TrackingStatus>> = {
  VEHICLEISARRIVING: 'Arriving',
  VEHICLEALMOSTARRIVED: 'AlmostArrived',
  VEHICLEARRIVED: 'Arrived',
  RIDESTARTED: 'Ongoing',
  RIDECLOSETODESTINATION: 'Finishing',
  ARRIVEDATSTATIONPLATFORM: 'ExitingStation',
  RIDEREACHEDDESTINATION: 'Finished',
};

/** How the backend calls a vehicle's state. */
export const trackingStatusOf = (state: VehicleState | undefined) =>
  (state && TRACKING_STATUSES[state]) ?? 'InPlan';

/**
 * A metro ride as far as the phone has followed it. In a tunnel, the backend doesn't
 * hear that its rider has gone in.
 */
export function asFollowed<Leg extends Pick<LegInfo, 'order' | 'legExtraInfo'>>(
  leg: Leg,
  journeyId: string | undefined,
): Leg {
  const { progress } = selectLiveJourney(store.getState(), journeyId);
  const { tag, contents } = leg.legExtraInfo;
  if (tag !== 'Metro' || Object.keys(progress).length === 0) return leg;
  const routeInfo = contents.routeInfo.map(line => {
    const state = progress[`${leg.order}-${line.subOrder ?? 1}`]?.vehicleState;
    return state ? { ...line, trackingStatus: trackingStatusOf(state) } : line;
  });
  return { ...leg, legExtraInfo: { tag, contents: { ...contents, routeInfo } } };
}
