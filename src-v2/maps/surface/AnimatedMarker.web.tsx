/*
 * Shows React content at a place on the browser's map. The library's marker is created once around
 * an empty element, and the content is rendered into that element through a portal. Movement goes
 * straight to the marker through a glide and a turn, without a render. It has to be rendered
 * inside `LoadedMapContext`, which supplies the library and the map.
 */
import { type CSSProperties, use, useEffect, useState } from 'react';
import { createPortal } from 'react-dom';
import { createGlide, createTurn } from './glide';
import { LoadedMapContext } from './loaded-map';
import type { AnimatedMarkerProps } from './surface-props';
import { useMarkerMotion } from './use-marker-motion';

export function AnimatedMarker(props: AnimatedMarkerProps) {
  const { anchor, zIndex = 0, opacity = 1, flat = false, onPress, children, ref } = props;
  const { library, map } = use(LoadedMapContext);
  // Runs for the first render only. Later values of `coordinate`, `rotation` and `flat` don't
  // reach the marker.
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
  // The glide holds latitude first, while the library wants longitude first, so the pair is
  // swapped on the way in and out.
  const [motion] = useState(() => {
    const { lng, lat } = marker.getLngLat();
    return {
      place: createGlide([lat, lng], ([latitude = 0, longitude = 0]) =>
        marker.setLngLat([longitude, latitude]),
      ),
      turn: createTurn(marker.getRotation(), angle => marker.setRotation(angle)),
    };
  });

  useMarkerMotion(ref, motion);

  useEffect(() => {
    marker.addTo(map);
    return () => void marker.remove();
  }, [map, marker]);

  useEffect(() => {
    marker.getElement().style.zIndex = String(zIndex);
  }, [marker, zIndex]);

  // The percentages refer to the content's own size. An anchor of x 0.5 and y 1 gives a shift of
  // -50% and -100%, which puts the middle of the lower edge on the spot.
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
          // React passes events from a portal on to the component's React parents, so the press is
          // stopped here.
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
