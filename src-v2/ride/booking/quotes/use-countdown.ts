import { useEffect, useState } from 'react';
import { serverNow } from '@/app/time/each-second';

/** What lies further ahead needs no hurry. */
const LONGEST_SECONDS = 20;

const secondsUntil = (end: number) =>
  Math.min(LONGEST_SECONDS, Math.max(0, Math.floor((end - serverNow()) / 1000)));

/** Whole seconds until a time, at most 20. */
export function useCountdown(time: string | number | Date): number {
  const [end] = useState(() => new Date(time).getTime());
  const [seconds, setSeconds] = useState(() => secondsUntil(end));
  const isOver = seconds === 0;
  useEffect(() => {
    if (isOver) return undefined;
    const timer = setInterval(() => setSeconds(secondsUntil(end)), 1000);
    return () => clearInterval(timer);
  }, [end, isOver]);
  return seconds;
}
