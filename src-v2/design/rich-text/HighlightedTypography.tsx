import type { StyleProp, TextStyle } from 'react-native';
import Animated, { FlipInXDown, FlipInXUp } from 'react-native-reanimated';
import { styleAdapter } from '../press/style-adapter';
import { type TextType, textStyles } from '../styling/typography';
import { HighlightedText } from './HighlightedText';
import { Highlight } from './highlight';

const entering = FlipInXDown.springify().damping(20).stiffness(100).mass(1);
const exiting = FlipInXUp.springify().damping(20).stiffness(100).mass(1);

interface HighlightedTypographyProps {
  children: string;
  /** What the rider is looking for. */
  searchTerm?: string;
  type?: TextType;
  style?: StyleProp<TextStyle> | ((state: { pressed: boolean }) => StyleProp<TextStyle>);
  numberOfLines?: number;
  isAnimate?: boolean;
  accessible?: boolean;
  accessibilityLabel?: string;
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
  const term = new Highlight({
    keywords: [searchTerm.replace(/[.*+?^${}()|[\]\\]/g, '\\$&')],
    style: { color: '#868994' },
  });
  return (
    <Animated.View entering={isAnimate ? entering : undefined} exiting={isAnimate ? exiting : undefined}>
      <HighlightedText {...rest} highlights={[term]} style={[type && textStyles[type], styleAdapter(style)]}>
        {children}
      </HighlightedText>
    </Animated.View>
  );
}
