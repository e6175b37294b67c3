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
import { cardSceneCamera, INTRO_ZOOM } from './scene-camera';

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

/** Brings the rider into what the sheet leaves free of the map. The camera follows longer walks only. */
export function useHomeCamera({ mode, height, openMapHeight }: HomeCamera) {
  const { mapRef } = use(MapContext);
  const rider = useSeenPosition();
  const { width } = useWindowDimensions();
  const anchor = useRef<LatLngV2>(undefined);
  const isOpen = mode === 'header';
  const visible = isOpen ? visibleMapHeightFor(openMapHeight) : MAP_BAND_VISIBLE_HEIGHT;

  const recenter = (duration = INTRO_TIMELINE_MS.modeSwitchDuration) => {
    const { current: map } = mapRef;
    if (!rider || !map) return;
    anchor.current = rider;
    map.addStaticMapPadding({ bottom: Math.max(0, height - visible) }, { animated: false });
    const here = fromLatLng(rider);
    const { lat, lon, zoom } = isOpen
      ? sceneAround(here, map, { width, height: visible })
      : { ...here, zoom: INTRO_ZOOM.card };
    map.animateCamera({ lat, lon, zoom, duration });
  };
  const onRoom = useEffectEvent(() => recenter());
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
  return recenter;
}
