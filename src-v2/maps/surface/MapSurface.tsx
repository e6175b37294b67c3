import { Fragment, type RefObject, useEffect, useLayoutEffect, useRef, useState } from 'react';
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

/** The zoom at which so many degrees of longitude fill the map's width. */
const zoomOf = (degrees: number, width: number) => Math.log2((360 * width) / (WORLD_SIZE * degrees));

/** The phone's map. */
export function MapSurface(props: MapSurfaceProps) {
  const { handle, startAt, zoomLevel, onPress, onMoveStart, onSettle, children } = props;
  const view = useRef<MapView>(null);
  const [camera] = useState(() => createPhoneCamera(view));
  // The padding changes in one step, without animation, since each change stops the camera.
  const mapPadding = useScene(handle.store, 'staticMapPadding')?.sides ?? NO_PADDING;
  const [returns, setReturns] = useState(0);
  const isReady = useRef(false);
  const { width } = useWindowDimensions();
  const [initialCamera] = useState({ center: startAt, zoom: zoomLevel, heading: 0, pitch: 0, altitude: 0 });
  useEffect(() => () => handle.setHost(undefined), [handle]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each new padding stops the camera
  useLayoutEffect(camera.stop, [camera, mapPadding]);
  const drawing = useDrawing(isReady);

  function connect() {
    camera.comeBack();
    // A map that another screen has covered starts anew.
    if (isReady.current) {
      setReturns(count => count + 1);
      return;
    }
    isReady.current = true;
    handle.setHost({
      moveCamera: camera.moveCamera,
      async getCamera() {
        const now = await view.current?.getCamera();
        return { center: now?.center ?? startAt, zoom: now?.zoom ?? zoomLevel, heading: now?.heading ?? 0 };
      },
      takeSnapshot: async options => (await view.current?.takeSnapshot(options)) ?? '',
    });
  }

  return (
    <MapView
      key={drawing}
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
      onRegionChangeComplete={({ latitude, longitude, longitudeDelta }, { isGesture = false }) => {
        onSettle({ region: { latitude, longitude }, isGesture }, zoomOf(longitudeDelta, width));
        camera.rest();
      }}
    >
      {/* A map that comes back shows lines and areas as they were at first. */}
      <Fragment key={returns}>
        <Areas handle={handle} />
        <Lines handle={handle} />
      </Fragment>
      {children}
    </MapView>
  );
}

/**
 * Google's map takes no pins and lines any more when another screen has covered it before it was ready. So it is made
 * anew for the rider's return. Gives the number of the one that is shown.
 */
function useDrawing(isReady: RefObject<boolean>) {
  const isInFront = useIsInFront();
  const isLost = useRef(false);
  const [drawing, setDrawing] = useState(0);
  useEffect(() => {
    if (!isInFront) return undefined;
    if (isLost.current) {
      isReady.current = false;
      setDrawing(count => count + 1);
    }
    return () => {
      isLost.current = !isReady.current;
    };
  }, [isInFront, isReady]);
  return drawing;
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

/** With round caps the map draws dots as wide as the line, whatever length they have. So only short dashes get them. */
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
