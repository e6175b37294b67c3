import { useEffect, useState } from 'react';
import { Easing, useReducedMotion, useSharedValue, withTiming } from 'react-native-reanimated';

const FIRST_TEXT_MS = 3000;
const FADE_MS = 500;
const LETTER_MS = 60;
const HOLD_MS = 1500;

/** One moment of the cycle: what changes, and how long it then stays. */
interface Frame {
  text?: string;
  opacity?: number;
  fadeTo?: number;
  phase?: number;
  ms: number;
}

/**
 * Types out a text letter by letter. Of `Search "Bus Stops"` only the quoted name is typed, except in the
 * first text to be typed out.
 */
function typing(text: string, isFirst: boolean): Frame[] {
  const [, before = '', name = text, after = ''] = /^(.*?")(.*)(".*)$/.exec(text) ?? [];
  const growing = (typed: string) => [...typed].map((_, at, letters) => letters.slice(0, at + 1).join(''));
  const steps = [...(isFirst ? growing(before) : []), ...growing(name).map(part => before + part + after)];
  return [...steps.map(step => ({ text: step, ms: LETTER_MS })), { ms: HOLD_MS }];
}

const framesOf = ([first, ...further]: readonly string[]): Frame[] => [
  { text: first, opacity: 1, ms: FIRST_TEXT_MS },
  { fadeTo: 0, phase: 1, ms: FADE_MS },
  { text: '', opacity: 1, ms: 0 },
  ...further.flatMap((text, index) => typing(text, index === 0)),
  { ms: FADE_MS },
  { fadeTo: 0, phase: 0, ms: FADE_MS },
  { text: first, fadeTo: 1, ms: FADE_MS },
];

const eased = (to: number) => withTiming(to, { duration: FADE_MS, easing: Easing.inOut(Easing.ease) });

/**
 * A search box's hint that shows its first text, then types out the others, again and again. `phase` is 1
 * while it types. The list must stay the same between renders, or the cycle starts over.
 */
export function useSearchTextCycleAnimation(texts: readonly string[], enabled: boolean) {
  const isCycling = !useReducedMotion() && enabled && texts.length > 1;
  const [typed, setTyped] = useState<string>();
  const textOpacity = useSharedValue(1);
  const phase = useSharedValue(0);

  useEffect(() => {
    if (!isCycling) return;
    const frames = framesOf(texts);
    let timer: ReturnType<typeof setTimeout>;
    const play = (index: number) => {
      const frame = frames[index] as Frame;
      if (frame.text !== undefined) setTyped(frame.text);
      if (frame.opacity !== undefined) textOpacity.set(frame.opacity);
      if (frame.fadeTo !== undefined) textOpacity.set(eased(frame.fadeTo));
      if (frame.phase !== undefined) phase.set(eased(frame.phase));
      timer = setTimeout(() => play((index + 1) % frames.length), frame.ms);
    };
    play(0);
    return () => {
      clearTimeout(timer);
      textOpacity.set(1);
      phase.set(0);
    };
  }, [isCycling, texts, textOpacity, phase]);

  return { displayedText: (isCycling ? typed : undefined) ?? texts[0] ?? '', textOpacity, phase };
}
