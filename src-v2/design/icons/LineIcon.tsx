import Svg, { Path } from 'react-native-svg';
import { colors } from '../tokens/colors';
import { type LineIconName, lineIcons } from './line-icons';

interface LineIconProps {
  name: LineIconName;
  size?: number;
  color?: string;
  strokeWidth?: number;
}

export const LineIcon = ({ name, size = 24, color = colors.neutral900, strokeWidth = 2 }: LineIconProps) => (
  <Svg width={size} height={size} viewBox="0 0 24 24" fill="none">
    {lineIcons[name].map(path => (
      <Path
        key={path}
        d={path}
        stroke={color}
        strokeWidth={strokeWidth}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    ))}
  </Svg>
);
