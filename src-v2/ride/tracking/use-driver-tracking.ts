import { use, useEffect, useRef, useState } from 'react';
import { usePolling } from '@/app/async/use-polling';
import { hear, heardAt, isNews } from '@/app/http/heard';
import { useIsVisible } from '@/app/session/use-is-visible';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { askCarPosition } from '@/booking/car-position';
import type { GetDriverLocResp } from '@/booking/endpoints/driver-location-endpoint';
import { rideActions } from '@/booking/ride-slice';
import { selectBookedSourceWithId, selectRideIdWithBookingId } from '@/booking/store/booking-selectors';
import { selectAppConfig } from '@/config/selectors';
import { fromLatLng, toLatLng } from '@/maps/geometry/spherical-geometry';
import { MapContext } from '@/maps/map-context';
import { ROUTE_START_MARKER_ID } from '@/maps/route/route-ids';
import { useMapRoute } from '@/maps/route/use-map-route';
import { isConsumerSdkAvailable } from '@/platform/fleet-engine/consumer-sdk';
import { useSilentReallocationSimulation } from '../lifecycle/reallocation/use-silent-reallocation-simulation';
import { removeBookedPins } from './booked-pins';
import { selectDriveTarget } from './drive-target';
import { createDriverTracking, MOVEMENT_MS } from './driver-tracking';
import {
  ifFresh,
  selectFleetEngineRouteWithId,
  selectFleetEngineVehicleWithId,
} from './fleet-engine/fleet-engine-slice';
import { useFleetEngineEta, useFleetEngineTripTracking } from './fleet-engine/follow-fleet-engine';
import type { RideCamera } from './ride-camera';
import { useFetchRoute } from './route-request';

/**
 * The pause between two questions. By the next answer, also a busy phone has moved the
 * car to where the last one put it.
 */
const POLL_MS = MOVEMENT_MS + 100;

/**
 * After so long the rider is told that the car on the map isn't live: without an answer, or while each answer
 * repeats the last position. The phone of a driver who stands still may tell of itself less often.
 */
const OLD_AFTER_MS = { unanswered: 20_000, repeated: 60_000 };

/**
 * When a position was seen that is old by now, by the server's clock, or that they are
 * coming. Nothing before the first one.
 */
export type SeenAt = number | 'live' | undefined;

/** Fleet Engine's position of the car, if it is fresh. While there is one, the backend isn't asked. */
const freshVehicleOf = (rideId?: string) => ifFresh(selectFleetEngineVehicleWithId(store.getState(), rideId));

/** Keeps the driver of a booking on the map, from the assignment to the end of the ride. */
export function useDriverTracking(bookingId: string, rideId: string | undefined, camera: RideCamera) {
  const { mapRef } = use(MapContext);
  const drawing = useMapRoute();
  const fetchRoute = useFetchRoute();
  const tracking = useRef<ReturnType<typeof createDriverTracking>>(undefined);
  const isVisible = useIsVisible();
  const isScreenFocused = useRef(isVisible);
  useEffect(() => {
    isScreenFocused.current = isVisible;
  }, [isVisible]);

  const hasDriver = !!rideId;
  useEffect(() => {
    // The car of a driver who was sent away is off the map. Should they come all the same, it is drawn anew.
    if (!hasDriver) return undefined;
    const current = createDriverTracking(bookingId, {
      drawing,
      fetchRoute,
      onProgress(ahead, isNewRoute) {
        if (isNewRoute) removeBookedPins(mapRef.current);
        camera.onProgress(ahead, isNewRoute);
      },
      situation: () => ({ mapReady: !!mapRef.current, isScreenFocused: isScreenFocused.current }),
      fleetEngine() {
        const state = store.getState();
        const id = selectRideIdWithBookingId(state, bookingId);
        const { animationDurationMs } = selectAppConfig(state).flowConfig.fleetEngineConfig;
        return {
          route: ifFresh(selectFleetEngineRouteWithId(state, id)),
          movementMs: freshVehicleOf(id) && Math.max(0, animationDurationMs),
        };
      },
    });
    tracking.current = current;
    return current.stop;
  }, [bookingId, hasDriver, drawing, fetchRoute, camera, mapRef]);

  const isWaiting = useAppSelector(state => selectDriveTarget(state, bookingId)?.isWaiting);
  const [seenAt, setSeenAt] = useState<SeenAt>();
  // Nobody knows how far away the car is by now.
  const isOutOfSight = typeof seenAt === 'number';
  useEffect(() => {
    if (isWaiting || isOutOfSight) mapRef.current?.updateCalloutText(ROUTE_START_MARKER_ID, '');
  }, [isWaiting, isOutOfSight, mapRef]);

  const noteArrivalIn = (minutes: number) =>
    dispatch(rideActions.setDriverETA({ id: rideId, payload: minutes }));

  /** The newest position: the driver's time of it, and when it came. */
  const newest = useRef<{ update: string; cameAt: number }>(undefined);
  const notePosition = (update: string) => {
    const answeredAt = serverNow();
    const cameAt = newest.current?.update === update ? newest.current.cameAt : answeredAt;
    newest.current = { update, cameAt };
    // Who waits for the rider stands still, and has no new position to tell.
    const isStanding = selectDriveTarget(store.getState(), bookingId)?.isWaiting;
    const isOld = !isStanding && answeredAt - cameAt >= OLD_AFTER_MS.repeated;
    if (!isOld) hear(`car ${rideId}`);
    setSeenAt(isOld ? Date.parse(update) || cameAt : 'live');
  };
  const noteSilence = () => {
    // After a restart without a connection, the minutes on screen are those of then.
    const answeredAt = heardAt(`car ${rideId}`);
    if (!answeredAt || isNews(`car ${rideId}`, OLD_AFTER_MS.unanswered)) return;
    const { update = '', cameAt = answeredAt } = newest.current ?? {};
    setSeenAt(Date.parse(update) || cameAt);
  };

  const { lat, lng } = useAppSelector(state => selectBookedSourceWithId(state, bookingId)) ?? {};
  const { isActiveRef: isSimulated } = useSilentReallocationSimulation({
    bookingId,
    pickup: lat && lng ? { lat, lon: lng } : undefined,
    // The next driver isn't where the one before waited.
    roadAhead: () => (isWaiting ? [] : (tracking.current?.roadAhead().map(fromLatLng) ?? [])),
    onStep({ point, pickupEtaInMinutes }) {
      // Without a connection nobody knows whether a driver is on the way at all.
      if (isNews(`booking ${bookingId}`)) notePosition(new Date(serverNow()).toISOString());
      noteArrivalIn(pickupEtaInMinutes);
      void tracking.current?.follow(toLatLng(point));
    },
  });

  const usesFleetEngine = useAppSelector(
    state =>
      selectAppConfig(state).flowConfig.fleetEngineConfig.enabled &&
      isConsumerSdkAvailable() &&
      selectDriveTarget(state, bookingId) !== undefined,
  );
  useFleetEngineEta({ rideId, active: usesFleetEngine });
  useFleetEngineTripTracking({ rideId, active: usesFleetEngine }, kind => {
    const vehicle = freshVehicleOf(rideId);
    if (isSimulated.current) return;
    if (kind === 'route') tracking.current?.redrawFromFleetEngineRoute();
    else if (vehicle) {
      notePosition(new Date(serverNow()).toISOString());
      void tracking.current?.follow({ latitude: vehicle.lat, longitude: vehicle.lng });
    }
  });

  usePolling({
    callApiFn: askCarPosition,
    params: rideId ?? '',
    pollingInterval: POLL_MS,
    conditionToCall: () =>
      !isSimulated.current &&
      !freshVehicleOf(rideId) &&
      selectDriveTarget(store.getState(), bookingId) !== undefined,
    postApiCall(position: GetDriverLocResp) {
      notePosition(position.lastUpdate);
      if (isSimulated.current) return;
      const { pickupEtaInMinutes } = position;
      const isPickup = selectDriveTarget(store.getState(), bookingId)?.isPickup;
      if (isPickup && pickupEtaInMinutes !== undefined) noteArrivalIn(pickupEtaInMinutes);
      void tracking.current?.takePosition(position);
    },
    postApiCallError: noteSilence,
    forceRefetchDeps: [rideId],
    enable: !!rideId,
  });
  return { seenAt };
}
