import { type ReactNode, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { type MapMarker, Marker } from 'react-native-maps';
import { isValidCoordinate } from '../geometry/path-proximity';
import { createTurn } from './glide';
import type { AnimatedMarkerProps } from './surface-props';

/** Google's map shows a copy of a marker's content. This long new content is copied again, so that it can finish. */
const SETTLE_MS = 1000;

export function AnimatedMarker(props: AnimatedMarkerProps) {
  const { anchor, zIndex, opacity = 1, flat = false, tracksChanges = false, onPress, children, ref } = props;
  const marker = useRef<MapMarker>(null);
  const [coordinate] = useState(props.coordinate);
  const [rotation, setRotation] = useState(props.rotation ?? 0);
  const [turn] = useState(() => createTurn(rotation, setRotation));
  const [settled, setSettled] = useState<ReactNode>();

  useEffect(() => turn.stop, [turn]);
  useEffect(() => {
    const timer = setTimeout(() => setSettled(children), SETTLE_MS);
    return () => clearTimeout(timer);
  }, [children]);

  useImperativeHandle(ref, () => ({
    moveMarker(point, duration = 500, angle, rotationDuration = duration, useShortestRotation = false) {
      if (!isValidCoordinate(point)) return;
      marker.current?.animateMarkerToCoordinate(point, duration);
      if (angle !== undefined) turn.to(angle, rotationDuration, useShortestRotation);
    },
    rotateMarker: (angle, duration = 500, useShortestRotation = false) =>
      turn.to(angle, duration, useShortestRotation),
    cancelAnimation: () => turn.stop(),
  }));

  return (
    <Marker
      ref={marker}
      coordinate={coordinate}
      rotation={rotation}
      anchor={anchor}
      zIndex={zIndex}
      opacity={opacity}
      flat={flat}
      tracksViewChanges={tracksChanges || settled !== children}
      tappable={!!onPress}
      onPress={onPress}
    >
      {children}
    </Marker>
  );
}
