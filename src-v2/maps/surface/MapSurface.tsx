import { useEffect, useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';
import MapView, { Circle, Polygon, Polyline, PROVIDER_GOOGLE } from 'react-native-maps';
import type { MapPolyline, Padding } from '../scene/map-records';
import { useScene } from '../scene/use-scene';
import { coloredRuns } from './drawn-line';
import { createGlide } from './glide';
import type { MapSurfaceProps } from './surface-props';

const PADDING_MS = 100;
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

const sidesOf = ({ top, right, bottom, left }: Padding) => [top, right, bottom, left];

/** The map's own padding, which follows the sheets that cover it. */
function useMapPadding({ store }: MapSurfaceProps['handle']) {
  const staticMapPadding = useScene(store, 'staticMapPadding');
  const [sides, setSides] = useState(() =>
    sidesOf(staticMapPadding?.sides ?? { top: 0, right: 0, bottom: 0, left: 0 }),
  );
  const [glide] = useState(() => createGlide(sides, setSides));
  useEffect(() => {
    if (staticMapPadding)
      glide.to(sidesOf(staticMapPadding.sides), staticMapPadding.isAnimated ? PADDING_MS : 0);
    return glide.stop;
  }, [staticMapPadding, glide]);
  const [top = 0, right = 0, bottom = 0, left = 0] = sides;
  return { top, right, bottom, left };
}

/** The zoom at which so many degrees of longitude fill the map's width. */
const zoomOf = (degrees: number, width: number) => Math.log2((360 * width) / (WORLD_SIZE * degrees));

/** The phone's map. */
export function MapSurface(props: MapSurfaceProps) {
  const { handle, startAt, zoomLevel, onPress, onMoveStart, onSettle, children } = props;
  const view = useRef<MapView>(null);
  const mapPadding = useMapPadding(handle);
  const { width } = useWindowDimensions();
  const [initialCamera] = useState({ center: startAt, zoom: zoomLevel, heading: 0, pitch: 0, altitude: 0 });
  useEffect(() => () => handle.setHost(undefined), [handle]);

  const connect = () =>
    handle.setHost({
      moveCamera: (camera, duration) =>
        view.current?.animateCamera({ pitch: 0, altitude: 0, ...camera }, { duration }),
      async getCamera() {
        const camera = await view.current?.getCamera();
        return {
          center: camera?.center ?? startAt,
          zoom: camera?.zoom ?? zoomLevel,
          heading: camera?.heading ?? 0,
        };
      },
      takeSnapshot: async options => (await view.current?.takeSnapshot(options)) ?? '',
    });

  return (
    <MapView
      ref={view}
      provider={PROVIDER_GOOGLE}
      style={StyleSheet.absoluteFill}
      customMapStyle={quietMap}
      initialCamera={initialCamera}
      minZoomLevel={props.minZoomLevel}
      maxZoomLevel={props.maxZoomLevel}
      mapPadding={mapPadding}
      showsUserLocation={props.showsUserLocation}
      showsMyLocationButton={false}
      showsCompass={false}
      toolbarEnabled={false}
      rotateEnabled={false}
      pitchEnabled={false}
      onLayout={({ nativeEvent: { layout } }) =>
        handle.setSize({ width: layout.width, height: layout.height })
      }
      onMapReady={connect}
      onPress={onPress}
      onRegionChangeStart={onMoveStart}
      onRegionChangeComplete={({ latitude, longitude, longitudeDelta }, { isGesture = false }) =>
        onSettle({ region: { latitude, longitude }, isGesture }, zoomOf(longitudeDelta, width))
      }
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
              lineDashPattern={[...lineDashPattern]}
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

/** A solid line has a white edge, so that it stands out from the roads. */
function Line({ line }: { line: MapPolyline }) {
  const runs = coloredRuns(line);
  const { strokeWidth, lineDashPattern } = line;
  return (
    <>
      {!lineDashPattern && (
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
          lineDashPattern={lineDashPattern && [...lineDashPattern]}
          lineCap="round"
          zIndex={2}
        />
      ))}
    </>
  );
}
