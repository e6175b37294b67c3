/*
 * Draws a map with the markers, vehicles and overlays that its handle's store holds, and reports
 * the view back. useScene reads single parts of that store, so what is changed through the handle
 * shows up here. In the other direction, a settled camera movement is written to the handle and to
 * the map slice, and a drawn pin registers itself in handle.pins so that it can be moved directly.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { LatLngV2 } from '@/app/session/places';
import { selectCurrentLocationCoords } from '@/app/session/session-selectors';
import { useAppDispatch, useAppSelector } from '@/app/store/hooks';
import { isValidCoordinate } from './geometry/path-proximity';
import { setCurrentRegion, setMapMoved } from './map-slice';
import { AnimatedMapPin } from './markers/AnimatedMapPin';
import { CustomCurrentLocationMarker } from './markers/CustomCurrentLocationMarker';
import { useCalloutPlaces } from './markers/callout-sides';
import { NearbyBus } from './markers/NearbyBus';
import { NearbyVehicle } from './markers/NearbyVehicle';
import type { MapHandle } from './scene/map-handle';
import type { MapMarker } from './scene/map-records';
import { useScene } from './scene/use-scene';
import { MapSurface } from './surface/MapSurface';
import { useStartView } from './use-start-view';
import { type AnimatedCircle, useRing } from './zones/ring';

export interface GlobalMapProps {
  /**
   * When given, the camera is not sent to the rider once the position becomes known.
   */
  initialCoordinate?: LatLngV2;
  /** Keeps the map with all that is drawn on it, but out of sight. */
  hidden?: boolean;
  /** Keeps the Tab key out of it, where only a strip shows above a sheet. */
  isCovered?: boolean;
  zoomLevel?: number;
  minZoomLevel?: number;
  maxZoomLevel?: number;
  showsNativeUserLocation?: boolean;
  animatedCircle?: AnimatedCircle;
}

/** Draws what a map handle holds. */
export function GlobalMapComponent({ handle, onPress, ...props }: GlobalMapProps & MapSurfaceOwner) {
  const { initialCoordinate, hidden = false, isCovered = false, showsNativeUserLocation = true } = props;
  const dispatch = useAppDispatch();
  const markers = useScene(handle.store, 'markers');
  // A vehicle whose isCluster is undefined is drawn as a NearbyVehicle; any other, even with
  // false, as a NearbyBus.
  const vehicles = useScene(handle.store, 'vehicles');
  const isCurrentLocationShown = useScene(handle.store, 'isCurrentLocationShown');
  const fix = useAppSelector(selectCurrentLocationCoords)?.coords;
  const startView = useStartView(initialCoordinate, props.zoomLevel);
  // Follows only settled movements, so callouts are placed for the zoom at which the camera came
  // to rest, not for those passed on the way.
  const [zoom, setZoom] = useState(startView.zoomLevel);
  const pins = [...markers.values()];
  const { mapId } = handle;
  // Without this list captions hold back no callout; an empty list holds back all of them.
  const captions = useScene(handle.store, 'captionMarkerIds');
  const { calloutsBelow, hiddenCallouts } = useCalloutPlaces(markers, zoom, captions);
  useRing(handle, props.animatedCircle, zoom);

  // Reads the newest position and settings when it runs, without making them reasons for the
  // effect to run again.
  const goToRider = useEffectEvent(() => {
    if (!initialCoordinate && handle.autoAnimation.isOn)
      handle.moveCameraToCurrentLocation(fix, props.zoomLevel);
  });
  // Reduced to yes or no, so that the camera goes to the rider when a position appears, and not
  // with each new one while it stays known.
  const isRiderKnown = !!fix;
  useEffect(() => {
    if (isRiderKnown) goToRider();
  }, [isRiderKnown]);

  return (
    <View {...{ inert: isCovered }} style={[StyleSheet.absoluteFill, hidden && styles.hidden]}>
      <MapSurface
        handle={handle}
        {...startView}
        minZoomLevel={props.minZoomLevel}
        maxZoomLevel={props.maxZoomLevel}
        showsUserLocation={showsNativeUserLocation}
        userLocation={fix}
        onPress={onPress}
        onMoveStart={() => dispatch(setMapMoved({ id: mapId, payload: true }))}
        onSettle={(region, settledZoom) => {
          // The handle is brought up to date before the store, so whoever reacts to the dispatches
          // already reads the settled view from it. The last dispatch ends the movement that
          // onMoveStart reported.
          setZoom(settledZoom);
          handle.currentRegion.current = region;
          handle.currentZoom.current = settledZoom;
          dispatch(setCurrentRegion({ id: mapId, payload: region }));
          dispatch(setMapMoved({ id: mapId, payload: false }));
        }}
      >
        {vehicles.map(vehicle =>
          vehicle.isCluster === undefined ? (
            <NearbyVehicle key={vehicle.id} vehicle={vehicle} />
          ) : (
            <NearbyBus key={vehicle.id} vehicle={vehicle} />
          ),
        )}
        {pins.map(marker => (
          <Pin
            key={marker.drawing}
            handle={handle}
            marker={marker}
            isCalloutBelow={calloutsBelow.includes(marker.id)}
            mayShowCallout={
              !hiddenCallouts.includes(marker.id) && (captions?.includes(marker.markerKey) ?? true)
            }
          />
        ))}
        {isCurrentLocationShown && <CustomCurrentLocationMarker />}
      </MapSurface>
      <CenterView handle={handle} />
    </View>
  );
}

interface MapSurfaceOwner {
  handle: MapHandle;
  onPress(): void;
}

/** A pin that can be moved through the map's handle while it is drawn. */
function Pin({
  handle,
  marker,
  ...callout
}: {
  handle: MapHandle;
  marker: MapMarker;
  isCalloutBelow: boolean;
  mayShowCallout: boolean;
}) {
  // A marker that stops here draws no pin and so has no entry in handle.pins, through which it
  // could be moved.
  if (!marker.visible || !isValidCoordinate(marker.coordinate)) return null;
  return (
    <AnimatedMapPin
      marker={marker}
      {...callout}
      ref={pin => {
        if (!pin) return undefined;
        handle.pins.set(marker.id, pin);
        // React runs this when it detaches the pin. The check leaves the entry alone where another
        // pin has meanwhile registered under the same id.
        return () => {
          if (handle.pins.get(marker.id) === pin) handle.pins.delete(marker.id);
        };
      }}
    />
  );
}

/** Stands over the point that the camera looks at, which is the middle of what sheets leave free. */
function CenterView({ handle: { store } }: { handle: MapHandle }) {
  const padding = useScene(store, 'staticMapPadding');
  const view = useScene(store, 'centerView');
  return view && <View style={[StyleSheet.absoluteFill, padding?.sides, styles.center]}>{view}</View>;
}

/**
 * The centre view covers the free part of the map, so without pointerEvents 'none' it would catch
 * the presses and drags meant for the map below.
 */
const styles = StyleSheet.create({
  hidden: { display: 'none' },
  center: { alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
});
