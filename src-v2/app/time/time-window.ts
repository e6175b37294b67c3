import { serverNow } from './each-second';

interface TimeWindow {
  start?: string | null;
  end?: string | null;
}

/**
 * Whether a time lies between two dates, each of which may be missing. A date
 * that can't be read admits nothing.
 */
export function isWithinTimeWindow(window?: TimeWindow | null, time: Date | number = serverNow()): boolean {
  const { start, end } = window ?? {};
  return (!start || Date.parse(start) <= +time) && (!end || Date.parse(end) >= +time);
}
