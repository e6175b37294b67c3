import type { MapMode } from '../drusk-home-slice';
import { MAP_BAND_HEIGHT } from './home-layout';

/**
 * Where the sheet stands is its progress: 1 when raised, and a hundredth less for each hundredth of the
 * screen's height that it is lowered.
 */
export interface Detents {
  /** The progress of the lowered sheet. */
  header: number;
}

/** Free room between the lowered sheet's block and what lies below it. */
const PEEK_BOTTOM_GAP = 16;
/** A released sheet comes to rest nearest to where its speed would take it in so many seconds. */
const SNAP_PROJECTION_S = 0.15;
/** Below its lower rest, the sheet follows the finger only so far. */
const OVERDRAG_RESISTANCE = 0.2;
/** How far the sheet's rounded top rises over its edge. */
export const SHEET_CAP_RISE = 24;
/** What is below the search fades out over this last part of the way down. */
const LOWER_REST_FADE_FRACTION = 0.25;
const LEAST_MAP_SHARE = 0.4;

/** The lower rest of a sheet of which a block of this height stays in view. */
export function sheetRestFor(screenHeight: number, blockHeight: number, bottomInset: number) {
  const translateY = Math.max(
    screenHeight - blockHeight - PEEK_BOTTOM_GAP - MAP_BAND_HEIGHT - bottomInset,
    Math.round(screenHeight * LEAST_MAP_SHARE) - MAP_BAND_HEIGHT,
  );
  const clipHeight = MAP_BAND_HEIGHT + translateY;
  return {
    translateY,
    progress: 1 - translateY / screenHeight,
    clipHeight,
    visibleHeight: clipHeight - SHEET_CAP_RISE,
  };
}

export function detentProgress(mode: MapMode, detents: Detents) {
  'worklet';
  return mode === 'card' ? 1 : detents.header;
}

/** The progress while the finger is so many points below where it began. */
export function draggedProgress(
  startProgress: number,
  translationY: number,
  screenHeight: number,
  { header }: Detents,
) {
  'worklet';
  const raw = startProgress - translationY / screenHeight;
  if (raw > 1) return 1;
  return raw < header ? header - (header - raw) * OVERDRAG_RESISTANCE : raw;
}

/** 0 below the lower rest, else 1. @public The sheet needs no zones. */
export function zoneOf(progress: number, { header }: Detents) {
  'worklet';
  return progress >= header ? 1 : 0;
}

/** Where a released sheet comes to rest; the velocity is in progress a second. */
export function detentFor(progress: number, velocity: number, { header }: Detents): MapMode {
  'worklet';
  const projected = Math.min(Math.max(progress + velocity * SNAP_PROJECTION_S, header), 1);
  return projected >= (header + 1) / 2 ? 'card' : 'header';
}

/** The opacity of what is below the search: 0 in the lowered sheet, where only its edge would show. */
export function contentOpacityAt(progress: number, { header }: Detents) {
  'worklet';
  const fadesOver = (1 - header) * LOWER_REST_FADE_FRACTION;
  return Math.min(Math.max((progress - header) / fadesOver, 0), 1);
}
