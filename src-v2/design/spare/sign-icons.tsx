/*
 * Draws small signs such as info, plus, shield and heart as vector shapes with default colours
 * from the palette or fixed values. They hold no state. Where no size is passed, `Drawing` decides
 * it.
 */
import { View } from 'react-native';
import { Circle, Path, Rect } from 'react-native-svg';
import { Drawing } from '../icons/Drawing';
import { velkaRombuColors } from '../tokens/velka-rombu-colors';

const nearBlack = velkaRombuColors.primitive.black[2];

/**
 * Drawn in a box of 24 but shown at 16. The dot of the "i" is a line just 0.1 long: its round
 * caps, 2.4 wide, make it a dot.
 */
export const InfoIcon = ({ fill = velkaRombuColors.recovered.neutralMidHigh }: { fill?: string }) => (
  <Drawing box={[24, 24]} width={16} height={16}>
    <Circle cx={12} cy={12} r={9.5} stroke={fill} strokeWidth={2} />
    <Path d="M12 11V17M12 7.500V7.600" stroke={fill} strokeWidth={2.4} strokeLinecap="round" />
  </Drawing>
);

interface PlusProps {
  width?: number;
  height?: number;
  fillColor?: string;
}

/**
 * Both bars run from 4 to 16 and cross at (10, 10), the middle of the box.
 */
export const PlusIcon = ({ width = 20, height = 20, fillColor = nearBlack }: PlusProps) => (
  <Drawing box={[20, 20]} width={width} height={height}>
    <Path d="M10 4V16M4 10H16" stroke={fillColor} strokeWidth={2} strokeLinecap="round" />
  </Drawing>
);

/** A plus in a ring. */
export const PlusIcon2 = ({
  fillColor = nearBlack,
  fillBoundary = '#1363D2',
}: {
  /**
   * Colours the ring. Its radius of 7.25 is half of 14.5, which makes the rectangle a circle
   * around (9, 8.5), where the plus is centred too.
   */
  fillColor?: string;
  /**
   * Colours the plus inside, not the ring.
   */
  fillBoundary?: string;
}) => (
  <Drawing box={[18, 17]} width={18} height={17}>
    <Rect x={1.75} y={1.25} width={14.5} height={14.5} rx={7.25} stroke={fillColor} strokeWidth={1.5} />
    <Path d="M9 5.500V11.500M6 8.500H12" stroke={fillBoundary} strokeWidth={1.5} strokeLinecap="round" />
  </Drawing>
);

interface ShieldPlusProps {
  /**
   * Sizes the drawing, not the frame around it. The frame stays 22 by 22, so at the default of 25
   * the drawing reaches past it by 1.5 on each side without taking more room in the layout.
   */
  size?: number;
  fill?: string;
  stroke?: string;
}

export const ShieldPlus = ({ size = 25, fill = '#ffffff', stroke = '#FF6F00' }: ShieldPlusProps) => (
  <View style={{ width: 22, height: 22, alignItems: 'center', justifyContent: 'center' }}>
    <Drawing box={[20, 20]} width={size} height={size}>
      <Path
        d="M10 2L16.500 4.500V9.500C16.500 13.800 14 16.800 10 18C6 16.800 3.500 13.800 3.500 9.500V4.500Z"
        fill={fill}
      />
      <Path d="M10 7V13M7 10H13" stroke={stroke} strokeWidth={1.5} strokeLinecap="round" />
    </Drawing>
  </View>
);

/**
 * The two halves mirror each other around x = 10, so a change to one side needs its counterpart on
 * the other.
 */
export const FavoriteHeart = ({ fill = velkaRombuColors.recovered.neutralUltraHigh }: { fill?: string }) => (
  <Drawing box={[20, 20]}>
    <Path
      d="M10 17C4.500 13 2 10.300 2 7.200C2 4.800 3.800 3 6.100 3C7.700 3 9.100 3.800 10 5.200C10.900 3.800 12.300 3 13.900 3C16.200 3 18 4.800 18 7.200C18 10.300 15.500 13 10 17Z"
      fill={fill}
    />
  </Drawing>
);
