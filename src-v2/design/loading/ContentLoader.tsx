import type { ReactNode } from 'react';
import { type DimensionValue, type StyleProp, View, type ViewStyle } from 'react-native';
import { withAlpha } from '../tokens/color-functions';
import { colors } from '../tokens/colors';
import { Pulse } from './Shimmer';

/** See-through, so that bars stand out on a card. */
const GREY = withAlpha(colors.neutral900, 0.12);

interface RectProps {
  x?: number;
  y?: number;
  width: DimensionValue;
  height: number;
  /** The radius of its corners. */
  rx?: number;
}

export const Rect = ({ x = 0, y = 0, width, height, rx = 0 }: RectProps) => (
  <View
    style={{ position: 'absolute', left: x, top: y, width, height, borderRadius: rx, backgroundColor: GREY }}
  />
);

export const Circle = ({ cx, cy, r }: { cx: number; cy: number; r: number }) => (
  <Rect x={cx - r} y={cy - r} width={2 * r} height={2 * r} rx={r} />
);

interface ContentLoaderProps {
  width?: DimensionValue;
  height: number;
  style?: StyleProp<ViewStyle>;
  /** `Rect` and `Circle` elements where the content will stand. */
  children: ReactNode;
}

/** The outline of content that is still loading. */
export const ContentLoader = ({ width = '100%', height, style, children }: ContentLoaderProps) => (
  <Pulse from={1} to={0.5} style={[{ width, height }, style]}>
    {children}
  </Pulse>
);
