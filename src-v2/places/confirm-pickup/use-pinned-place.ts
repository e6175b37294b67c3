import { use, useEffect, useEffectEvent, useState } from 'react';
import { logEvent } from '@/app/analytics/log-event';
import { latestOnly } from '@/app/async/latest-only';
import type { LatLong, LocationObject } from '@/app/session/places';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { fromLatLng } from '@/maps/geometry/spherical-geometry';
import { MapContext } from '@/maps/map-context';
import { selectCurrentRegion, selectMapIsMoved } from '@/maps/map-slice';
import { placeAt } from '../resolve/place-at';
import { snapPlace } from './snap-place';

/** Only a ready pin has its place in the session; until then the earlier place stands there. */
export type PinState = 'moving' | 'resolving' | 'ready' | 'failed';

const SNAP_MS = 300;

const resolvePoint = () =>
  latestOnly(async (point: LatLong, isPickup: boolean) => {
    const { location } = await placeAt(point, isPickup ? 'source' : 'destination');
    return location;
  });

export const setPinnedPlace = (place: LocationObject, isPickup: boolean) =>
  void dispatch(
    isPickup ? sessionActions.setSearchedSource(place) : sessionActions.updateSelectedSearchedStop(place),
  );

/** The place under the pin in the middle of the map. Of several moves only the last one counts. */
export function usePinnedPlace(isPickup: boolean) {
  const { mapRef } = use(MapContext);
  const settled = useAppSelector(state => selectCurrentRegion(state, mapRef.current?.mapId));
  const isMoving = useAppSelector(state => selectMapIsMoved(state, mapRef.current?.mapId));
  const [first] = useState(settled);
  const [resolve] = useState(resolvePoint);
  const [asked, setAsked] = useState<{ point: LatLong; hasFailed: boolean }>();

  const pinAt = async (point: LatLong) => {
    setAsked({ point, hasFailed: false });
    try {
      const place = await resolve(point, isPickup);
      if (!place) return;
      const snapped = snapPlace(place, isPickup);
      setPinnedPlace(snapped, isPickup);
      if (snapped.lat !== place.lat || snapped.lng !== place.lng) {
        mapRef.current?.animateCamera({ lat: snapped.lat, lon: snapped.lng, duration: SNAP_MS });
      }
      setAsked(undefined);
    } catch {
      setAsked({ point, hasFailed: true });
    }
  };

  const onSettled = useEffectEvent(() => {
    const isRecentered = store.getState().session.onRecenter;
    dispatch(sessionActions.setOnRecenter(false));
    if (!settled.isGesture && !isRecentered) return;
    const point = fromLatLng(settled.region);
    if (settled.isGesture)
      logEvent('VR_USER_CONFIRM_PICKUP_PIN_DRAG', { isPickup, lat: point.lat, lng: point.lon });
    void pinAt(point);
  });
  useEffect(() => {
    if (settled !== first) onSettled();
  }, [settled, first]);

  let state: PinState = isMoving ? 'moving' : 'ready';
  if (asked) state = asked.hasFailed ? 'failed' : 'resolving';
  return { state, pinAt, retry: () => asked && void pinAt(asked.point) };
}
