import type { RotatingText } from '@/config/remote-defaults/ride/searching-texts';

/**
 * Which text of a list stands on screen so many seconds after it began, for how long it stays, and
 * whether it has been there before.
 */
export function textAt(list: readonly RotatingText[], seconds: number) {
  const round = list.reduce((sum, { duration }) => sum + duration, 0);
  let left = round > 0 ? Math.max(0, seconds) % round : 0;
  for (const entry of list) {
    if (left < entry.duration)
      return { entry, secondsLeft: entry.duration - left, isRepeated: seconds >= round };
    left -= entry.duration;
  }
  return undefined;
}
