/*
 * Draws two tab icons as vector shapes that take their colour from outside, so the tab bar can
 * show focus with them.
 */
import Svg, { Circle, Path } from 'react-native-svg';

interface TabIconProps {
  /**
   * The tab bar passes the tone for focused or muted here; the icons' own defaults count only
   * where no colour is given.
   */
  color?: string;
  size?: number;
}

/** A signpost: one board points right, the other left. */
export const TabHomeIcon = ({ color = '#E61B1A', size = 25 }: TabIconProps) => (
  <Svg width={size} height={size} viewBox="0 0 25 25">
    <Path
      d="M12.5 2v2M12.5 11v2M12.5 20v3M4.5 4h12.5l3.5 3.5-3.5 3.5H4.5zM20.5 13H8l-3.5 3.5L8 20h12.5z"
      fill="none"
      stroke={color}
      strokeWidth={1.9}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </Svg>
);

/** A ring around a light. */
export const TabLiveIcon = ({ color = '#969696', size = 25 }: TabIconProps) => (
  <Svg width={size} height={size}>
    <Circle cx={12.5} cy={12.5} r={10.5} fill={color} />
    <Circle cx={12.5} cy={12.5} r={4.5} fill="#FFFFFF" />
  </Svg>
);
