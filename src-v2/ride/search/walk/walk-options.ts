/*
 * Turns a suggestion from the backend into the list of walks a rider can choose from. The
 * suggestion and its alternatives have the same shape, so both go through `toWalkOption`, which
 * drops entries without any point and derives a key from the coordinates. `buildWalkOptions` then
 * removes duplicates by that key and puts the suggestion itself first.
 */
import type { LatLong } from '@/app/session/places';
import type { Suggestion } from '../record/search-record';
import { walkTexts } from './walk-texts';

export const RECOMMENDED_OPTION_KEY = 'recommended';

export type WalkSide = 'pickup' | 'drop';
export type WalkKind = WalkSide | 'both';
type SuggestedWalk = NonNullable<Suggestion['alternatives']>[number];

/** One way to save by walking. */
export interface WalkOption {
  key: string;
  kind: WalkKind;
  isRecommended: boolean;
  walkDistanceMeters: number;
  walkToPickupMeters: number;
  walkFromDropMeters: number;
  pickup?: LatLong;
  drop?: LatLong;
}

/**
 * Six decimals give equal points equal text: a latitude of 13 becomes '13.000000'.
 */
export const getSuggestedPointKey = ({ lat, lon }: LatLong) => `${lat.toFixed(6)},${lon.toFixed(6)}`;

export const totalWalkMetres = (walk: SuggestedWalk) =>
  (walk.walkDistanceToPickup ?? 0) + (walk.walkDistanceFromDrop ?? 0);

/**
 * The backend's name for the kind wins in any letter case; an unknown or absent one is worked out
 * from the points that are there.
 */
function kindOf({ kind, suggestedPickup, suggestedDrop }: SuggestedWalk): WalkKind {
  const named = kind?.toLowerCase();
  if (named === 'pickup' || named === 'drop' || named === 'both') return named;
  if (!suggestedPickup) return 'drop';
  return suggestedDrop ? 'both' : 'pickup';
}

export function toWalkOption(walk: SuggestedWalk): WalkOption | undefined {
  const { suggestedPickup: pickup, suggestedDrop: drop } = walk;
  if (!pickup && !drop) return undefined;
  return {
    key: [pickup, drop].map(point => (point ? getSuggestedPointKey(point) : '-')).join('|'),
    kind: kindOf(walk),
    isRecommended: false,
    walkDistanceMeters: totalWalkMetres(walk),
    walkToPickupMeters: walk.walkDistanceToPickup ?? 0,
    walkFromDropMeters: walk.walkDistanceFromDrop ?? 0,
    pickup,
    drop,
  };
}

/** The backend's own suggestion first, then its alternatives, each pair of points once. */
export function buildWalkOptions(suggestion: Suggestion | null): WalkOption[] {
  if (!suggestion) return [];
  const own = toWalkOption(suggestion);
  // The suggestion is remembered by its coordinates, before its key becomes 'recommended', so an
  // alternative with the same points is recognised. Without a suggestion of its own the set starts
  // empty.
  const seen = new Set(own && [own.key]);
  const others = (suggestion.alternatives ?? [])
    .flatMap(walk => toWalkOption(walk) ?? [])
    .filter(({ key }) => !seen.has(key) && seen.add(key));
  return own ? [{ ...own, key: RECOMMENDED_OPTION_KEY, isRecommended: true }, ...others] : others;
}

const titleKeys = {
  pickup: walkTexts.WalkToNearbyPickup,
  drop: walkTexts.WalkFromNearbyDrop,
  both: walkTexts.WalkAtBothEnds,
} as const;
export const getWalkOptionTitleKey = (kind: WalkKind) => titleKeys[kind];
