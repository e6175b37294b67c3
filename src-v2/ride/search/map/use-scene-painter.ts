/*
 * Keeps the map's picture of the ride and its walks in step with the store. One effect paints
 * route and pins, a second paints the walks of the same scene, and `useSceneCamera` moves the
 * camera by itself. A last effect turns off the map's automatic moves to the current location
 * while the hook is mounted, and its cleanup takes the drawing off. Handlers for directions read
 * the store when pressed, so they don't depend on the last render.
 */
import { use, useEffect, useState } from 'react';
import { latLongOf } from '@/app/session/places';
import { BottomSheetStage } from '@/app/session/session-enums';
import { selectBottomSheetStage, selectCurrentLocationCoords } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { store } from '@/app/store/store';
import { openGoogleMapsWalking } from '@/links/sharing/google-maps';
import { fromLatLng } from '@/maps/geometry/spherical-geometry';
import { MapContext } from '@/maps/map-context';
import { DEFAULT_ROUTE_ID } from '@/maps/route/route-ids';
import { selectTrip } from '../flow/select-trip';
import { selectIsBeingBooked } from '../record/search-selectors';
import { focusMap, openWalkOptions } from '../walk/walk-focus';
import { buildEndWalkLeg } from '../walk/walk-legs';
import type { WalkSide } from '../walk/walk-options';
import { toWalkOverlay } from '../walk/walk-scene';
import {
  selectHasSeveralWalks,
  selectMapFocus,
  selectOwnSource,
  selectOwnStops,
  selectWalkScene,
} from '../walk/walk-selectors';
import { onClickDestination, onClickSource } from './change-place';
import { paintRide } from './paint-ride';
import { createWalkPainter } from './paint-walk';
import { useSceneCamera } from './use-scene-camera';

/**
 * Made once for the module, so every paint passes the same object.
 */
const pinHandlers = { onPressPickup: onClickSource, onPressDrop: onClickDestination };

/** The way to walk at one end, from where the rider is now. */
function legAt(side: WalkSide) {
  // Reads the store at the time of the call, so the leg starts from the latest known position and
  // not from that of a render.
  const state = store.getState();
  const end = selectWalkScene(state).ends.find(other => other.side === side);
  const here = selectCurrentLocationCoords(state)?.coords;
  return end && buildEndWalkLeg(end, here && fromLatLng(here));
}

/**
 * Without a leg at the time of painting there is no handler. With one, the press builds the leg
 * again, so the directions start from where the rider has got to since.
 */
const directionsAt = (side: WalkSide) => legAt(side) && (() => openGoogleMapsWalking(legAt(side)?.route));

/**
 * Draws the trip and its walks, and takes them off when the rider leaves.
 * Painting the same again costs nothing.
 */
export function useScenePainter() {
  const { mapRef } = use(MapContext);
  // Passed without calling it, so later renders make no new painter. The cleanup has to clear with
  // the same one that painted.
  const [walks] = useState(createWalkPainter);
  const scene = useAppSelector(selectWalkScene);
  const collapsed = useAppSelector(selectMapFocus) === 'trip';
  const hasSeveralWalks = useAppSelector(selectHasSeveralWalks);
  const pinsEditable = useAppSelector(state => !selectIsBeingBooked(state));
  const trip = useAppSelector(selectTrip);
  const ownSource = useAppSelector(selectOwnSource);
  const ownStops = useAppSelector(selectOwnStops);
  // A walk that is only looked at starts from the rider's own places.
  const source = scene.mode === 'applied' ? trip.source : ownSource;
  // Has to switch together with `source`, or the titles would mix the rider's own trip with the
  // one that has the walk in it.
  const places = scene.mode === 'applied' ? trip.stops : ownStops;

  // The last place is the drop. Of the places A, B and C, A and B are drawn as stops on the way,
  // and C only gives the drop its title.
  useEffect(() => {
    if (!mapRef.current) return;
    const stops = places.slice(0, -1).map(stop => ({ point: latLongOf(stop), title: stop?.title }));
    const titles = { pickup: source?.title, drop: places.at(-1)?.title };
    const ride = { endpoints: scene.pins, titles, stops, route: scene.route };
    paintRide(mapRef.current, ride, { pinsEditable, handlers: pinHandlers });
  }, [mapRef, scene, source, places, pinsEditable]);

  // Kept apart from the painting of the ride, so a change of focus repaints the walks alone. The
  // chip opens the options only when there are several walks to choose from.
  useEffect(() => {
    if (!mapRef.current) return;
    walks.paint(mapRef.current, toWalkOverlay(scene), {
      collapsed,
      handlers: {
        navigateTo: { pickup: directionsAt('pickup'), drop: directionsAt('drop') },
        onPressChip: hasSeveralWalks ? openWalkOptions : undefined,
      },
      focusEnd: ({ side }) => focusMap(side),
    });
  }, [mapRef, walks, scene, collapsed, hasSeveralWalks]);

  // Effects run in the order in which they are declared, so after a change of scene the camera is
  // planned once both paints are done.
  useSceneCamera();

  useEffect(() => {
    const { current: map } = mapRef;
    map?.changeAutoAnimationToCurrentLocation(false);
    return () => {
      // The walks go in either case; only the route's removal depends on the booking.
      if (map) walks.clear(map);
      map?.changeAutoAnimationToCurrentLocation(true);
      // The search for a driver shows the same route, so the route stays on the map.
      const isBooked = selectBottomSheetStage(store.getState()) === BottomSheetStage.LookingForRides;
      if (!isBooked && map?.hasRoute(DEFAULT_ROUTE_ID)) map.removeRoute(DEFAULT_ROUTE_ID);
    };
  }, [mapRef, walks]);
}
