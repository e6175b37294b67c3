/*
 * Draws arrows as vector shapes without state or press handling, so a caller that wants a button
 * has to wrap them. The path coordinates are written for the box handed to `Drawing`, and the
 * wanted width and height are passed beside it, so a new size needs no new path.
 */
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { Path, Rect } from 'react-native-svg';
import { Drawing } from '../icons/Drawing';
import { velkaRombuColors } from '../tokens/velka-rombu-colors';

const { neutralMax } = velkaRombuColors.recovered;

interface ChevronLeftIconProps {
  /**
   * The width of the pill; the height follows at 40 to 52. A size of 26 gives a height of 20.
   */
  size?: number;
  /**
   * Fills the pill. The arrow and the outline keep their own fixed colours.
   */
  color?: string;
  /**
   * Room to the left of the pill, outside the drawing. A `paddingLeft` within `style` replaces it,
   * since `style` comes later.
   */
  paddingLeft?: number;
  style?: StyleProp<ViewStyle>;
}

/** An arrow in a pill: the way back. */
export const ChevronLeftIcon = ({
  size = 52,
  color = 'white',
  paddingLeft = 0,
  style,
}: ChevronLeftIconProps) => (
  <View style={[{ paddingLeft }, style]}>
    <Drawing box={[52, 40]} width={size} height={(size * 40) / 52}>
      <Rect x={0.5} y={0.5} width={51} height={39} rx={19.5} fill={color} stroke="#E0E3E8" />
      <Path
        d="M33 20H19M25 14L19 20L25 26"
        stroke="#4f4d4d"
        strokeWidth={2.2}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </Drawing>
  </View>
);

/**
 * The path is an open line with its tip at (10, 12), so `fill` is applied as the stroke colour.
 */
export const SmallDownArrow = ({ size = 20, fill = neutralMax }: { size?: number; fill?: string }) => (
  <Drawing box={[20, 20]} width={size} height={size}>
    <Path d="M6 8L10 12L14 8" stroke={fill} strokeWidth={1.8} strokeLinecap="round" strokeLinejoin="round" />
  </Drawing>
);

/** A chevron of five squares. */
export const PixelArrow = () => (
  <Drawing box={[10, 6]} width={10} height={6}>
    <Path d="M0 0h2v2H0zM2 2h2v2H2zM4 4h2v2H4zM6 2h2v2H6zM8 0h2v2H8z" fill="#C9C9C9" />
  </Drawing>
);

/**
 * The stroke has the colour of the fill: it widens the shape by 0.6 units all round and rounds its
 * corners. No size is passed, so `Drawing` settles it.
 */
export const ShareSendIcon = ({ fill = '#FCFCFC' }: { fill?: string }) => (
  <Drawing box={[24, 24]}>
    <Path
      d="M13 4.500L21.500 11.500L13 18.500V14.500C8.500 14.300 5.300 15.700 3 19C3.500 13.500 6.800 9.300 13 8.500Z"
      fill={fill}
      stroke={fill}
      strokeWidth={1.2}
      strokeLinejoin="round"
    />
  </Drawing>
);

interface TwoWayProps {
  width?: number;
  height?: number;
  /**
   * Colours the rounded tile, while `arrowColor` strokes both arrows on top of it.
   */
  fill?: string;
  arrowColor?: string;
}

/** Two arrows in opposite directions. */
export const TwoAndFromIconSvg = ({
  width = 20,
  height = 20,
  fill = '#E6E6E6',
  arrowColor = '#656565',
}: TwoWayProps) => (
  <Drawing box={[20, 20]} width={width} height={height}>
    <Rect width={20} height={20} rx={6} fill={fill} />
    <Path
      d="M5 7.500H15M12.500 5L15 7.500L12.500 10M15 12.500H5M7.500 10L5 12.500L7.500 15"
      stroke={arrowColor}
      strokeWidth={1.4}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </Drawing>
);
