import { type CSSProperties, use, useEffect, useImperativeHandle, useState } from 'react';
import { createPortal } from 'react-dom';
import { isValidCoordinate } from '../geometry/path-proximity';
import { createGlide, createTurn } from './glide';
import { LoadedMapContext } from './loaded-map';
import type { AnimatedMarkerProps } from './surface-props';

export function AnimatedMarker(props: AnimatedMarkerProps) {
  const { anchor, zIndex = 0, opacity = 1, flat = false, onPress, children, ref } = props;
  const { library, map } = use(LoadedMapContext);
  const [marker] = useState(() => {
    // A point without size: it turns around the very spot that it marks.
    const element = document.createElement('div');
    // MapLibre would call each a button named "Map marker", which hides what it says.
    element.setAttribute('role', 'presentation');
    element.setAttribute('aria-label', '');
    const { coordinate, rotation = 0 } = props;
    return new library.Marker({
      element,
      rotation,
      anchor: 'top-left',
      rotationAlignment: 'map',
      pitchAlignment: flat ? 'map' : 'viewport',
      subpixelPositioning: true,
    }).setLngLat([coordinate.longitude, coordinate.latitude]);
  });
  const [motion] = useState(() => {
    const { lng, lat } = marker.getLngLat();
    return {
      place: createGlide([lng, lat], ([longitude = 0, latitude = 0]) =>
        marker.setLngLat([longitude, latitude]),
      ),
      turn: createTurn(marker.getRotation(), angle => marker.setRotation(angle)),
    };
  });

  useEffect(() => {
    marker.addTo(map);
    return () => {
      motion.place.stop();
      motion.turn.stop();
      marker.remove();
    };
  }, [map, marker, motion]);

  useEffect(() => {
    marker.getElement().style.zIndex = String(zIndex);
  }, [marker, zIndex]);

  useImperativeHandle(ref, () => ({
    moveMarker(point, duration = 500, rotation, rotationDuration = duration, useShortestRotation = false) {
      if (!isValidCoordinate(point)) return;
      motion.place.to([point.longitude, point.latitude], duration);
      if (rotation !== undefined) motion.turn.to(rotation, rotationDuration, useShortestRotation);
    },
    rotateMarker: (angle, duration = 500, useShortestRotation = false) =>
      motion.turn.to(angle, duration, useShortestRotation),
    cancelAnimation() {
      motion.place.stop();
      motion.turn.stop();
    },
  }));

  const content: CSSProperties = {
    position: 'absolute',
    width: 'max-content',
    transform: `translate(${-100 * anchor.x}%, ${-100 * anchor.y}%)`,
    opacity,
    transition: 'opacity 100ms',
    pointerEvents: onPress ? 'auto' : 'none',
    cursor: onPress ? 'pointer' : undefined,
  };
  return createPortal(
    // biome-ignore lint/a11y/noStaticElementInteractions: what a marker does can be done beside the map, too
    // biome-ignore lint/a11y/useKeyWithClickEvents: see above
    <div
      style={content}
      onClick={
        onPress &&
        (event => {
          event.stopPropagation();
          onPress();
        })
      }
    >
      {children}
    </div>,
    marker.getElement(),
  );
}
