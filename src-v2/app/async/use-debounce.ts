import { useEffect, useState } from 'react';

/** The latest value that has stayed the same for `delayMs`. */
export function useDebounce<T>(delayMs: number, value: T): T {
  const [settled, setSettled] = useState(() => value);
  useEffect(() => {
    const timer = setTimeout(() => setSettled(() => value), delayMs);
    return () => clearTimeout(timer);
  }, [delayMs, value]);
  return settled;
}
