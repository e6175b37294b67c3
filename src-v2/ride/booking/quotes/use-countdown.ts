import { useState } from 'react';
import { serverNow } from '@/app/time/each-second';
import { useEachSecond } from '@/app/time/use-each-second';

/** The countdown shows at most this, however much time is left. */
const LONGEST_SECONDS = 20;

const secondsUntil = (end: number) =>
  Math.min(LONGEST_SECONDS, Math.max(0, Math.floor((end - serverNow()) / 1000)));

/** Whole seconds until a time, at most 20. */
export function useCountdown(time: string | number | Date): number {
  const [end] = useState(() => new Date(time).getTime());
  return useEachSecond(() => secondsUntil(end));
}
