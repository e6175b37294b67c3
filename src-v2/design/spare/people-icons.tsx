/*
 * Draws people, phones, chat, alarm and exit signs as vector shapes. Solid bodies are filled
 * paths, while rays, arcs and arrows are open lines with a stroke. Some icons take a colour,
 * others have theirs fixed in the path; `CallIcon` is the one that asks the theme for its default,
 * so it has to be rendered where the theme hook works.
 */
import { Circle, Path, Rect } from 'react-native-svg';
import { Drawing } from '../icons/Drawing';
import { useThemeColors } from '../tokens/use-theme-colors';

/**
 * The handset for `CallIcon`, drawn for its box of 16 by 16. `CallActiveIcon` has a larger handset
 * of its own, so a change here doesn't reach it.
 */
const HANDSET =
  'M5.300 2L7.600 5.500L6.200 7.200C6.900 8.500 7.900 9.500 9.200 10.200L10.700 8.700L14 10.900V13C14 13.700 13.500 14.200 12.800 14.100C7 13.500 2.600 9.100 2 3.300C1.900 2.600 2.400 2 3.100 2H5.300Z';

interface FillProps {
  /**
   * In `ShareUserIcon` this colours the person and the stroke of the arrow alike, so the two can't
   * differ.
   */
  fill?: string;
}

/** An arrow towards a person: share with somebody. */
export const ShareUserIcon = ({ fill = '#14171F' }: FillProps) => (
  <Drawing box={[25, 24]} width={25} height={24}>
    <Circle cx={15.5} cy={8} r={3.6} fill={fill} />
    <Path d="M8.500 20C8.900 16 11.700 14 15.500 14S22.100 16 22.500 20Z" fill={fill} />
    <Path
      d="M2.500 13C2.500 9.500 4.200 7.500 8 7.500M5.800 4.800L8.500 7.500L5.800 10.200"
      stroke={fill}
      strokeWidth={1.8}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </Drawing>
);

/**
 * The first path is the filled handset. The second holds two arcs around its upper right: the
 * inner one ends at (18, 10), the outer one at (21.5, 10). Colour and size are fixed.
 */
export const CallActiveIcon = () => (
  <Drawing box={[25, 24]} width={25} height={24}>
    <Path
      d="M8 3.500L11 8L9.200 10.200C10.200 12.200 11.800 13.800 13.800 14.800L16 12.900L20.500 15.800V18.600C20.500 19.700 19.600 20.500 18.500 20.400C10.900 19.600 4.900 13.600 4 6C3.900 4.700 4.800 3.500 6 3.500H8Z"
      fill="#14171F"
    />
    <Path
      d="M14.500 6.500C16.500 6.800 17.700 8 18 10M14.500 3C18.500 3.400 21.100 6 21.500 10"
      stroke="#14171F"
      strokeWidth={1.8}
      strokeLinecap="round"
    />
  </Drawing>
);

/** An alarm light with its rays. */
export const AlarmIcon = () => (
  <Drawing box={[25, 24]} width={25} height={24}>
    <Path
      d="M6.500 17V12.500C6.500 9.200 9.200 6.500 12.500 6.500S18.500 9.200 18.500 12.500V17Z"
      fill="#EA4848"
    />
    <Rect x={4.5} y={18} width={16} height={3} rx={1.5} fill="#EA4848" />
    <Path
      d="M12.500 1.800V3.800M4.800 4.800L6.200 6.200M20.200 4.800L18.800 6.200M1.800 12H3.500M21.500 12H23.200"
      stroke="#EA4848"
      strokeWidth={1.8}
      strokeLinecap="round"
    />
  </Drawing>
);

export function CallIcon({ fillColor }: { fillColor?: string }) {
  // The hook runs even when `fillColor` is given, since React needs the same hooks in the same
  // order on every render.
  const { Icon_neutralUltraHigh } = useThemeColors();
  return (
    <Drawing box={[16, 16]} width={16} height={16}>
      <Path d={HANDSET} fill={fillColor ?? Icon_neutralUltraHigh} />
    </Drawing>
  );
}

/**
 * A rounded bubble from y 4 to 18 whose tail hangs down at the lower left. No width or height is
 * passed, so the size is up to `Drawing`.
 */
export const ChatMessageIcon = ({ fill = '#E6E6E6' }: FillProps) => (
  <Drawing box={[24, 24]}>
    <Path
      d="M5 4H19C20.700 4 22 5.300 22 7V15C22 16.700 20.700 18 19 18H10L5.600 21.300C5 21.700 4.200 21.300 4.200 20.600V17.900C2.900 17.600 2 16.400 2 15V7C2 5.300 3.300 4 5 4Z"
      fill={fill}
    />
  </Drawing>
);

/** The way out of a metro station. */
export const MetroExit = () => (
  <Drawing box={[22, 18]} width={22} height={18}>
    <Path
      d="M10 1.500H2V16.500H10"
      stroke="#016ACD"
      strokeWidth={1.8}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
    <Circle cx={14.5} cy={3.2} r={1.7} fill="#016ACD" />
    <Path
      d="M14 6.500L12.500 10.500L15 12.500L15.500 16.500M12.500 10.500L11 16.500M11 8.500L14 6.500L16 9L19 9.500"
      stroke="#016ACD"
      strokeWidth={1.7}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </Drawing>
);
