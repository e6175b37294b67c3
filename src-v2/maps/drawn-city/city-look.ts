import type { City, Ground, RoadKind } from '../city/city-data';

/** Quiet ground on which routes and cars stand out. */
export const GROUND = '#F4F6FA';

/** From the lowest to the topmost. */
export const groundColors = { airfield: '#E6E9F1', park: '#D7EED2', lake: '#B3DCF4' };
type GroundKind = keyof typeof groundColors;

export const groundsOf = ({ airfields, parks, lakes }: City): (Ground & { kind: GroundKind })[] => [
  ...airfields.map(ground => ({ ...ground, kind: 'airfield' as const })),
  ...parks.map(ground => ({ ...ground, kind: 'park' as const })),
  ...lakes.map(ground => ({ ...ground, kind: 'lake' as const })),
];

/**
 * Roads have their widths at these zooms, in the library's count, and grow faster and faster between them.
 */
export const WIDTH_ZOOMS = [9, 12, 15, 18] as const;
export const WIDTH_GROWTH = 1.6;

export interface RoadLook {
  color: string;
  minzoom: number;
  widths: readonly [number, number, number, number];
}

/** From the lowest to the topmost. */
export const roadLooks: Record<RoadKind, RoadLook> = {
  street: { color: '#DEE6F0', minzoom: 12, widths: [0, 0.5, 3.6, 20] },
  secondary: { color: '#D2DEEC', minzoom: 10.5, widths: [0.3, 1.1, 5.6, 26] },
  primary: { color: '#C2D3E6', minzoom: 8, widths: [0.7, 2, 8, 32] },
  trunk: { color: '#B4C9E1', minzoom: 0, widths: [1.1, 2.8, 9.5, 36] },
  motorway: { color: '#A6BEDB', minzoom: 0, widths: [1.4, 3.3, 11, 42] },
};

export function roadWidthAt({ widths }: RoadLook, zoom: number): number {
  const last = WIDTH_ZOOMS.length - 1;
  const next = WIDTH_ZOOMS.findIndex(stop => stop > zoom);
  if (next <= 0) return widths[next === 0 ? 0 : last] ?? 0;
  const [from, to] = [WIDTH_ZOOMS[next - 1] ?? 0, WIDTH_ZOOMS[next] ?? 0];
  const [narrow, wide] = [widths[next - 1] ?? 0, widths[next] ?? 0];
  return narrow + ((wide - narrow) * (WIDTH_GROWTH ** (zoom - from) - 1)) / (WIDTH_GROWTH ** (to - from) - 1);
}
