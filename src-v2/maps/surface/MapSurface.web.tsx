import type { Map as LibraryMap } from 'maplibre-gl';
import { type ComponentProps, type CSSProperties, useEffect, useEffectEvent, useRef, useState } from 'react';
import { RiderDot } from '../markers/RiderDot';
import { createBrowserCamera, toLibraryZoom } from './browser-camera';
import { position } from './geo-json';
import { LoadedMapContext, loadMap } from './loaded-map';
import { drawScene } from './scene-layers';
import type { MapSurfaceProps } from './surface-props';

/** The colour of the ground, so that the map comes up softly. East stays right in every language. */
const fill: CSSProperties = { position: 'absolute', inset: 0, background: '#F4F6FA', direction: 'ltr' };

/** The browser's map. It loads after the first screen and then draws what the scene holds by that time. */
export function MapSurface(props: MapSurfaceProps) {
  const { handle, showsUserLocation, userLocation, children } = props;
  const container = useRef<HTMLDivElement>(null);
  const [loaded, setLoaded] = useState<ComponentProps<typeof LoadedMapContext>['value']>();

  const create = useEffectEvent(async (element: HTMLDivElement, isGone: () => boolean) => {
    const { library, style, hasAttribution, furnish } = await loadMap();
    if (isGone()) return undefined;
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
    });
    if (hasAttribution) map.addControl(new library.AttributionControl(), 'bottom-left');
    map.touchZoomRotate.disableRotation();
    listen(map);
    map.once('load', () => {
      furnish(map);
      setLoaded({ library, map });
    });
    return map;
  });

  const onPress = useEffectEvent(() => props.onPress());
  const onMoveStart = useEffectEvent(() => props.onMoveStart());
  const onSettle = useEffectEvent((map: LibraryMap, isGesture: boolean) => {
    const { lat, lng } = map.getCenter();
    props.onSettle({ region: { latitude: lat, longitude: lng }, isGesture });
  });
  const listen = useEffectEvent((map: LibraryMap) => {
    map.on('click', () => onPress());
    map.on('movestart', () => onMoveStart());
    map.on('moveend', ({ originalEvent }) => onSettle(map, !!originalEvent));
  });

  useEffect(() => {
    const element = container.current;
    if (!element) return undefined;
    let isGone = false;
    const map = create(element, () => isGone);
    const observer = new ResizeObserver(() => {
      const { clientWidth: width, clientHeight: height } = element;
      // A hidden map has no size, but keeps its camera.
      if (width > 0) handle.setSize({ width, height });
    });
    observer.observe(element);
    return () => {
      isGone = true;
      observer.disconnect();
      setLoaded(undefined);
      void map.then(created => created?.remove());
    };
  }, [handle]);

  useEffect(() => {
    if (!loaded) return undefined;
    const camera = createBrowserCamera(loaded.map);
    const draw = drawScene(loaded.map, handle.store.read);
    let padding = handle.store.read().staticPadding;
    if (padding) camera.setPadding(padding.sides, false);
    const update = () => {
      draw();
      const { staticPadding } = handle.store.read();
      if (staticPadding && staticPadding !== padding)
        camera.setPadding(staticPadding.sides, staticPadding.isAnimated);
      padding = staticPadding;
    };
    draw();
    const unsubscribe = handle.store.subscribe(update);
    handle.setHost(camera);
    return () => {
      unsubscribe();
      handle.setHost(undefined);
    };
  }, [loaded, handle]);

  return (
    <div style={fill}>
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
