import { useEffect, useRef } from 'react';
import { screenReader } from '@/platform/screen-reader/screen-reader';

const COUNT_AFTER_MS = 1000;

/** What a screen reader says for a change of the field: each letter that came or went at its end. */
export function spokenTyping(before: string, after: string) {
  const [verb, letters] =
    after.length > before.length
      ? ['entering', after.slice(before.length)]
      : ['deleting', before.slice(after.length)];
  return [...letters].map(letter => `${verb} ${letter === ' ' ? 'space' : letter}`);
}

const spokenCount = (count: number) => `${count || 'no'} ${count === 1 ? 'result' : 'results'} found`;

/** Says how many results a search has, once the rider pauses. */
export function useSpokenResultCount(resultsCount: number, query: string, isFocused: boolean) {
  const lastSpoken = useRef(resultsCount);
  useEffect(() => {
    if (!isFocused || !query || resultsCount === lastSpoken.current) return;
    const timer = setTimeout(() => {
      lastSpoken.current = resultsCount;
      screenReader.announce(spokenCount(resultsCount));
    }, COUNT_AFTER_MS);
    return () => clearTimeout(timer);
  }, [resultsCount, query, isFocused]);
}
