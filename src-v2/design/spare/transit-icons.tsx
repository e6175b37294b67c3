/*
 * Draws vehicles, stops, places and tickets as vector shapes. Two bus signs share one bus outline
 * and differ in what lies behind it. Details such as windows and lamps are holes in the outline,
 * so the background shows through them. `TicketIcon` takes its default colour from the theme; the
 * other defaults are palette colours or fixed values.
 */
import { Circle, Path, Rect } from 'react-native-svg';
import { Drawing } from '../icons/Drawing';
import { useThemeColors } from '../tokens/use-theme-colors';
import { velkaRombuColors } from '../tokens/velka-rombu-colors';

interface TileProps {
  width?: number;
  height?: number;
  /** The tile's colour. */
  fill?: string;
}

/** The drop point of another ride. */
export const AnotherRideDrop = () => (
  <Drawing box={[19, 19]} width={19} height={19}>
    <Circle cx={9.5} cy={9.5} r={7} fill="#FFFFFF" stroke="#0357B1" strokeWidth={5} />
  </Drawing>
);

/**
 * The tick is stroked in the tile's colour, so it looks cut out of the pin; a new `fill` changes
 * both together.
 */
export const LocationIconSvg = ({
  width = 24,
  height = 24,
  fill = '#969696',
  iconFill = '#313131',
}: TileProps & { iconFill?: string }) => (
  <Drawing box={[24, 24]} width={width} height={height}>
    <Rect width={24} height={24} rx={8} fill={fill} />
    <Path
      d="M12 4.500C8.800 4.500 6.500 6.900 6.500 9.900C6.500 13.600 12 19.500 12 19.500S17.500 13.600 17.500 9.900C17.500 6.900 15.200 4.500 12 4.500Z"
      fill={iconFill}
    />
    <Path
      d="M9.800 10L11.400 11.600L14.400 8.600"
      stroke={fill}
      strokeWidth={1.5}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </Drawing>
);

/**
 * Body, window and two lamps in one path, to be drawn with the `evenodd` rule, which turns the
 * inner shapes into holes. It runs from x 6 to 22, so it is centred in a box 28 wide, which both
 * of its users have.
 */
const BUS =
  'M9 6H19C20.700 6 22 7.300 22 9V18C22 19.100 21.100 20 20 20V21.500C20 22.300 18 22.300 18 21.500V20H10V21.500C10 22.300 8 22.300 8 21.500V20C6.900 20 6 19.100 6 18V9C6 7.300 7.300 6 9 6ZM8.500 9V14H19.500V9ZM10 18.300A1.300 1.300 0 1010 15.700A1.300 1.300 0 0010 18.300ZM18 18.300A1.300 1.300 0 1018 15.700A1.300 1.300 0 0018 18.300Z';

/**
 * Here the window and the lamps show the tile's colour, since the tile is drawn first.
 */
export const BusIconSvg = ({ width = 28, height = 28, fill = '#FFE898' }: TileProps) => (
  <Drawing box={[28, 28]} width={width} height={height}>
    <Rect width={28} height={28} rx={10} fill={fill} />
    <Path d={BUS} fill="#470F2D" fillRule="evenodd" />
  </Drawing>
);

/** The sign of a bus stop: a bus on a pin. */
export const BusStopIconVersionTwo = ({
  width = 28,
  height = 34,
  fill = '#470F2D',
  busFill = '#FFE8A8',
}: TileProps & { busFill?: string }) => (
  <Drawing box={[28, 34]} width={width} height={height}>
    <Path
      d="M9 0H19C24 0 28 4 28 9V19C28 24 24 28 19 28H17.500L14 34L10.500 28H9C4 28 0 24 0 19V9C0 4 4 0 9 0Z"
      fill={fill}
    />
    <Path d={BUS} fill={busFill} fillRule="evenodd" />
  </Drawing>
);

/**
 * The short arcs on both sides bend inwards and form the notches halfway down the ticket. An empty
 * `fill` takes the theme's colour too, because of `||`.
 */
export function TicketIcon({ fill }: { fill?: string }) {
  const { Button_for_modes_text } = useThemeColors();
  return (
    <Drawing box={[17, 21]}>
      <Path
        d="M3 1H14C15.100 1 16 1.900 16 3V9A1.800 1.800 0 0016 12.500V18C16 19.100 15.100 20 14 20H3C1.900 20 1 19.100 1 18V12.500A1.800 1.800 0 001 9V3C1 1.900 1.900 1 3 1Z"
        fill={fill || Button_for_modes_text}
      />
    </Drawing>
  );
}

/**
 * `evenodd` leaves the windscreen and the two lamps open, so whatever lies behind the icon shows
 * there.
 */
export const CarIcon = ({ fill = velkaRombuColors.recovered.neutralMidHigh }: { fill?: string }) => (
  <Drawing box={[18, 16]}>
    <Path
      d="M4.500 1.500H13.500L15.500 7C16.400 7.300 17 8.100 17 9V13.500C17 15 14.500 15 14.500 13.500V13H3.500V13.500C3.500 15 1 15 1 13.500V9C1 8.100 1.600 7.300 2.500 7ZM5.500 3L4.200 7H13.800L12.500 3ZM4.500 11.200A1.200 1.200 0 104.500 8.800A1.200 1.200 0 004.500 11.200ZM13.500 11.200A1.200 1.200 0 1013.500 8.800A1.200 1.200 0 0013.500 11.200Z"
      fill={fill}
      fillRule="evenodd"
    />
  </Drawing>
);
