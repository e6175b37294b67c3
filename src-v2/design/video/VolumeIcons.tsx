/*
 * Draws the two sound icons from one filled speaker and stroked lines, waves or a slash, on a 21
 * by 21 grid. `fill` colours both parts; other props come last and can replace the full size.
 */
import Svg, { Path, type SvgProps } from 'react-native-svg';

const SPEAKER = 'M3.500 8v5h3.200l4.300 3.700V4.300L6.700 8z';

const Volume = ({ lines, fill = '#14171F', ...rest }: SvgProps & { lines: string }) => (
  <Svg width="100%" height="100%" viewBox="0 0 21 21" fill="none" {...rest}>
    <Path d={SPEAKER} fill={fill} />
    <Path d={lines} stroke={fill} strokeWidth={1.6} strokeLinecap="round" />
  </Svg>
);

export const VolumeOn = (props: SvgProps) => (
  <Volume {...props} lines="M13.500 8a3.600 3.600 0 010 5M15.800 5.800a6.700 6.700 0 010 9.400" />
);
export const VolumeOff = (props: SvgProps) => <Volume {...props} lines="M3 3l15 15" />;
