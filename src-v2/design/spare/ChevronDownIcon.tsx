/*
 * Draws a downward chevron as a stroked SVG path inside a padded box.
 */
import { View } from 'react-native';
import Svg, { Path } from 'react-native-svg';

interface ChevronDownIconProps {
  color?: string;
  /**
   * Both sides of the square drawing. The 14 by 9 view box scales to fit its width, so at 20 the
   * stroke grows by 20 / 14, to about 2.4.
   */
  size?: number;
  paddingLeft?: number;
  paddingRight?: number;
  paddingTop?: number;
  paddingBottom?: number;
}

export const ChevronDownIcon = ({
  color = 'black',
  size = 20,
  paddingLeft = 0,
  paddingRight = 0,
  paddingTop = 0,
  paddingBottom = 0,
}: ChevronDownIconProps) => (
  <View style={{ paddingLeft, paddingRight, paddingTop, paddingBottom }}>
    <Svg width={size} height={size} viewBox="0 0 14 9" fill="none">
      <Path
        d="M1.25 1.6L7 7.35L12.75 1.6"
        stroke={color}
        strokeWidth={1.67}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </Svg>
  </View>
);
