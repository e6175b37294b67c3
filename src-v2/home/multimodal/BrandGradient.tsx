import { StyleSheet } from 'react-native';
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg';

/** From magenta through red to orange, each dark enough for white texts. */
const STOPS = ['#8E1157', '#A0134F', '#B01645', '#BD1C38', '#C4262B', '#C2331C', '#B8420E'];

/** Fills the button that it lies in. */
export const BrandGradient = ({ id }: { id: string }) => (
  <Svg aria-hidden width="100%" height="100%" style={[StyleSheet.absoluteFill, { pointerEvents: 'none' }]}>
    <Defs>
      <LinearGradient id={id} x1="0" y1="0" x2="1" y2="0.18">
        {STOPS.map((color, index) => (
          <Stop key={color} offset={index / (STOPS.length - 1)} stopColor={color} />
        ))}
      </LinearGradient>
    </Defs>
    <Rect width="100%" height="100%" fill={`url(#${id})`} />
  </Svg>
);
