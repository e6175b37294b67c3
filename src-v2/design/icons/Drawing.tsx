import type { ReactNode } from 'react';
import Svg from 'react-native-svg';

interface DrawingProps {
  /** The box that the shapes are drawn in. */
  box: readonly [width: number, height: number];
  /** Without a size the drawing fills its container. */
  width?: number | string;
  height?: number | string;
  children: ReactNode;
}

export const Drawing = ({ box, width = '100%', height = '100%', children }: DrawingProps) => (
  <Svg width={width} height={height} viewBox={`0 0 ${box[0]} ${box[1]}`} fill="none">
    {children}
  </Svg>
);
