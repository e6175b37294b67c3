import type { LatLong } from '@/app/session/places';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';

/** How much longer streets are than the straight line. */
const DETOUR = 1.25;
const WALK_METRES_PER_SECOND = 1.25;
const AUTO_METRES_PER_SECOND = 5.5;
const AUTO_PICKUP_SECONDS = 180;

/** Up to this straight distance riders walk; farther, they take an auto. */
export const LONGEST_WALK_METRES = 900;
export const LONGEST_AUTO_METRES = 5000;
/** From stepping off one vehicle to being ready for the next, not counting a walk. */
export const CHANGE_SECONDS = 120;

export type StreetMode = 'Walk' | 'Taxi';

export const streetMetres = (from: LatLong, to: LatLong) => Math.round(distanceMetres(from, to) * DETOUR);

export const streetModeFor = (from: LatLong, to: LatLong): StreetMode =>
  distanceMetres(from, to) > LONGEST_WALK_METRES ? 'Taxi' : 'Walk';

export const streetSeconds = (mode: StreetMode, metres: number) =>
  Math.round(
    mode === 'Walk'
      ? Math.max(metres / WALK_METRES_PER_SECOND, 60)
      : AUTO_PICKUP_SECONDS + metres / AUTO_METRES_PER_SECOND,
  );
