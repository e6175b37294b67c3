import { useEffect, useRef, useState } from 'react';
import { type MapMarker, Marker } from 'react-native-maps';
import { createGlide, createTurn } from './glide';
import { RedrawContext } from './redraw-context';
import type { AnimatedMarkerProps } from './surface-props';
import { useMarkerMotion } from './use-marker-motion';

/**
 * Google's map shows a picture of a marker's content. While new content springs up, that picture is taken
 * anew at this interval.
 */
const COPY_MS = 80;
const SETTLE_MS = 1000;

export function AnimatedMarker(props: AnimatedMarkerProps) {
  const { anchor, zIndex, opacity = 1, flat = false, onPress, children, ref } = props;
  const marker = useRef<MapMarker>(null);
  const [coordinate] = useState(props.coordinate);
  // The package's own animation crashes on a marker that was added while the map was covered. It also
  // doesn't store the new place, so the marker would be back at its old one when the map returns.
  const [place] = useState(() =>
    createGlide([coordinate.latitude, coordinate.longitude], ([latitude = 0, longitude = 0]) =>
      marker.current?.setCoordinates({ latitude, longitude }),
    ),
  );
  const [rotation, setRotation] = useState(props.rotation ?? 0);
  const [turn] = useState(() => createTurn(rotation, setRotation));
  const [redraw] = useState(() => () => marker.current?.redraw());

  useMarkerMotion(ref, { place, turn });
  // biome-ignore lint/correctness/useExhaustiveDependencies: new content wants new copies
  useEffect(() => {
    const copies = setInterval(redraw, COPY_MS);
    const end = setTimeout(() => clearInterval(copies), SETTLE_MS);
    return () => {
      clearInterval(copies);
      clearTimeout(end);
    };
  }, [redraw, children]);

  return (
    <Marker
      ref={marker}
      coordinate={coordinate}
      rotation={rotation}
      anchor={anchor}
      zIndex={zIndex}
      opacity={opacity}
      flat={flat}
      tracksViewChanges={false}
      tappable={!!onPress}
      onPress={onPress}
    >
      <RedrawContext value={redraw}>{children}</RedrawContext>
    </Marker>
  );
}
