import Svg, { Circle } from 'react-native-svg';
import { useTheme } from '../theme/theme';

const SIZE = 20;

/** The mark of the chosen option. */
export const Dot = ({ color }: { color?: string }) => {
  const theme = useTheme();
  return (
    <Svg width={SIZE} height={SIZE} viewBox="0 0 20 20" fill="none">
      <Circle cx={10} cy={10} r={8} stroke={color ?? theme.primary} strokeWidth={2} />
      <Circle cx={10} cy={10} r={4.5} fill={color ?? theme.primary} />
    </Svg>
  );
};

/** The mark of an option that can be chosen. */
export const UnFilled = ({ color }: { color?: string }) => {
  const theme = useTheme();
  return (
    <Svg width={SIZE} height={SIZE} viewBox="0 0 20 20" fill="none">
      <Circle cx={10} cy={10} r={8} stroke={color ?? theme.faint} strokeWidth={2} />
    </Svg>
  );
};
