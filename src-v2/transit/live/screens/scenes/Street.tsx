/*
 * Draws a still street scene in three layers: sky with sun and houses, a strip of ground, and the
 * children centred at the bottom. The skyline is scaled to cover the full width and keeps its
 * lower edge, so what doesn't fit is cut off at the top or the sides. Each house reaches 8 units
 * below that edge, which hides its lower rounded corners: one of height 120 runs from y 180 to
 * 308.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Rect } from 'react-native-svg';

/** The left edge, width and height of each house. */
const HOUSES = [
  [-6, 52, 120],
  [52, 38, 170],
  [96, 60, 104],
  [162, 44, 196],
  [212, 58, 138],
  [276, 40, 176],
  [322, 50, 112],
  [378, 44, 156],
] as const;

/**
 * The skyline's offset, the strip's height and the children's bottom padding all use this, so that
 * they meet on one line.
 */
export const GROUND_HEIGHT = 56;

/** A skyline over a strip of ground, on which the children stand. It is drawn alike in every edition. */
export const Street = ({ groundColor, children }: { groundColor: string; children: ReactNode }) => (
  <View style={{ flex: 1, overflow: 'hidden', backgroundColor: '#E3F1FB' }}>
    <Svg
      width="100%"
      height={300}
      viewBox="0 0 412 300"
      preserveAspectRatio="xMidYMax slice"
      style={{ position: 'absolute', bottom: GROUND_HEIGHT }}
    >
      <Circle cx={336} cy={76} r={30} fill="#FFE9A8" />
      {HOUSES.map(([x, width, height], i) => (
        <Rect
          key={x}
          x={x}
          y={300 - height}
          width={width}
          height={height + 8}
          rx={6}
          fill={i % 2 ? '#CBE0F1' : '#D6E8F6'}
        />
      ))}
    </Svg>
    <View
      style={{
        position: 'absolute',
        left: 0,
        right: 0,
        bottom: 0,
        height: GROUND_HEIGHT,
        backgroundColor: groundColor,
      }}
    />
    <View
      style={[
        StyleSheet.absoluteFill,
        { alignItems: 'center', justifyContent: 'flex-end', paddingBottom: GROUND_HEIGHT },
      ]}
    >
      {children}
    </View>
  </View>
);
