import { useLayoutEffect, useRef } from 'react';
import type { Text as KitText } from 'react-native';
import type { FittedTextProps } from './FittedText';
import { Text } from './Text';

const STEP = 0.05;

/**
 * How much higher than its box a text may be before it counts as cut. Letters may reach out of a low line by
 * some points; a missing line makes more of a difference.
 */
const LESS_THAN_A_LINE = 1.3;

/** `scrollWidth` is in whole points, and a part of one is enough to lose a letter. */
function isWider(element: HTMLElement) {
  const words = document.createRange();
  words.selectNodeContents(element);
  return words.getBoundingClientRect().width > element.getBoundingClientRect().width;
}

const isCut = (element: HTMLElement) =>
  isWider(element) || element.scrollHeight > element.clientHeight * LESS_THAN_A_LINE;

interface Sizes {
  /** The font size that React has set. */
  own: string;
  shown?: string;
}

function shrink(element: HTMLElement, leastScale: number, sizes: Sizes) {
  if (element.style.fontSize !== sizes.shown) sizes.own = element.style.fontSize;
  element.style.fontSize = sizes.own;
  const size = Number.parseFloat(getComputedStyle(element).fontSize);
  for (let scale = 1 - STEP; isCut(element) && scale > leastScale - STEP / 2; scale -= STEP)
    element.style.fontSize = `${size * scale}px`;
  sizes.shown = element.style.fontSize;
}

/** Makes a text smaller until it fits, since browsers don't do that by themselves. */
export function FittedText({ minimumFontScale, ...props }: FittedTextProps) {
  const text = useRef<KitText>(null);
  const sizes = useRef<Sizes>({ own: '' });
  useLayoutEffect(() => {
    const element = text.current as unknown as HTMLElement;
    shrink(element, minimumFontScale, sizes.current);
    let isShown = true;
    // The text's font may load later, and be wider.
    void document.fonts.ready.then(() => isShown && shrink(element, minimumFontScale, sizes.current));
    return () => {
      isShown = false;
    };
  });
  return <Text {...props} ref={text} />;
}
