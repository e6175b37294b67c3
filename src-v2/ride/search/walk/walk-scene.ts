import type { LatLong } from '@/app/session/places';
import { cutRoute } from '@/maps/geometry/route-position';
import type { WalkKind, WalkOption, WalkSide } from './walk-options';

export interface WalkEnd {
  side: WalkSide;
  /** Where the ride starts or ends instead. */
  corner: LatLong;
  /** The rider's own place. */
  origin: LatLong;
  distanceMeters: number;
  /** The part of the rider's own route that is no longer driven. */
  skipped: readonly LatLong[];
}

export interface WalkScene {
  mode: 'idle' | 'preview' | 'applied';
  route: readonly LatLong[];
  ends: readonly WalkEnd[];
}

interface SceneInput {
  mode: WalkScene['mode'];
  own: Partial<Record<WalkSide, LatLong>>;
  ownRoute?: readonly LatLong[];
  move?: WalkOption & { route?: readonly LatLong[] };
}

/** What the map shows of a walk. In a preview the ride stays as it is. */
export function buildWalkScene({ mode, own, ownRoute = [], move }: SceneInput): WalkScene {
  const idle: WalkScene = { mode: 'idle', route: ownRoute, ends: [] };
  if (mode === 'idle' || !move) return idle;
  const isApplied = mode === 'applied';
  const cut = isApplied ? cutRoute(ownRoute, own.pickup && move.pickup, own.drop && move.drop) : undefined;
  const endAt = (side: WalkSide, distanceMeters: number, skipped: readonly LatLong[] = []): WalkEnd[] => {
    const [origin, corner] = [own[side], move[side]];
    return origin && corner ? [{ side, origin, corner, distanceMeters, skipped }] : [];
  };
  const ends = [
    ...endAt('pickup', move.walkToPickupMeters, cut?.skippedStart),
    ...endAt('drop', move.walkFromDropMeters, cut?.skippedEnd),
  ];
  if (ends.length === 0) return idle;
  return { mode, ends, route: isApplied ? (move.route ?? cut?.ride ?? ownRoute) : ownRoute };
}

export const sidesOf = (ends: readonly WalkEnd[]): WalkKind | undefined =>
  ends.length > 1 ? 'both' : ends[0]?.side;
