/*
 * Draws a horizontal or vertical line and lays a label over it. The direction picks one entry of
 * `dividerTheme`, which supplies the wrapper's classes, the line's classes, the label's place and
 * the measures of the drawing. A plain line is the border of a view, while a dashed one is drawn
 * as SVG.
 */
import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import Svg, { Line } from 'react-native-svg';
import { styleAdapter } from '../press/style-adapter';
import { tailwind } from '../styling/utility-classes';
import { useThemeColors } from '../tokens/use-theme-colors';
import { dividerTheme } from './divider-theme';

interface DividerProps {
  type?: 'default' | 'dashed';
  direction?: keyof typeof dividerTheme;
  dividerColor?: string;
  /**
   * Lengths of dash and gap in turn: "4 3" is 4 drawn and 3 left open. It has no effect on the
   * default type.
   */
  strokeDashArray?: string;
  style?: StyleProp<ViewStyle>;
  labelPosition?: 'start' | 'center' | 'end';
  /** Room around the label. */
  offset?: number;
  /**
   * Covers the line behind the label, so it has to match whatever the divider stands on.
   */
  offsetBackground?: string;
  /** The label. */
  children?: ReactNode;
}

/** A line between two things, with a label on it if it has one. */
export function Divider({
  type = 'default',
  direction = 'horizontal',
  dividerColor,
  strokeDashArray = '4 3',
  style,
  labelPosition = 'start',
  offset = 0,
  offsetBackground = '#FFF',
  children,
}: DividerProps) {
  const { Border_neutralMidLow } = useThemeColors();
  const theme = dividerTheme[direction];
  const color = dividerColor ?? Border_neutralMidLow;
  // Height and width size the SVG. What remains, x1 to y2, are the two ends of the line and go to
  // it unchanged.
  const { height, width, ...ends } = theme.drawing;
  const classes = tailwind.style(theme.type[type]);
  const own = styleAdapter(style);
  return (
    <View style={tailwind.style(theme.orientation, direction === 'vertical' && 'overflow-hidden')}>
      {type === 'default' ? (
        <View style={[classes, { borderColor: color }, own]} />
      ) : (
        <View style={[classes, own]}>
          <Svg height={height} width={width}>
            <Line {...ends} stroke={color} strokeWidth={2} strokeDasharray={strokeDashArray} />
          </Svg>
        </View>
      )}
      <View
        style={[
          tailwind.style('items-center justify-center', theme.label[labelPosition]),
          { padding: offset, backgroundColor: offsetBackground },
        ]}
      >
        {children}
      </View>
    </View>
  );
}
