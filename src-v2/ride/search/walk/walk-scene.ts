/*
 * Works out what the map draws for a walk: pins, route and the walked ends. A priced suggestion or
 * a bare option first becomes a `WalkMove`, and `buildWalkScene` lays that over the rider's own
 * places and route. A preview adds the ends and leaves the rest alone, while an applied walk also
 * moves the pins and replaces the route. Everything here is computed from the arguments, with no
 * state kept.
 */
import type { LatLong } from '@/app/session/places';
import { cutRoute } from '@/maps/geometry/route-position';
import type { Suggestion } from '../record/search-record';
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

export type WalkPoints = Partial<Record<WalkSide, LatLong>>;

/** Where a walk moves the ride's ends to, and the ride between them once it is known. */
export interface WalkMove extends Partial<Record<WalkSide, { point: LatLong; walkMeters: number }>> {
  route?: readonly LatLong[];
}

export interface WalkOverlay {
  mode: 'preview' | 'applied';
  ends: readonly WalkEnd[];
}

export interface WalkScene {
  mode: 'idle' | WalkOverlay['mode'];
  pins: WalkPoints;
  route: readonly LatLong[];
  ends: readonly WalkEnd[];
}

interface SceneInput {
  mode: WalkScene['mode'];
  own: WalkPoints;
  ownRoute?: readonly LatLong[];
  move?: WalkMove;
}

/**
 * No point means no walk at that side, whatever distance was given; a point without a distance
 * counts as 0 metres.
 */
const walkTo = (point: LatLong | undefined, walkMeters = 0) => point && { point, walkMeters };

export const moveFromPriced = (priced: Suggestion): WalkMove => ({
  pickup: walkTo(priced.suggestedPickup, priced.walkDistanceToPickup),
  drop: walkTo(priced.suggestedDrop, priced.walkDistanceFromDrop),
  route: priced.routeInfo?.points,
});

/**
 * The priced walk is preferred because it can bring the new route; an option knows its points and
 * distances only.
 */
export const moveFromOption = (option: WalkOption, priced?: Suggestion): WalkMove =>
  priced
    ? moveFromPriced(priced)
    : {
        pickup: walkTo(option.pickup, option.walkToPickupMeters),
        drop: walkTo(option.drop, option.walkFromDropMeters),
      };

/** What the map shows of a walk. In a preview the ride stays as it is. */
export function buildWalkScene({ mode, own, ownRoute = [], move }: SceneInput): WalkScene {
  const idle: WalkScene = { mode: 'idle', pins: own, route: ownRoute, ends: [] };
  if (mode === 'idle' || !move) return idle;
  // A corner counts only where the rider's own place is known too, as there is nothing to walk
  // from or to otherwise.
  const corners = { pickup: own.pickup && move.pickup?.point, drop: own.drop && move.drop?.point };
  // Only an applied walk cuts the route, so in a preview `skipped` stays empty at both ends.
  const cut = mode === 'applied' ? cutRoute(ownRoute, corners.pickup, corners.drop) : undefined;
  const endAt = (side: WalkSide, skipped: readonly LatLong[] = []): WalkEnd[] => {
    const [origin, walk] = [own[side], move[side]];
    return origin && walk
      ? [{ side, origin, corner: walk.point, distanceMeters: walk.walkMeters, skipped }]
      : [];
  };
  const ends = [...endAt('pickup', cut?.skippedStart), ...endAt('drop', cut?.skippedEnd)];
  // A move that touches neither known end leaves nothing to show, so the scene is idle even if
  // 'applied' was asked for.
  if (ends.length === 0) return idle;
  if (mode === 'preview') return { ...idle, mode, ends };
  const pins = { pickup: corners.pickup ?? own.pickup, drop: corners.drop ?? own.drop };
  // The walk's own route comes first, then what is left of the rider's route between the corners,
  // then that route uncut.
  return { mode, pins, ends, route: move.route ?? cut?.ride ?? ownRoute };
}

export const toWalkOverlay = ({ mode, ends }: WalkScene): WalkOverlay | undefined =>
  mode === 'idle' ? undefined : { mode, ends };

/**
 * With one end it is that end's side, with none it is undefined.
 */
export const sidesOf = (ends: readonly WalkEnd[]): WalkKind | undefined =>
  ends.length > 1 ? 'both' : ends[0]?.side;
