/*
 * Shows one marker entry as a turning bus with an upright label in a second marker, or as a single
 * disc for a cluster. Position and heading go into the markers' props and, through an effect, into
 * moveMarker calls on their refs. Both markers share one press handler, which dims the bus or disc
 * and then calls the entry's own. The hooks stand above the cluster branch because React needs the
 * same ones in each render.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';
import { MIDDLE, type NativeMarkerEntry } from '../scene/map-records';
import type { MarkerHandle } from '../scene/pin-handles';
import { AnimatedMarker } from '../surface/AnimatedMarker';
import { PictureView } from './PictureView';
import { busPictureOf } from './vehicle-pictures';

const TURN_MS = 700;
const PRESSED_MS = 300;
const LABEL_LIFT = 20;
const calloutConfig = { padding: 5.5, iconSize: 12, iconSpacing: 3, cornerRadius: 5 };

/** A bus around the rider with its route's name, or a disc that counts several. */
export function NearbyBus({ vehicle }: { vehicle: NativeMarkerEntry }) {
  const {
    latitude,
    longitude,
    zIndex,
    title,
    isCluster,
    clusterCount,
    animationDuration,
    size = 0,
  } = vehicle;
  // A bus without a bearing comes from busMarkers with -1, which becomes 0: north, the way the
  // pictures face. Without rotationEnabled the result is 0 too, whatever the entry's rotation
  // says.
  const rotation = vehicle.rotationEnabled ? Math.max(0, vehicle.rotation) : 0;
  const body = useRef<MarkerHandle>(null);
  const label = useRef<MarkerHandle>(null);
  // The label gets no heading, so it stays upright; where there is none, its ref is null and the
  // call is skipped. The dependencies are plain values, so a new entry with the same ones starts
  // no new move.
  useEffect(() => {
    body.current?.moveMarker({ latitude, longitude }, animationDuration, rotation, TURN_MS, true);
    label.current?.moveMarker({ latitude, longitude }, animationDuration);
  }, [latitude, longitude, rotation, animationDuration]);

  // The width sets the scale below: a size of 27 over a width of 22 is about 1.23, which makes the
  // bus 64 high.
  const picture = busPictureOf(vehicle.vehicleVariant);
  const [isPressed, setIsPressed] = useState(false);
  useEffect(() => {
    if (!isPressed) return undefined;
    // A second press within these 300 ms changes no state, so it doesn't prolong the dimming. The
    // cleanup stops the timer on unmount.
    const timer = setTimeout(() => setIsPressed(false), PRESSED_MS);
    return () => clearTimeout(timer);
  }, [isPressed]);
  const press =
    vehicle.onPress &&
    (() => {
      setIsPressed(true);
      vehicle.onPress?.();
    });
  const coordinate = { latitude, longitude };
  if (isCluster) {
    return (
      // Android copies a marker's content once, so a new count needs a new marker.
      <AnimatedMarker
        key={clusterCount}
        ref={body}
        coordinate={coordinate}
        anchor={MIDDLE}
        zIndex={zIndex}
        opacity={isPressed ? 0.5 : 1}
        onPress={press}
      >
        <View testID="bus-cluster" style={[styles.cluster, { width: size, height: size }]}>
          <Text textWithoutTranslation={clusterCount} type="sub-body-800" />
        </View>
      </AnimatedMarker>
    );
  }
  return (
    <>
      <AnimatedMarker
        ref={body}
        coordinate={coordinate}
        rotation={rotation}
        anchor={MIDDLE}
        zIndex={zIndex}
        flat
        opacity={isPressed ? 0.5 : 1}
        onPress={press}
      >
        <PictureView picture={picture} scale={size / picture.width} />
      </AnimatedMarker>
      {!!title && !vehicle.hideCallout && (
        <AnimatedMarker
          ref={label}
          coordinate={coordinate}
          anchor={{ x: 0.5, y: 1 }}
          zIndex={zIndex + 1}
          onPress={press}
        >
          <View testID="nearby-bus" style={{ paddingBottom: LABEL_LIFT }}>
            <View style={styles.label}>
              {vehicle.leftIcons?.map(icon => (
                <LineIcon key={icon} name={icon} size={calloutConfig.iconSize} />
              ))}
              <Text textWithoutTranslation={title} type="sub-body-700" numberOfLines={1} />
              {vehicle.rightIcons?.map(badge => (
                <Text key={badge} textWithoutTranslation={badge} type="sub-body-700" tone="success" />
              ))}
            </View>
          </View>
        </AnimatedMarker>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  cluster: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 99,
    borderWidth: 2,
    borderColor: colors.white,
    backgroundColor: colors.yellow550,
  },
  label: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: calloutConfig.iconSpacing,
    paddingHorizontal: calloutConfig.padding,
    paddingVertical: 2,
    borderRadius: calloutConfig.cornerRadius,
    borderWidth: 1,
    borderColor: colors.neutral300,
    backgroundColor: colors.white,
  },
});
