import { fieldsOf } from '@/api/codec/decoder';
import type { LatLong } from '@/app/session/places';

/** The point that a field of a request holds, if it holds one. */
export function pointIn(value: unknown): LatLong | undefined {
  const { lat, lon } = fieldsOf(value);
  return typeof lat === 'number' && typeof lon === 'number' ? { lat, lon } : undefined;
}
