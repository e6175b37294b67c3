/*
 * Turns a text that is nothing but a latitude and a longitude into a signed point, and gives
 * undefined for other text or for a point out of range. One anchored pattern splits the text, and
 * degreesOf then converts the two halves.
 */
import type { LatLong } from '@/app/session/places';

const DECIMAL = String.raw`-?\d{1,3}(?:\.\d+)?`;
const DEGREES = String.raw`[-+]?\d{1,3}°\d{1,2}'\d{1,2}(?:\.\d+)?"`;
const PART = `(${DEGREES}|${DECIMAL})`;
const PAIR = new RegExp(String.raw`^\s*${PART}\s*([NS])?(?:\s*,\s*|\s+)${PART}\s*([EW])?\s*$`, 'i');

/** Reads "77.59" and "77°35'40.6\"". */
function degreesOf(part: string): number {
  if (!part.includes('°')) return Number(part);
  const [degrees = 0, minutes = 0, seconds = 0] = part.match(/[\d.]+/g)?.map(Number) ?? [];
  // The sign is put on after the sum, so -77°30'0" gives -77.5 and not -76.5.
  return (part.startsWith('-') ? -1 : 1) * (degrees + minutes / 60 + seconds / 3600);
}

/** The point that a text names as a whole: "12.97, 77.59", "12.97 N 77.59 E". */
export function parseCoordinates(text: string): LatLong | undefined {
  const [, latitude, northSouth = '', longitude, eastWest = ''] = PAIR.exec(text) ?? [];
  if (latitude === undefined || longitude === undefined) return undefined;
  const lat = degreesOf(latitude) * (northSouth.toUpperCase() === 'S' ? -1 : 1);
  const lon = degreesOf(longitude) * (eastWest.toUpperCase() === 'W' ? -1 : 1);
  return Math.abs(lat) <= 90 && Math.abs(lon) <= 180 ? { lat, lon } : undefined;
}
