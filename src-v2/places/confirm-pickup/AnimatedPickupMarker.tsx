/*
 * Draws a pin over a moving map and ties its lift to whether that map is in motion. The exported
 * component reads the moved state of the map held in context and passes it on as a plain flag.
 * From that flag the inner component derives both the spring that raises the pin and the
 * visibility of a grey dot at the pinned spot.
 */
import { use } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, withSpring } from 'react-native-reanimated';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { MapContext } from '@/maps/map-context';
import { selectMapIsMoved } from '@/maps/map-slice';
import { locationPin } from '@/maps/markers/location-pin';
import { PictureView } from '@/maps/markers/PictureView';
import { MapMarkerDot } from './MapMarkerDot';

const LIFT = 10;
/**
 * Clamping ends the spring at its target, so the pin never dips below the spot when it lands.
 */
const spring = { damping: 30, stiffness: 200, mass: 1, overshootClamping: true };

/** The pin in the middle of a map that is moved under it. It lifts while the map moves. */
function AnimatedPickupMarker({ isMoved }: { isMoved: boolean }) {
  const color = useAppSelector(state => selectAppConfig(state).uiConfig.currentLocationMarkerColor);
  const pin = locationPin(color);
  // A negative offset goes up: the pin rises 10 while the map moves and returns to 0 afterwards.
  const lifted = useAnimatedStyle(() => ({
    transform: [{ translateY: withSpring(isMoved ? -LIFT : 0, spring) }],
  }));
  // The wrapper has no size, so the negative offsets put the picture's anchor exactly on its
  // origin. A picture 40 wide and 48 high with anchor (0.5, 1) would get left -20 and top -48.
  return (
    <View style={styles.point}>
      <View style={[styles.layer, { opacity: isMoved ? 1 : 0 }]}>
        <MapMarkerDot color="#BFBFBF" />
      </View>
      <Animated.View
        style={[styles.layer, { left: -pin.width * pin.anchor.x, top: -pin.height * pin.anchor.y }, lifted]}
      >
        <PictureView picture={pin} />
      </Animated.View>
    </View>
  );
}

/** The same pin for the map behind the screen. */
export function MovingMapPin() {
  const { mapRef } = use(MapContext);
  return (
    <AnimatedPickupMarker isMoved={useAppSelector(state => selectMapIsMoved(state, mapRef.current?.mapId))} />
  );
}

const styles = StyleSheet.create({
  point: { width: 0, height: 0 },
  layer: { position: 'absolute' },
});
