import type { Map as LibraryMap } from 'maplibre-gl';
import {
  type CSSProperties,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
  useSyncExternalStore,
} from 'react';
import { afterFirstContentFrame } from '@/app/launch/first-frame';
import type { City } from '../city/city-data';
import { cityPlace } from '../city/city-place';
import { fromLatLng } from '../geometry/spherical-geometry';
import type { Padding } from '../scene/map-records';
import { toLibraryZoom } from '../surface/browser-camera';
import type { StartView } from '../use-start-view';
import { loadDrawnCity } from './load-drawn-city';
import { type SketchView, sketchCity } from './sketch-city';

interface CitySketchProps extends StartView {
  padding?: Padding;
  /** Once there is a map, the sketch follows it. */
  map?: LibraryMap;
}

const cameraOf = (map: LibraryMap): SketchView => {
  const { lat, lng } = map.getCenter();
  return { center: { lat, lon: lng }, zoom: map.getZoom(), at: map.project([lng, lat]) };
};

/** The drawn city's ground and roads, there at once while the map still loads. */
export function CitySketch({ startAt, zoomLevel, padding, map }: CitySketchProps) {
  const canvas = useRef<HTMLCanvasElement>(null);
  const [city, setCity] = useState<City>();
  const place = useSyncExternalStore(cityPlace.subscribe, cityPlace.get);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the city is another one wherever it lies
  useEffect(() => {
    // At the start of the app, the sheet over the map is drawn first.
    afterFirstContentFrame()
      .then(loadDrawnCity)
      .then(setCity, () => undefined);
  }, [place]);

  const draw = useEffectEvent(() => {
    const { current: element } = canvas;
    if (!element || !city) return;
    const { left = 0, right = 0, top = 0, bottom = 0 } = padding ?? {};
    const start = {
      center: fromLatLng(startAt),
      zoom: toLibraryZoom(zoomLevel),
      at: {
        x: (left + element.clientWidth - right) / 2,
        y: (top + element.clientHeight - bottom) / 2,
      },
    };
    sketchCity(element, city, map ? cameraOf(map) : start);
  });
  const { latitude, longitude } = startAt;
  // biome-ignore lint/correctness/useExhaustiveDependencies: what is drawn depends on all of these
  useLayoutEffect(() => draw(), [city, latitude, longitude, zoomLevel, padding, map]);
  // Behind another tab it has no size, and what changes there is drawn when it comes back.
  useEffect(() => {
    const sizes = new ResizeObserver(() => draw());
    if (city && canvas.current) sizes.observe(canvas.current);
    return () => sizes.disconnect();
  }, [city]);
  useEffect(() => {
    const follow = () => draw();
    map?.on('move', follow);
    return () => void map?.off('move', follow);
  }, [map]);

  return city && <canvas ref={canvas} style={fill} />;
}

const fill: CSSProperties = { position: 'absolute', inset: 0, width: '100%', height: '100%' };
