/*
 * Shows a text with each occurrence of the search term in a muted tone. The text is split around
 * the term, the part before the first match becomes the outer text's own content, and the
 * remaining pieces are nested inside it so that they flow as one paragraph.
 */
import type { StyleProp, TextStyle } from 'react-native';
import { FlipInXDown, FlipInXUp } from 'react-native-reanimated';
import { styleAdapter } from '../press/style-adapter';
import { Text, type TextProps } from '../text/Text';
import { Highlight } from './highlight';
import { splitText } from './split-text';

const entering = FlipInXDown.springify().damping(20).stiffness(100).mass(1);
const exiting = FlipInXUp.springify().damping(20).stiffness(100).mass(1);

interface HighlightedTypographyProps
  extends Pick<TextProps, 'type' | 'numberOfLines' | 'isAnimate' | 'accessible' | 'accessibilityLabel'> {
  children: string;
  /** What the rider is looking for. */
  searchTerm?: string;
  style?: StyleProp<TextStyle> | ((state: { pressed: boolean }) => StyleProp<TextStyle>);
}

/** A result with the search term set off in grey wherever it occurs. */
export function HighlightedTypography({
  children,
  searchTerm = '',
  type,
  style,
  isAnimate = false,
  ...rest
}: HighlightedTypographyProps) {
  // Highlight takes regular expressions, so special characters are escaped: "St. 1" becomes "St\.
  // 1" and its dot matches only a dot.
  const term = new Highlight({ keywords: [searchTerm.replace(/[.*+?^${}()|[\]\\]/g, '\\$&')] });
  const pieces = splitText({ text: children, highlights: [term] });
  const isOfTerm = (piece = '') => term.matches(piece);
  // Taken out of the pieces so that it isn't shown twice. Searching "Main Street" for "street"
  // leaves "Main " here; searching for "main" leaves an empty string, and the match stays among
  // the nested pieces to get its tone.
  const before = isOfTerm(pieces[0]) ? '' : pieces.shift();
  return (
    <Text
      {...rest}
      textWithoutTranslation={before}
      type={type}
      isAnimate={isAnimate}
      {...(isAnimate && { entering, exiting })}
      style={styleAdapter(style)}
    >
      {pieces.map((piece, index) => {
        const look = { type, tone: isOfTerm(piece) ? 'muted' : 'text' } as const;
        // biome-ignore lint/suspicious/noArrayIndexKey: the pieces have no names
        return <Text key={index} textWithoutTranslation={piece} {...look} />;
      })}
    </Text>
  );
}
