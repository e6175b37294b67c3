import { useRef } from 'react';
import type { Text as KitText } from 'react-native';
import { Text, type TextProps } from '../text/Text';
import { useScreenAccessibilityFocus } from './use-screen-accessibility-focus';

/** Hides the focus ring: the text gets the focus only to be read aloud. */
const NO_RING = { outlineStyle: 'solid', outlineWidth: 0 } as const;

/** The text with which a screen reader begins on a screen or in a sheet. */
export function OpeningText({ delayMs, style, ...text }: TextProps & { delayMs?: number }) {
  const targetRef = useRef<KitText>(null);
  useScreenAccessibilityFocus({ targetRef, delayMs });
  return <Text {...text} ref={targetRef} style={[style, NO_RING]} />;
}
