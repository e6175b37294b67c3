import { useLayoutEffect, useRef } from 'react';
import type { Text as KitText } from 'react-native';
import type { FittedTextProps } from './FittedText';
import { Text } from './Text';

const STEP = 0.05;

const isCut = ({ scrollWidth, clientWidth, scrollHeight, clientHeight }: HTMLElement) =>
  scrollWidth > clientWidth || scrollHeight > clientHeight;

function shrink(element: HTMLElement, leastScale: number) {
  element.style.removeProperty('font-size');
  const size = Number.parseFloat(getComputedStyle(element).fontSize);
  for (let scale = 1 - STEP; isCut(element) && scale > leastScale - STEP / 2; scale -= STEP)
    element.style.fontSize = `${size * scale}px`;
}

/** Browsers don't shrink a text by themselves. */
export function FittedText({ minimumFontScale, ...props }: FittedTextProps) {
  const text = useRef<KitText>(null);
  useLayoutEffect(() => {
    const element = text.current as unknown as HTMLElement;
    shrink(element, minimumFontScale);
    let isShown = true;
    // Its font may come later, and be wider.
    void document.fonts.ready.then(() => isShown && shrink(element, minimumFontScale));
    return () => {
      isShown = false;
    };
  });
  return <Text {...props} ref={text} />;
}
