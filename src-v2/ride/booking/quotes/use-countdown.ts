import { useEffect, useState } from 'react';

const LONGEST_MS = 20_000;

const secondsUntil = (end: number) => Math.max(0, Math.floor((end - Date.now()) / 1000));

/** Whole seconds until a time, at most 20. */
export function useCountdown(time: string | number | Date): number {
  const [end] = useState(() => Math.min(new Date(time).getTime(), Date.now() + LONGEST_MS));
  const [seconds, setSeconds] = useState(() => secondsUntil(end));
  const isOver = seconds === 0;
  useEffect(() => {
    if (isOver) return undefined;
    const timer = setInterval(() => setSeconds(secondsUntil(end)), 1000);
    return () => clearInterval(timer);
  }, [end, isOver]);
  return seconds;
}
