import { use, useEffect, useEffectEvent, useRef } from 'react';
import { useWindowDimensions } from 'react-native';
import type { LatLngV2, LatLong } from '@/app/session/places';
import { distanceMetres, fromLatLng } from '@/maps/geometry/spherical-geometry';
import { MapContext } from '@/maps/map-context';
import type { MapHandle } from '@/maps/scene/map-handle';
import type { Size } from '@/maps/scene/map-records';
import { findNearestBusStation } from '@/transit/buses/nearby/nearby-stops';
import { peekTransportData } from '@/transit/network/transport-data-store';
import { useSeenPosition } from '../../seen-position';
import type { MapMode } from '../drusk-home-slice';
import { MAP_BAND_VISIBLE_HEIGHT, visibleMapHeightFor } from '../sheet/home-layout';
import { cardSceneCamera, dragCameraAt, type HomeMapCamera, INTRO_ZOOM } from './scene-camera';

const INTRO_TIMELINE_MS = { modeSwitchDuration: 450 };
/** The map follows the rider only after this distance. */
const RE_ANCHOR_METRES = 50;

/** On the open map the rider sees the nearest stop too, and the bus that is close to it. */
function sceneAround(here: LatLong, map: MapHandle, { width, height }: Size) {
  const stop = findNearestBusStation(here.lat, here.lon, peekTransportData()?.stations ?? []);
  if (!stop) return { ...here, zoom: INTRO_ZOOM.fullScreen };
  const [bus] = map.store
    .read()
    .vehicles.map(fromLatLng)
    .sort((a, b) => distanceMetres(here, a) - distanceMetres(here, b));
  const scene = cardSceneCamera(here, stop, bus, width, height);
  return { ...scene, zoom: Math.min(scene.zoom, INTRO_ZOOM.fullScreen) };
}

interface HomeCamera {
  mode: MapMode;
  height: number;
  /** What the lowered sheet leaves of the map. */
  openMapHeight: number;
}

/** A drag of the sheet, with the camera from which it began and the one of the sheet's other rest. */
interface Drag {
  /** How far the sheet was lowered then, between 0 and 1. */
  start: number;
  startMode: MapMode;
  /** Not known until the map has said so. */
  from?: HomeMapCamera;
  to: HomeMapCamera;
  /** How far it is lowered now. */
  lowered: number;
}

/**
 * Brings the rider into what the sheet leaves free of the map. The camera follows a
 * dragged sheet, but longer walks only.
 */
export function useHomeCamera({ mode, height, openMapHeight }: HomeCamera) {
  const { mapRef } = use(MapContext);
  const rider = useSeenPosition();
  const { width } = useWindowDimensions();
  const anchor = useRef<LatLngV2>(undefined);
  const isOpen = mode === 'header';
  const roomIn = (at: MapMode) =>
    at === 'header' ? visibleMapHeightFor(openMapHeight) : MAP_BAND_VISIBLE_HEIGHT;
  const visible = roomIn(mode);
  const cameraIn = (at: MapMode, here: LatLong, map: MapHandle): HomeMapCamera =>
    at === 'header'
      ? sceneAround(here, map, { width, height: roomIn(at) })
      : { ...here, zoom: INTRO_ZOOM.card };
  const takeRoom = () =>
    mapRef.current?.addStaticMapPadding({ bottom: Math.max(0, height - visible) }, { animated: false });

  const recenter = (duration = INTRO_TIMELINE_MS.modeSwitchDuration) => {
    const { current: map } = mapRef;
    if (!rider || !map) return;
    anchor.current = rider;
    takeRoom();
    const { lat, lon, zoom } = cameraIn(mode, fromLatLng(rider), map);
    map.animateCamera({ lat, lon, zoom, duration });
  };

  const drag = useRef<Drag>(undefined);
  const moveAlong = () => {
    if (!drag.current?.from) return;
    const { start, startMode, from, to, lowered } = drag.current;
    const [endMode, end] = startMode === 'card' ? (['header', 1] as const) : (['card', 0] as const);
    const share = end === start ? 1 : Math.min(Math.max((lowered - start) / (end - start), 0), 1);
    // How far above the middle of the whole map its place stands.
    const offsetIn = (at: MapMode) => (height - roomIn(at)) / 2;
    const camera = dragCameraAt(from, offsetIn(startMode), to, offsetIn(endMode), offsetIn(mode), share);
    mapRef.current?.animateCamera({ ...camera, duration: 0 });
  };
  /** The sheet has moved, in the rider's hand or on to its rest. */
  const follow = (lowered: number, isHeld: boolean, isAtRest: boolean) => {
    const { current: map } = mapRef;
    if (!drag.current) {
      // A rider who has moved the open map keeps it until the sheet is up.
      if (!isHeld || !rider || !map || (isOpen && map.currentRegion.current.isGesture)) return;
      const to = cameraIn(isOpen ? 'card' : 'header', fromLatLng(rider), map);
      const begun: Drag = { start: lowered, startMode: mode, to, lowered };
      drag.current = begun;
      void map.getCamera().then(camera => {
        if (camera) begun.from = { ...fromLatLng(camera.center), zoom: camera.zoom };
      });
    }
    drag.current.lowered = lowered;
    moveAlong();
    if (!isAtRest) return;
    drag.current = undefined;
    recenter();
  };

  const onRoom = useEffectEvent(() => {
    if (!drag.current) return recenter();
    takeRoom();
    moveAlong();
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: the free part of the map has changed
  useEffect(() => onRoom(), [height, visible]);

  const onMove = useEffectEvent(() => {
    const { current: last } = anchor;
    // A rider who has moved the open map isn't brought back to their own place.
    if (isOpen && mapRef.current?.currentRegion.current.isGesture) return;
    if (!rider || (last && distanceMetres(fromLatLng(last), fromLatLng(rider)) < RE_ANCHOR_METRES)) return;
    recenter(last ? undefined : 0);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new position may be far from the last one
  useEffect(() => onMove(), [rider]);
  return { recenter, follow };
}
