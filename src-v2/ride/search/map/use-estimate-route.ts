/*
 * Draws the search's route with its two end pins and keeps it framed in the map above the bottom
 * sheet. Route and trip come from the store; a new route goes through `draw`, which pads the map
 * for the sheet's present stop, and later moves of the sheet go through `fit`, which frames the
 * route again without redrawing it. Both write `fittedAt`, so a stop that is already framed isn't
 * fitted twice. While the hook is mounted, the map's automatic moves to the current location are
 * off.
 */
import { use, useEffect, useEffectEvent, useRef } from 'react';
import { useWindowDimensions } from 'react-native';
import { useAnimatedReaction } from 'react-native-reanimated';

import { scheduleOnRN } from 'react-native-worklets';
import type { LatLngV2, LocationObject } from '@/app/session/places';
import { BottomSheetStage } from '@/app/session/session-enums';
import { selectBottomSheetStage } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { store } from '@/app/store/store';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { useAnimatedContextValues } from '@/design/sheet-position/AnimatedValuesProvider';
import { MapContext } from '@/maps/map-context';
import { DEFAULT_ROUTE_ID } from '@/maps/route/route-ids';
import { useMapRoute } from '@/maps/route/use-map-route';
import { selectTrip } from '../flow/select-trip';
import { selectRouteInfo } from '../record/search-selectors';
import { EstimatesSnap, getMapSnapHeight, getRideHeaderBottom } from '../sheet/estimates-sheet-stops';
import { changePlace } from './change-place';

/** Room for the pins' callouts at the route's ends. */
const CALLOUT_ROOM = { top: 56, side: 96, bottom: 28 };
/**
 * Share of the window's height kept clear at the bottom for every stop but the map one. In a
 * window 800 high that is 560, and the callouts' 28 make a bottom padding of 588.
 */
const LIST_SHARE = 0.7;

/**
 * Tests for undefined and not for falsiness, so a latitude or longitude of 0 still counts as a
 * place.
 */
const pointOf = ({ lat, lng }: LocationObject): LatLngV2 | undefined =>
  lat === undefined || lng === undefined ? undefined : { latitude: lat, longitude: lng };

/** Draws the trip in the part of the map that the sheet leaves free, and takes it off when the rider leaves. */
export function useEstimateRoute(searchId: string | null) {
  const { mapRef } = use(MapContext);
  const { drawEstimateRoute } = useMapRoute();
  const { height } = useWindowDimensions();
  const { top } = useSafeAreaInsets();
  const { sheetAnimatedIndex } = useAnimatedContextValues();
  const route = useAppSelector(state => selectRouteInfo(state, searchId));
  const trip = useAppSelector(selectTrip);

  const paddingAt = (snap: number) => ({
    top: getRideHeaderBottom(top) + CALLOUT_ROOM.top,
    left: CALLOUT_ROOM.side,
    right: CALLOUT_ROOM.side,
    bottom:
      (snap === EstimatesSnap.Map ? getMapSnapHeight(height) : height * LIST_SHARE) + CALLOUT_ROOM.bottom,
  });

  /** The place of the sheet for which the map shows the whole trip. */
  const fittedAt = useRef<number>(undefined);

  // An effect event sees the trip, insets and window of the latest render without making them
  // reasons to draw. So a title that changes by itself shows at the next new route.
  const draw = useEffectEvent((coordinates: readonly LatLngV2[]) => {
    // The index is animated and can lie between two stops; 1.4 counts as stop 1.
    fittedAt.current = Math.round(sheetAnimatedIndex.get());
    mapRef.current?.addMapPadding(paddingAt(fittedAt.current));
    drawEstimateRoute({
      coordinates,
      sourceAddress: trip.source?.title,
      onSourceClick: () => changePlace('source'),
      destinationPoints: trip.stops.map(pointOf),
      destinationTitles: trip.stops.map(({ title }) => title),
      destAddress: trip.stops.at(-1)?.title,
      onDestClick: () => changePlace('destination'),
      showEditIcon: true,
      skipDefaultMapPadding: true,
    });
  });
  useEffect(() => {
    if (route) draw(route);
  }, [route]);

  const fit = (snap: number) => {
    // Stops above the list keep the last framing, and `fittedAt` with it, so a sheet that goes up
    // from the list and back to it moves nothing.
    if (!route || snap > EstimatesSnap.List || snap === fittedAt.current) return;
    fittedAt.current = snap;
    mapRef.current?.fitToCoordinates({ coordinates: route, edgePadding: paddingAt(snap) });
  };
  useAnimatedReaction(
    () => Math.round(sheetAnimatedIndex.get()),
    (snap, before) => {
      // On the first run `before` is null, so `fit` is called then too, and does nothing if `draw`
      // has framed that stop.
      if (snap !== before) scheduleOnRN(fit, snap);
    },
  );

  // The map is taken when the effect starts, so the cleanup reaches that same map even if the ref
  // has been emptied by then. The stage is read from the store in the cleanup, since a value from
  // the first render would be out of date.
  useEffect(() => {
    const { current: map } = mapRef;
    map?.changeAutoAnimationToCurrentLocation(false);
    return () => {
      map?.changeAutoAnimationToCurrentLocation(true);
      // While a driver is looked for, the same way stays on the map.
      const isBooked = selectBottomSheetStage(store.getState()) === BottomSheetStage.LookingForRides;
      if (!isBooked && map?.hasRoute(DEFAULT_ROUTE_ID)) map.removeRoute(DEFAULT_ROUTE_ID);
    };
  }, [mapRef]);
}
