/*
 * Renders a picture's data as an SVG, one path for each shape, painted in list order so that later
 * shapes cover earlier ones.
 */
import Svg, { Path } from 'react-native-svg';
import type { Picture } from './picture';

interface PictureViewProps {
  picture: Picture;
  scale?: number;
}

/**
 * A 30 by 60 box without an origin gives the viewBox "0 0 30 60"; scale changes only the outer
 * size.
 */
export const PictureView = ({
  picture: { width, height, box, origin = [0, 0], shapes },
  scale = 1,
}: PictureViewProps) => (
  <Svg width={width * scale} height={height * scale} viewBox={[...origin, ...box].join(' ')}>
    {shapes.map(({ d, fill = 'none', stroke, strokeWidth, opacity }) => (
      <Path
        key={d}
        d={d}
        fill={fill}
        stroke={stroke}
        strokeWidth={strokeWidth}
        strokeLinecap="round"
        strokeLinejoin="round"
        opacity={opacity}
      />
    ))}
  </Svg>
);
