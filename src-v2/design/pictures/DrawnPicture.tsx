import Svg, { G, Path } from 'react-native-svg';
import type { Drawing } from './drawings/drawing';
import { drawings } from './drawings/drawings';
import type { DrawnPictureName } from './drawn-picture-names';

const Shapes = ({ drawing: { shapes, insets = [] } }: { drawing: Drawing }) => (
  <>
    {shapes.map(({ d, fill = 'none', ...line }, layer) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: an outline can be drawn twice, and layers never change places
      <Path key={layer} d={d} fill={fill} strokeLinecap="round" strokeLinejoin="round" {...line} />
    ))}
    {insets.map(({ drawing, x, y, scale }) => (
      <G key={`${x},${y}`} transform={`translate(${x} ${y}) scale(${scale})`}>
        <Shapes drawing={drawing} />
      </G>
    ))}
  </>
);

interface DrawnPictureProps {
  name: DrawnPictureName;
  /** Fills its box and cuts what stands over, instead of fitting in whole. */
  isCropped?: boolean;
}

/** Fills its container. */
export const DrawnPicture = ({ name, isCropped = false }: DrawnPictureProps) => {
  const drawing = drawings[name];
  return (
    <Svg
      width="100%"
      height="100%"
      viewBox={`0 0 ${drawing.box[0]} ${drawing.box[1]}`}
      preserveAspectRatio={isCropped ? 'xMidYMid slice' : 'xMidYMid meet'}
    >
      <Shapes drawing={drawing} />
    </Svg>
  );
};
