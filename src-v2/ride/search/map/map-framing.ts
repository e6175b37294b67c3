/*
 * Works out cameras that keep a trip or its walks within the part of the map that the header and
 * sheet leave free. `stageInsets` turns the sheet's stop into insets, `fitBox` takes a halo off
 * what remains, and the frame functions pass points and box to `fitCamera`. Nothing is remembered
 * here, so a new size or sheet stop needs a new frame.
 */
import type { LatLong } from '@/app/session/places';
import { type FittedCamera, fitCamera, type Insets } from '@/maps/geometry/camera-geometry';
import { distanceMetres, midpoint } from '@/maps/geometry/spherical-geometry';
import type { Size } from '@/maps/scene/map-records';
import type { WalkEnd } from '../walk/walk-scene';
import { EstimatesSnap, getMapSnapHeight, LIST_SHARE } from './estimates-sheet-stops';

/** The map view, and what the header and the sheet cover of it. */
export interface MapStage extends Size {
  insets: Insets;
}

export interface Framing {
  stage: MapStage;
  /** The padding that the map itself centres within. */
  nativeInsets: Insets;
}

const MAX_STREET_ZOOM = 17.5;
const MIN_ZOOM = 3;
const NORTH_UP = 0;
const MARGIN_DP = 16;
const HEADER_DP = 60;
const LEAST_TOP_DP = 70;
const OTHER_STOP_SHARE = 0.5;
const TRIP_HALO_DP = 20;
const LEG_HALO_DP = 44;
const LARGEST_HALO_SHARE = 0.15;
const LEG_HALO_SHARE = 0.35;
const LEG_HALO_METRES = 60;

/**
 * On a screen 800 high this gives 365 at the map stop, 560 at the list stop and 400 when the stop
 * is unknown.
 */
function sheetHeightAt(snap: EstimatesSnap | undefined, { height }: Size) {
  if (snap === EstimatesSnap.Map) return getMapSnapHeight(height);
  return Math.round(height * (snap === EstimatesSnap.List ? LIST_SHARE : OTHER_STOP_SHARE));
}

/** Nothing when the sheet covers the map. */
export function stageInsets(
  snap: EstimatesSnap | undefined,
  size: Size,
  topInset: number,
  sheetHeight?: number,
): Insets | undefined {
  // A given `sheetHeight` wins over the stop, so even the full stop then yields insets.
  if (sheetHeight === undefined && snap === EstimatesSnap.Full) return undefined;
  // A top inset of 24 gives 84, while an inset of 0 gives the least, 70, instead of 60.
  return {
    top: Math.max(LEAST_TOP_DP, topInset + HEADER_DP),
    left: MARGIN_DP,
    right: MARGIN_DP,
    bottom: (sheetHeight ?? sheetHeightAt(snap, size)) + MARGIN_DP,
  };
}

/** The size in which the points have to fit. `haloDp` stays free around them, or less on a small map. */
export function fitBox({ width, height, insets }: MapStage, haloDp: number): Size {
  // A side of 400 with a halo of 44 keeps 312. On a side of 200 the halo is cut to 30, which keeps
  // 140, so at least 70% of a side is left for the points.
  const within = (side: number) => side - 2 * Math.min(haloDp, side * LARGEST_HALO_SHARE);
  return {
    width: within(width - insets.left - insets.right),
    height: within(height - insets.top - insets.bottom),
  };
}

function frameFor(
  points: readonly LatLong[],
  { stage, nativeInsets, haloDp, haloMetres }: Framing & { haloDp: number; haloMetres: number },
): FittedCamera | undefined {
  return fitCamera(points, {
    heading: NORTH_UP,
    box: fitBox(stage, haloDp),
    viewport: stage,
    nativeInsets,
    haloMetres,
    minZoom: MIN_ZOOM,
    maxZoom: MAX_STREET_ZOOM,
  });
}

export const tripFrame = (points: readonly LatLong[], framing: Framing) =>
  frameFor(points, { ...framing, haloDp: TRIP_HALO_DP, haloMetres: 0 });

/**
 * The halo in metres grows with the walk but has a floor: 100 m gives 60 rather than 35, and 400 m
 * gives 140.
 */
export const legFrame = ({ origin, corner }: WalkEnd, framing: Framing) =>
  frameFor([origin, corner], {
    ...framing,
    haloDp: LEG_HALO_DP,
    haloMetres: Math.max(LEG_HALO_SHARE * distanceMetres(origin, corner), LEG_HALO_METRES),
  });

/**
 * Fits the origins and corners of all the walks into one frame, with the fixed halo of 60 m
 * whatever their lengths.
 */
export const bothLegsFrame = (ends: readonly WalkEnd[], framing: Framing) =>
  frameFor(
    ends.flatMap(({ origin, corner }) => [origin, corner]),
    { ...framing, haloDp: LEG_HALO_DP, haloMetres: LEG_HALO_METRES },
  );

export const legMidpoint = ({ origin, corner }: WalkEnd) => midpoint(origin, corner);
