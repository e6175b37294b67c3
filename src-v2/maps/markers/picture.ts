import type { Anchor } from '../scene/map-records';

export interface PictureShape {
  d: string;
  fill?: string;
  stroke?: string;
  strokeWidth?: number;
  opacity?: number;
}

/** A drawing as data. Vehicles face north. */
export interface Picture {
  /** Points of the screen. */
  width: number;
  height: number;
  /** The size of the box that the shapes are drawn in. */
  box: readonly [width: number, height: number];
  /** The top left corner of that box, unless it is 0, 0. */
  origin?: readonly [x: number, y: number];
  /** The point of the picture that stands on the map's point. */
  anchor: Anchor;
  shapes: readonly PictureShape[];
}

export const circle = (x: number, y: number, r: number) =>
  `M${x - r} ${y}a${r} ${r} 0 1 0 ${2 * r} 0a${r} ${r} 0 1 0 ${-2 * r} 0z`;
