import { type ReactNode, useState } from 'react';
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

const GROUND_HEIGHT = 56;

/** What the children need at their full size, and what the screen's header covers of the sky. */
const CHILDREN_HEIGHT = 200;
const HEADER_HEIGHT = 64;

/** A skyline over a strip of ground, on which the children stand. It is drawn alike in every edition. */
export function Street({ groundColor, children }: { groundColor: string; children: ReactNode }) {
  const [height, setHeight] = useState(0);
  const scale = Math.min(Math.max((height - GROUND_HEIGHT - HEADER_HEIGHT) / CHILDREN_HEIGHT, 0.4), 1);
  return (
    <View
      onLayout={({ nativeEvent: { layout } }) => setHeight(layout.height)}
      style={{ flex: 1, overflow: 'hidden', backgroundColor: '#E3F1FB' }}
    >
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
          { bottom: GROUND_HEIGHT, alignItems: 'center', justifyContent: 'flex-end' },
          { transform: [{ scale }], transformOrigin: 'bottom' },
        ]}
      >
        {children}
      </View>
    </View>
  );
}
