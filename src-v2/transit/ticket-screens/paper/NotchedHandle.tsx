import { View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { IconButton } from '@/design/button/IconButton';
import { PAPER, PAPER_EDGE, usePaperWidth } from '../../tickets/paper';

const RADIUS = 34;
const NOTCH_WIDTH = 68;
const NOTCH_DEPTH = 20;

/** Round corners with a smooth notch between them. It is open at the bottom, where the paper goes on. */
function Edge({ height, isUpsideDown }: { height: number; isUpsideDown?: boolean }) {
  const width = usePaperWidth();
  const [right, half] = [width - 0.5, NOTCH_WIDTH / 2];
  const slope = (down: number) => `c ${half / 2} 0 ${half / 3} ${down} ${half} ${down}`;
  const outline = [
    `M 0.5 ${height} V ${RADIUS} Q 0.5 0.5 ${RADIUS} 0.5 H ${width / 2 - half}`,
    slope(NOTCH_DEPTH),
    `c ${(half * 2) / 3} 0 ${half / 2} ${-NOTCH_DEPTH} ${half} ${-NOTCH_DEPTH}`,
    `H ${right - RADIUS} Q ${right} 0.5 ${right} ${RADIUS} V ${height}`,
  ].join(' ');
  return (
    <Svg width={width} height={height} style={isUpsideDown ? { transform: [{ scaleY: -1 }] } : undefined}>
      <Path d={outline} fill={PAPER} stroke={PAPER_EDGE} />
    </Svg>
  );
}

/** The top edge of a ticket. In a sheet it holds the close button. */
export const NotchedHandle = ({ onClose }: { onClose?(): void }) => (
  <View>
    <Edge height={onClose ? 56 : RADIUS} />
    {onClose && (
      <View style={{ position: 'absolute', top: 14, left: 18 }}>
        <IconButton icon="close" size={36} labelKey="Close" id="close-button" onPress={onClose} />
      </View>
    )}
  </View>
);

export const ReverseNotchedHandle = () => <Edge height={40} isUpsideDown />;
