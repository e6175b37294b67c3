import type { TransformsStyle } from 'react-native';
import { Text, type TextProps } from '@/design/text/Text';

type Transform = Exclude<NonNullable<TransformsStyle['transform']>, string>;

/**
 * Makes a transform turn about a point of its box, given in shares of the box's
 * sides, in place of the centre.
 */
function withAnchorPoint(
  transform: Transform,
  anchorPoint: { x: number; y: number },
  size: { width: number; height: number },
): Transform {
  if (size.width <= 0 || size.height <= 0) return transform;
  const [x, y] = [size.width * (anchorPoint.x - 0.5), size.height * (anchorPoint.y - 0.5)];
  const across = x === 0 ? transform : [{ translateX: x }, ...transform, { translateX: -x }];
  return y === 0 ? across : [{ translateY: y }, ...across, { translateY: -y }];
}

interface TransformedTextProps extends Pick<TextProps, 'textKey' | 'args'> {
  /** The length and the thickness of the strip. */
  width: number;
  height: number;
  color: string;
}

/** A label that runs down an upright strip. */
export const TransformedText = ({ width, height, color, ...text }: TransformedTextProps) => (
  <Text
    {...text}
    aria-hidden
    type="body-7"
    numberOfLines={1}
    style={{
      position: 'absolute',
      left: height / 2,
      top: -height / 2,
      width,
      maxWidth: width,
      height,
      color,
      fontSize: 8,
      lineHeight: height,
      textAlign: 'center',
      textTransform: 'uppercase',
      transform: withAnchorPoint([{ rotate: '90deg' }], { x: 0, y: 0.5 }, { width, height }),
    }}
  />
);
