import { type RefObject, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { PixelRatio, StyleSheet, useWindowDimensions } from 'react-native';
import MapView, { Circle, Polygon, Polyline, PROVIDER_GOOGLE } from 'react-native-maps';
import { useIsInFront } from '@/app/routes/use-is-in-front';
import type { MapPolyline, Padding } from '../scene/map-records';
import { useScene } from '../scene/use-scene';
import { coloredRuns } from './drawn-line';
import { createPhoneCamera } from './phone-camera';
import type { MapSurfaceProps } from './surface-props';

const EDGE_WIDTH = 2;
/** Points across the world at zoom 0. */
const WORLD_SIZE = 256;

const quietMap = [
  {
    featureType: 'road',
    elementType: 'geometry.fill',
    stylers: [{ color: '#c2d3e6' }, { visibility: 'on' }],
  },
  {
    featureType: 'road',
    elementType: 'geometry.stroke',
    stylers: [{ color: '#c2d3e6' }, { visibility: 'on' }],
  },
  { featureType: 'poi', elementType: 'labels.icon', stylers: [{ visibility: 'off' }] },
];

const NO_PADDING: Padding = { top: 0, right: 0, bottom: 0, left: 0 };

/** The zoom at which so many degrees of longitude fill so many points. */
const zoomOf = (degrees: number, width: number) => Math.log2((360 * width) / (WORLD_SIZE * degrees));

/** The phone's map. */
export function MapSurface(props: MapSurfaceProps) {
  const { handle } = props;
  const view = useRef<MapView>(null);
  const [camera] = useState(() => createPhoneCamera(view));
  useEffect(() => () => handle.setHost(undefined), [handle]);
  const drawing = useDrawing();
  return drawing && <GoogleMap key={drawing} {...props} view={view} camera={camera} />;
}

/** How long a screen takes to slide over another one, with some to spare. */
const COVERING_MS = 500;

/**
 * The number of the map that is drawn, if another screen doesn't cover it. Google's map can't
 * outlive that: each return would make one more and free none, and one that was covered before it
 * was ready takes no pins any more.
 */
function useDrawing() {
  const isInFront = useIsInFront();
  const [map, setMap] = useState({ isInFront, isDrawn: isInFront, number: 1 });
  if (map.isInFront !== isInFront)
    setMap({ isInFront, isDrawn: true, number: isInFront ? map.number + 1 : map.number });
  useEffect(() => {
    if (isInFront) return undefined;
    const covered = setTimeout(() => setMap(now => ({ ...now, isDrawn: false })), COVERING_MS);
    return () => clearTimeout(covered);
  }, [isInFront]);
  return map.isDrawn ? map.number : undefined;
}

interface GoogleMapProps extends MapSurfaceProps {
  view: RefObject<MapView | null>;
  camera: ReturnType<typeof createPhoneCamera>;
}

function GoogleMap({ view, camera, ...props }: GoogleMapProps) {
  const { handle, startAt, zoomLevel, onPress, onMoveStart, onSettle, children } = props;
  // The padding changes in one step, without animation, since each change stops the camera.
  const mapPadding = useScene(handle.store, 'staticMapPadding')?.sides ?? NO_PADDING;
  const screen = useWindowDimensions();
  const lastCamera = () => {
    const zoom = handle.currentZoom.current;
    return zoom === undefined
      ? { center: startAt, zoom: zoomLevel, heading: 0 }
      : { center: handle.currentRegion.current.region, zoom, heading: 0 };
  };
  const [initialCamera] = useState(() => ({ ...lastCamera(), pitch: 0, altitude: 0 }));
  /** The rider had moved the map before it was covered, which still holds when the new one first rests. */
  const isLeftByRider = useRef(handle.currentRegion.current.isGesture);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each new padding stops the camera
  useLayoutEffect(camera.stop, [camera, mapPadding]);

  function connect() {
    camera.comeBack();
    handle.setHost({
      moveCamera: camera.moveCamera,
      async getCamera() {
        const now = await view.current?.getCamera();
        const last = lastCamera();
        return {
          center: now?.center ?? last.center,
          zoom: now?.zoom ?? last.zoom,
          heading: now?.heading ?? last.heading,
        };
      },
      takeSnapshot: async options => (await view.current?.takeSnapshot(options)) ?? '',
    });
  }

  return (
    <MapView
      ref={view}
      provider={PROVIDER_GOOGLE}
      style={StyleSheet.absoluteFill}
      customMapStyle={quietMap}
      userInterfaceStyle="light"
      initialCamera={initialCamera}
      minZoomLevel={props.minZoomLevel}
      maxZoomLevel={props.maxZoomLevel}
      mapPadding={mapPadding}
      showsUserLocation={props.showsUserLocation}
      showsMyLocationButton={false}
      showsCompass={false}
      toolbarEnabled={false}
      moveOnMarkerPress={false}
      rotateEnabled={false}
      pitchEnabled={false}
      onLayout={({ nativeEvent: { layout } }) =>
        handle.setSize({ width: layout.width, height: layout.height })
      }
      onMapReady={connect}
      onPress={onPress}
      onRegionChangeStart={(_, { isGesture = false }) => {
        if (isGesture) camera.letGo();
        onMoveStart();
      }}
      onRegionChangeComplete={({ latitude, longitude, longitudeDelta }, details) => {
        const isGesture = !!details.isGesture || (isLeftByRider.current && camera.isFree());
        isLeftByRider.current = false;
        const { width } = handle.getSize() ?? screen;
        const freeWidth = width - mapPadding.left - mapPadding.right;
        onSettle({ region: { latitude, longitude }, isGesture }, zoomOf(longitudeDelta, freeWidth));
        camera.rest();
      }}
    >
      <Areas handle={handle} />
      <Lines handle={handle} />
      {children}
    </MapView>
  );
}

function Areas({ handle: { store } }: Pick<MapSurfaceProps, 'handle'>) {
  const polygons = [...useScene(store, 'polygons').values()];
  const circles = [...useScene(store, 'circles').values()];
  return (
    <>
      {polygons.map(
        ({ id, visible, coordinates, lineDashPattern, ...look }) =>
          visible && (
            <Polygon
              key={id}
              {...look}
              coordinates={[...coordinates]}
              lineDashPattern={lineDashPattern.map(inPixels)}
            />
          ),
      )}
      {circles.map(({ id, visible, ...circle }) => visible && <Circle key={id} {...circle} />)}
    </>
  );
}

function Lines({ handle: { store } }: Pick<MapSurfaceProps, 'handle'>) {
  const lines = [...useScene(store, 'polylines').values()];
  return lines.map(line => line.visible && <Line key={line.id} line={line} />);
}

const inPixels = (points: number) => PixelRatio.getPixelSizeForLayoutSize(points);

/**
 * With round caps the map draws dots as wide as the line, whatever length they have.
 * So only short dashes get them.
 */
function dashesOf(pattern: readonly number[], width: number) {
  const [dash = 0, gap = 0] = pattern;
  if (dash >= width) return { cap: 'butt' as const, pattern: pattern.map(inPixels) };
  return { cap: 'round' as const, pattern: [dash, Math.max(1, dash + gap - width)].map(inPixels) };
}

/** A solid line has a white edge, so that it stands out from the roads. */
function Line({ line }: { line: MapPolyline }) {
  const runs = coloredRuns(line);
  const { strokeWidth } = line;
  const dashes = line.lineDashPattern && dashesOf(line.lineDashPattern, strokeWidth);
  return (
    <>
      {!dashes && (
        <Polyline
          coordinates={runs.flatMap(({ coordinates }) => coordinates)}
          strokeColor="#FFFFFF"
          strokeWidth={strokeWidth + 2 * EDGE_WIDTH}
          lineCap="round"
          zIndex={1}
        />
      )}
      {runs.map(({ color, coordinates: [start, ...rest] }) => (
        <Polyline
          key={`${start?.latitude},${start?.longitude}`}
          coordinates={start ? [start, ...rest] : rest}
          strokeColor={color}
          strokeWidth={strokeWidth}
          lineDashPattern={dashes?.pattern}
          lineCap={dashes?.cap ?? 'round'}
          zIndex={2}
        />
      ))}
    </>
  );
}
