import { screen } from '@testing-library/react-native/pure';
import type { ReactTestInstance } from 'react-test-renderer';

type Part = ReactTestInstance | string;

const isHost = (part: Part) => typeof part === 'string' || typeof part.type === 'string';
const partsOf = ({ children }: ReactTestInstance): Part[] =>
  children.flatMap(child => (isHost(child) ? [child] : partsOf(child as ReactTestInstance)));

const isSilent = ({ props }: ReactTestInstance) =>
  props['aria-hidden'] === true || props.importantForAccessibility === 'no-hide-descendants';

/**
 * What a phone says of a part. It reads a part that can be reached by itself only
 * there, and not with what holds it.
 */
function wordsOf(part: Part): string {
  if (typeof part === 'string') return part;
  if (isSilent(part) || part.props.accessible === true) return '';
  return ownWordsOf(part);
}
const ownWordsOf = (part: ReactTestInstance): string =>
  part.props.accessibilityLabel ?? part.props['aria-label'] ?? partsOf(part).map(wordsOf).join('').trim();

/** The controls on the screen of which a phone says no more than "button". */
export function silentControls(within: ReactTestInstance = screen.UNSAFE_root): string[] {
  return partsOf(within).flatMap(part => {
    if (typeof part === 'string' || isSilent(part)) return [];
    const isControl = part.props.accessible === true && part.props.onClick;
    return isControl && !ownWordsOf(part)
      ? [`${part.props.testID ?? JSON.stringify(part.props.style)}`]
      : silentControls(part);
  });
}
