import { use, useEffect, useEffectEvent, useRef } from 'react';
import { useWindowDimensions } from 'react-native';
import { useAnimatedReaction, useReducedMotion } from 'react-native-reanimated';

import { scheduleOnRN } from 'react-native-worklets';
import type { LatLngV2, LocationObject } from '@/app/session/places';
import { BottomSheetStage } from '@/app/session/session-enums';
import { selectBottomSheetStage } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { store } from '@/app/store/store';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { hapticEffect } from '@/design/press/haptics';
import { useAnimatedContextValues } from '@/design/sheet-position/AnimatedValuesProvider';
import { toLatLng } from '@/maps/geometry/spherical-geometry';
import { MapContext } from '@/maps/map-context';
import { DEFAULT_ROUTE_ID } from '@/maps/route/route-ids';
import { useMapRoute } from '@/maps/route/use-map-route';
import { selectTrip } from '../flow/select-trip';
import { EstimatesSnap, getMapSnapHeight, getRideHeaderBottom } from '../sheet/estimates-sheet-stops';
import { selectMapFocus, selectOwnSource, selectOwnStops, selectWalkScene } from '../walk/walk-selectors';
import { changePlace } from './change-place';
import { planFocusWalk, runFlights } from './focus-plan';
import { clearWalk, paintWalk } from './paint-walk';

/** Room for the pins' callouts at the route's ends. */
const CALLOUT_ROOM = { top: 56, side: 96, bottom: 28 };
const LIST_SHARE = 0.7;

const pointOf = ({ lat, lng }: LocationObject): LatLngV2 | undefined =>
  lat === undefined || lng === undefined ? undefined : { latitude: lat, longitude: lng };

/** Draws the trip and its walks in the part of the map that the sheet leaves free, and takes it off when the rider leaves. */
export function useScenePainter(searchId: string | null) {
  const { mapRef } = use(MapContext);
  const { drawEstimateRoute } = useMapRoute();
  const { height } = useWindowDimensions();
  const { top } = useSafeAreaInsets();
  const { sheetAnimatedIndex } = useAnimatedContextValues();
  const scene = useAppSelector(selectWalkScene);
  const focus = useAppSelector(selectMapFocus);
  const ownSource = useAppSelector(selectOwnSource);
  const ownStops = useAppSelector(selectOwnStops);
  const reduceMotion = useReducedMotion();
  const trip = useAppSelector(selectTrip);

  const paddingAt = (snap: number) => ({
    top: getRideHeaderBottom(top) + CALLOUT_ROOM.top,
    left: CALLOUT_ROOM.side,
    right: CALLOUT_ROOM.side,
    bottom:
      (snap === EstimatesSnap.Map ? getMapSnapHeight(height) : height * LIST_SHARE) + CALLOUT_ROOM.bottom,
  });

  /** What the camera has yet to do for the walks. */
  const stopFlights = useRef<() => void>(undefined);
  /** The place of the sheet for which the map is framed. */
  const framedAt = useRef<number>(undefined);

  const frame = (snap: number, isAsked: boolean) => {
    const { current: map } = mapRef;
    stopFlights.current?.();
    if (!map || scene.route.length === 0) return;
    framedAt.current = snap;
    const edgePadding = paddingAt(snap);
    map.addMapPadding(edgePadding);
    if (focus === 'trip') return map.fitToCoordinates({ coordinates: scene.route.map(toLatLng) });
    const ends = scene.ends.filter(({ side }) => focus === 'both' || side === focus);
    stopFlights.current = runFlights(
      planFocusWalk(ends, reduceMotion),
      ({ points, durationMs: duration }) =>
        map.fitToCoordinates({ coordinates: points.map(toLatLng), duration }),
      () => isAsked && hapticEffect('selection'),
    );
  };

  const paint = useEffectEvent(() => {
    if (mapRef.current) paintWalk(mapRef.current, scene, focus === 'trip');
    // A walk that is only looked at starts from the rider's own places.
    const [source, stops] =
      scene.mode === 'applied' ? [trip.source, trip.stops] : [ownSource, ownStops.filter(stop => !!stop)];
    drawEstimateRoute({
      coordinates: scene.route.map(toLatLng),
      sourceAddress: source?.title,
      onSourceClick: () => changePlace('source'),
      destinationPoints: stops.map(pointOf),
      destinationTitles: stops.map(({ title }) => title),
      destAddress: stops.at(-1)?.title,
      onDestClick: () => changePlace('destination'),
      showEditIcon: true,
      keepsCamera: true,
    });
  });
  const frameAnew = useEffectEvent(() => frame(Math.round(sheetAnimatedIndex.get()), true));

  // Answers that say the same again make new objects, so the effects follow what these hold.
  const routeShown = JSON.stringify([scene.route.length, scene.route[0], scene.route.at(-1)]);
  const walksShown = JSON.stringify([scene.mode, scene.ends]);
  const walksFramed = focus === 'trip' ? '' : walksShown;
  // biome-ignore lint/correctness/useExhaustiveDependencies: these tell when the map has to change
  useEffect(() => paint(), [searchId, routeShown, walksShown, focus]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: these tell when the camera has to move
  useEffect(() => frameAnew(), [searchId, routeShown, walksFramed, focus]);

  const followSheet = (snap: number) => {
    if (snap <= EstimatesSnap.List && snap !== framedAt.current) frame(snap, false);
  };
  useAnimatedReaction(
    () => Math.round(sheetAnimatedIndex.get()),
    (snap, before) => {
      if (snap !== before) scheduleOnRN(followSheet, snap);
    },
  );

  useEffect(() => {
    const { current: map } = mapRef;
    map?.changeAutoAnimationToCurrentLocation(false);
    return () => {
      stopFlights.current?.();
      if (map) clearWalk(map);
      map?.changeAutoAnimationToCurrentLocation(true);
      // While a driver is looked for, the same way stays on the map.
      const isBooked = selectBottomSheetStage(store.getState()) === BottomSheetStage.LookingForRides;
      if (!isBooked && map?.hasRoute(DEFAULT_ROUTE_ID)) map.removeRoute(DEFAULT_ROUTE_ID);
    };
  }, [mapRef]);
}
