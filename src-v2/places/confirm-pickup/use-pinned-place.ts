import { use } from 'react';
import { logEvent } from '@/app/analytics/log-event';
import type { LocationObject } from '@/app/session/places';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { MapContext } from '@/maps/map-context';
import { usePlaceUnderPin } from '../pin/use-place-under-pin';
import { snapPlace } from './snap-place';

const SNAP_MS = 300;

export const setPinnedPlace = (place: LocationObject, isPickup: boolean) =>
  void dispatch(
    isPickup ? sessionActions.setSearchedSource(place) : sessionActions.updateSelectedSearchedStop(place),
  );

/** The pin of confirm pickup: its place snaps to gates and hot spots, and goes into the search once it is ready. */
export function usePinnedPlace(isPickup: boolean) {
  const { mapRef } = use(MapContext);
  return usePlaceUnderPin({
    input: isPickup ? 'source' : 'destination',
    shouldLookUp({ isGesture, region }) {
      const isRecentered = store.getState().session.onRecenter;
      dispatch(sessionActions.setOnRecenter(false));
      if (isGesture) {
        logEvent('VR_USER_CONFIRM_PICKUP_PIN_DRAG', {
          isPickup,
          lat: region.latitude,
          lng: region.longitude,
        });
      }
      return isGesture || isRecentered;
    },
    onPlace(place) {
      const snapped = snapPlace(place, isPickup);
      setPinnedPlace(snapped, isPickup);
      if (snapped.lat !== place.lat || snapped.lng !== place.lng) {
        mapRef.current?.animateCamera({ lat: snapped.lat, lon: snapped.lng, duration: SNAP_MS });
      }
    },
  });
}
