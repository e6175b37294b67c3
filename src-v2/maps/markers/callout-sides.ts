import { useEffect, useState } from 'react';
import { metresPerDp, toScreenMetres } from '../geometry/camera-geometry';
import { fromLatLng } from '../geometry/spherical-geometry';
import type { MapMarker } from '../scene/map-records';
import { isBus, pictureOf } from './pin-pictures';

export const CALLOUT_GAP = 7;
/**
 * A callout's size, estimated from its text: measuring would take a frame in which both are seen to collide.
 */
const CALLOUT = { height: 32, letter: 7, padding: 44, widest: 190 };
const BUS_CAPTION_PADDING = 22;
/** The anchor of a bus's caption, in its own widths: it begins this far to the right of the bus. */
export const BESIDE_BUS = -0.31;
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

/**
 * The ids of the buses whose caption, which stands beside them, would lie over that
 * of a larger or an earlier bus.
 */
export function crowdedBuses(pins: readonly MapMarker[], zoom: number): string[] {
  const buses = pins
    .filter(pin => pin.visible && pin.title && isBus(pin.multimodalVariant))
    .sort((a, b) => (b.markerScale ?? 1) - (a.markerScale ?? 1));
  const origin = buses[0] && fromLatLng(buses[0].coordinate);
  if (!origin) return [];
  const scale = metresPerDp(zoom, origin.lat);
  const taken: Box[] = [];
  return buses.flatMap(({ id, coordinate, title }) => {
    const { right, up } = toScreenMetres(fromLatLng(coordinate), origin, 0);
    const width = title.length * CALLOUT.letter + BUS_CAPTION_PADDING;
    const bottom = up / scale - CALLOUT.height / 2;
    const caption: Box = {
      x: right / scale + width * (0.5 - BESIDE_BUS),
      halfWidth: width / 2,
      bottom,
      top: bottom + CALLOUT.height,
    };
    if (taken.some(other => overlap(caption, other))) return [id];
    taken.push(caption);
    return [];
  });
}

const NO_PLACES = { below: '', hidden: '' };

/**
 * Which callouts of a drawn map go below their pins, and which have no room. Vehicles move without a render,
 * so their places are looked at once a second.
 */
export function useCalloutPlaces(
  markers: ReadonlyMap<string, MapMarker>,
  zoom: number,
  captionMarkerIds: readonly string[] | undefined,
) {
  // As texts, so that an unchanged result renders nothing.
  const [{ below, hidden }, setPlaces] = useState(NO_PLACES);
  useEffect(() => {
    const pins = [...markers.values()];
    const captioned = pins.filter(({ markerKey }) => captionMarkerIds?.includes(markerKey) ?? true);
    const place = () => {
      const found = {
        below: calloutsBelow(pins, zoom).join('\n'),
        hidden: crowdedBuses(captioned, zoom).join('\n'),
      };
      setPlaces(last => (last.below === found.below && last.hidden === found.hidden ? last : found));
    };
    place();
    if (!pins.some(pin => pin.iconType === 'vehicle' || isBus(pin.multimodalVariant))) return undefined;
    const timer = setInterval(place, MOVES_CHECKED_MS);
    return () => clearInterval(timer);
  }, [markers, zoom, captionMarkerIds]);
  return { calloutsBelow: below.split('\n'), hiddenCallouts: hidden.split('\n') };
}
