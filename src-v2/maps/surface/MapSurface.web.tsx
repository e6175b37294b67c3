/*
 * Runs the browser's map and ties it to the handle and its scene store. A first effect creates the
 * map inside the container and reports the container's size. Once the style is there, `loaded` is
 * set, which lets a second effect connect the camera and the drawn layers, and lets the markers
 * render. Store changes then reach the map through a subscription, and the map's own events go out
 * through the callbacks in the props. When everything has loaded, the sketch is taken away.
 */
import type { Map as LibraryMap } from 'maplibre-gl';
import { type ComponentProps, type CSSProperties, useEffect, useEffectEvent, useRef, useState } from 'react';
import { quietly } from '@/app/async/quietly';
import { wait } from '@/app/async/wait';
import { whenSplashHidden } from '@/app/launch/splash';
import { getTranslationString as t } from '@/i18n/translate';
import { CitySketch } from '../drawn-city/CitySketch';
import { GROUND } from '../drawn-city/city-look';
import { mapsLabels } from '../maps-labels';
import { RiderDot } from '../markers/RiderDot';
import { useScene } from '../scene/use-scene';
import { createBrowserCamera, fromLibraryZoom, toLibraryZoom } from './browser-camera';
import { canDrawMaps } from './can-draw-maps';
import { position } from './geo-json';
import { LoadedMapContext, loadMap } from './loaded-map';
import { clearNamesOffPins } from './name-clearance';
import { drawScene } from './scene-layers';
import type { MapSurfaceProps } from './surface-props';

/** East stays right in every language. */
const fill: CSSProperties = { position: 'absolute', inset: 0, direction: 'ltr' };
const ground: CSSProperties = { ...fill, background: GROUND };

const RETRY_MS = 3000;

/** The browser's map. Until it has loaded, a sketch of the city shows through it. */
export function MapSurface(props: MapSurfaceProps) {
  const { handle, startAt, zoomLevel, showsUserLocation, userLocation, children } = props;
  const container = useRef<HTMLDivElement>(null);
  const staticMapPadding = useScene(handle.store, 'staticMapPadding');
  // Set in two stages: `loaded` as soon as the style can take layers and markers, `isComplete`
  // only when the first full picture is there. In between, the sketch is handed the map as well.
  const [loaded, setLoaded] = useState<ComponentProps<typeof LoadedMapContext>['value']>();
  const [isComplete, setIsComplete] = useState(false);

  // The component can go away during any of the waits, so `isGone` is asked again after them.
  // Otherwise a map would be created in an element that is no longer shown.
  const create = useEffectEvent(async (element: HTMLDivElement, isGone: () => boolean) => {
    // The map waits for the end of the splash. Even asking the browser whether it draws
    // maps would delay the first screen.
    await new Promise<void>(whenSplashHidden);
    // A browser that can't draw maps goes on showing the sketch.
    if (isGone() || !canDrawMaps()) return undefined;
    let parts = await quietly('The map did not load:', loadMap);
    // A failed load leaves `parts` empty, and it is tried again every three seconds until it
    // succeeds or the component is gone.
    while (!parts && !isGone()) {
      await wait(RETRY_MS);
      parts = await quietly('The map did not load:', loadMap);
    }
    if (!parts || isGone()) return undefined;
    const { library, style, hasAttribution, furnish } = parts;
    const { startAt, zoomLevel, minZoomLevel, maxZoomLevel = 20 } = props;
    const map = new library.Map({
      container: element,
      style,
      center: position(startAt),
      zoom: toLibraryZoom(zoomLevel),
      minZoom: minZoomLevel && toLibraryZoom(minZoomLevel),
      maxZoom: toLibraryZoom(maxZoomLevel),
      attributionControl: false,
      dragRotate: false,
      pitchWithRotate: false,
      touchPitch: false,
      renderWorldCopies: false,
      fadeDuration: 150,
      locale: { 'Map.Title': t(mapsLabels.MapMovedByArrowKeys) },
    });
    if (hasAttribution) map.addControl(new library.AttributionControl(), 'bottom-left');
    // Pinching still zooms; only the twist of two fingers is turned off.
    map.touchZoomRotate.disableRotation();
    listen(map);
    // Layers can only be added once the style is there, so `loaded` waits for this event. The
    // first resting place is reported by hand, since no movement led to it.
    map.once('style.load', () => {
      setLoaded({ library, map });
      onSettle(map, false);
    });
    map.once('load', () => {
      furnish(map);
      setIsComplete(true);
    });
    return map;
  });

  // The map's listeners are registered once. Through these effect events they still call the
  // callbacks of the latest render, and a new callback doesn't create a new map.
  const onPress = useEffectEvent(() => props.onPress());
  const onMoveStart = useEffectEvent(() => props.onMoveStart());
  const onSettle = useEffectEvent((map: LibraryMap, isGesture: boolean) => {
    const { lat, lng } = map.getCenter();
    props.onSettle({ region: { latitude: lat, longitude: lng }, isGesture }, fromLibraryZoom(map.getZoom()));
  });
  const listen = useEffectEvent((map: LibraryMap) => {
    map.on('click', ({ originalEvent }) => {
      // The map also hears of presses on its markers, and before they do.
      if (originalEvent.target === map.getCanvas()) onPress();
    });
    map.on('movestart', () => onMoveStart());
    // The library passes on a browser event only for moves that the user caused. Moves made by
    // code have none and so don't count as gestures.
    map.on('moveend', ({ originalEvent }) => onSettle(map, !!originalEvent));
  });

  useEffect(() => {
    const element = container.current;
    if (!element) return undefined;
    let isGone = false;
    // Creation takes a while, so this is a promise. The cleanup below waits for it and removes the
    // map if one was made.
    const map = quietly('The map did not start:', () => create(element, () => isGone));
    const observer = new ResizeObserver(() => {
      const { clientWidth: width, clientHeight: height } = element;
      // A hidden map has no size, but keeps its camera.
      if (width > 0) handle.setSize({ width, height });
    });
    // Observing also reports the present size, so the handle gets a size without any resize.
    observer.observe(element);
    return () => {
      isGone = true;
      observer.disconnect();
      // If only the handle changes, the component stays. It then goes back to the sketch and takes
      // down its markers until the next map has loaded.
      setLoaded(undefined);
      setIsComplete(false);
      void map.then(created => created?.remove());
    };
  }, [handle]);

  useEffect(() => {
    if (!loaded) return undefined;
    const camera = createBrowserCamera(loaded.map);
    const draw = drawScene(loaded.map, handle.store.read);
    // Remembers the padding that was applied last. The starting one is set without animation, so
    // the map doesn't visibly shift as it appears.
    let padding = handle.store.read().staticMapPadding;
    if (padding) camera.setPadding(padding.sides, false);
    // Runs on every change of the scene, whichever part it concerns. The padding is compared by
    // identity, so a new marker or line doesn't move the camera.
    const update = () => {
      draw();
      const { staticMapPadding } = handle.store.read();
      if (staticMapPadding && staticMapPadding !== padding)
        camera.setPadding(staticMapPadding.sides, staticMapPadding.isAnimated);
      padding = staticMapPadding;
    };
    // The subscription only hears of later changes, so what the store already holds is drawn here.
    draw();
    const unsubscribe = handle.store.subscribe(update);
    // The host is set last, when the scene is drawn and the padding applied, so that camera calls
    // meet a map that is ready for them.
    handle.setHost(camera);
    return () => {
      unsubscribe();
      handle.setHost(undefined);
    };
  }, [loaded, handle]);

  const markers = useScene(handle.store, 'markers');
  useEffect(() => {
    if (!loaded) return;
    // The rider's dot counts as one more pin, but only while it is shown.
    const rider = showsUserLocation && userLocation ? [{ coordinate: userLocation }] : [];
    clearNamesOffPins(loaded.map, [...markers.values(), ...rider]);
  }, [loaded, markers, showsUserLocation, userLocation]);

  // The children wait for `loaded`, because markers take their map from the context. The sketch
  // stands before the container, which lies over it.
  return (
    <div style={ground}>
      {!isComplete && (
        <CitySketch
          startAt={startAt}
          zoomLevel={zoomLevel}
          padding={staticMapPadding?.sides}
          map={loaded?.map}
        />
      )}
      <div ref={container} style={fill} />
      {loaded && (
        <LoadedMapContext value={loaded}>
          {showsUserLocation && userLocation && <RiderDot at={userLocation} />}
          {children}
        </LoadedMapContext>
      )}
    </div>
  );
}
