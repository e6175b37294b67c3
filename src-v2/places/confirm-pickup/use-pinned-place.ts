import { use } from 'react';
import { logEvent } from '@/app/analytics/log-event';
import type { LocationObject } from '@/app/session/places';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { MapContext } from '@/maps/map-context';
import { usePlaceUnderPin } from '../pin/use-place-under-pin';
import { snapPlace } from './snap-place';

const SNAP_MS = 300;

/**
 * Writes the place as it is, even if another stop is the same: the pin may just pass over it. Equal stops
 * are merged when the rider confirms.
 */
function writePlace(place: LocationObject, isPickup: boolean, followsRider: boolean) {
  if (isPickup) return void dispatch(sessionActions.setSearchedSource(place, followsRider));
  const { searchedStops, selectedStopIndex } = store.getState().session;
  const stops = [...searchedStops];
  if (selectedStopIndex >= 0) stops[selectedStopIndex] = place;
  dispatch(sessionActions.reorderAllSearchedStops(stops));
}

/**
 * The pin of confirm pickup: its place snaps to gates and hot spots, and goes into the search once it is
 * ready. `onDrag` is called when the rider has moved the map under it.
 */
export function usePinnedPlace(isPickup: boolean, onDrag?: () => void, followsRider = () => false) {
  const { mapRef } = use(MapContext);
  const pin = usePlaceUnderPin({
    input: isPickup ? 'source' : 'destination',
    shouldLookUp({ isGesture, region }) {
      const isRecentered = store.getState().session.onRecenter;
      dispatch(sessionActions.setOnRecenter(false));
      if (isGesture) {
        onDrag?.();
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
      writePlace(snapped, isPickup, followsRider());
      if (snapped.lat !== place.lat || snapped.lng !== place.lng) {
        mapRef.current?.animateCamera({ lat: snapped.lat, lon: snapped.lng, duration: SNAP_MS });
      }
    },
  });
  return {
    ...pin,
    /** Takes a place that is known already, as a gate is, and drops the look-up that is under way. */
    setPlace(place: LocationObject) {
      writePlace(place, isPickup, followsRider());
      pin.setPlace(place);
    },
  };
}
