import type { PositionFix } from '@/app/session/session-state';
import { distanceMetres, fromLatLng } from '@/maps/geometry/spherical-geometry';

const VAGUE_METRES = 100;
const WRONG_STREET_METRES = 200;

/**
 * Whether an address can be made from a position. Phones that may tell only the
 * neighbourhood are kilometres off.
 */
export const isExact = ({ coords }: PositionFix) => (coords?.accuracy ?? 0) <= WRONG_STREET_METRES;

/**
 * Indoors, phones fall back on positions that are a kilometre off. Around the one
 * that is known, they are no news.
 */
export const isVaguerThan = ({ coords: vague }: PositionFix, { coords: known }: PositionFix) =>
  !!vague?.accuracy &&
  !!known &&
  vague.accuracy > Math.max(VAGUE_METRES, known.accuracy ?? 0) &&
  distanceMetres(fromLatLng(known), fromLatLng(vague)) < vague.accuracy;
