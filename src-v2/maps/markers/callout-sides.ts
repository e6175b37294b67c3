import { useEffect, useState } from 'react';
import { metresPerDp, toScreenMetres } from '../geometry/camera-geometry';
import { fromLatLng } from '../geometry/spherical-geometry';
import type { MapMarker } from '../scene/map-records';
import { isBus, pictureOf } from './pin-pictures';

export const CALLOUT_GAP = 7;
/** A callout's size, estimated from its text: measuring would take a frame in which both are seen to collide. */
const CALLOUT = { height: 32, letter: 7, padding: 44, widest: 190 };
const MOVES_CHECKED_MS = 1000;

interface Box {
  x: number;
  halfWidth: number;
  bottom: number;
  top: number;
}

const overlap = (a: Box, b: Box) =>
  Math.abs(a.x - b.x) < a.halfWidth + b.halfWidth && a.bottom < b.top && b.bottom < a.top;

/** The ids of the pins whose callout goes below them, because above it would cover another pin or callout. */
export function calloutsBelow(pins: readonly MapMarker[], zoom: number): string[] {
  const labelled = pins.filter(pin => pin.visible && pin.title && !isBus(pin.multimodalVariant));
  const origin = labelled[0] && fromLatLng(labelled[0].coordinate);
  if (!origin) return [];
  const scale = metresPerDp(zoom, origin.lat);
  const topFirst = labelled
    .map(pin => {
      const { right, up } = toScreenMetres(fromLatLng(pin.coordinate), origin, 0);
      const { width = 0, height = 0, anchor } = pictureOf(pin) ?? {};
      const top = up / scale + height * (anchor?.y ?? 0);
      return { pin, box: { x: right / scale, halfWidth: width / 2, top, bottom: top - height } };
    })
    .sort((a, b) => b.box.top - a.box.top);

  const taken: Box[] = topFirst.map(({ box }) => box);
  return topFirst.flatMap(({ pin, box }) => {
    const halfWidth = Math.min(CALLOUT.widest, pin.title.length * CALLOUT.letter + CALLOUT.padding) / 2;
    const from = (bottom: number): Box => ({ x: box.x, halfWidth, bottom, top: bottom + CALLOUT.height });
    const [above, below] = [from(box.top + CALLOUT_GAP), from(box.bottom - CALLOUT_GAP - CALLOUT.height)];
    const covered = (callout: Box) => taken.filter(other => overlap(callout, other)).length;
    const goesBelow = covered(below) < covered(above);
    taken.push(goesBelow ? below : above);
    return goesBelow ? [pin.id] : [];
  });
}

/** The same for a drawn map. A vehicle moves without a render, so its place is looked at once a second. */
export function useCalloutsBelow(markers: ReadonlyMap<string, MapMarker>, zoom: number): string[] {
  // As one text, so that an unchanged result renders nothing.
  const [ids, setIds] = useState('');
  useEffect(() => {
    const pins = [...markers.values()];
    const place = () => setIds(calloutsBelow(pins, zoom).join('\n'));
    place();
    if (!pins.some(({ iconType }) => iconType === 'vehicle')) return undefined;
    const timer = setInterval(place, MOVES_CHECKED_MS);
    return () => clearInterval(timer);
  }, [markers, zoom]);
  return ids.split('\n');
}
