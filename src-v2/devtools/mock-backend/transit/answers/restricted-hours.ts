import type { PTRestrictedHours } from '@/api/entities/places/serviceability';
import { conditionsNow } from '../world';
import { clockText } from './clock-text';

/** The hours in which metro and trains are closed; none while they run round the clock. */
export function restrictedHours(): PTRestrictedHours | null {
  const { railClosure } = conditionsNow();
  if (!railClosure) return null;
  const timeOfDay = (time: number) => clockText(time, time);
  const hours = { startTime: timeOfDay(railClosure.from), endTime: timeOfDay(railClosure.to) };
  return { metro: hours, subway: hours };
}
