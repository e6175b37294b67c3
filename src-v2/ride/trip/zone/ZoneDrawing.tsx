/*
 * Draws a fixed scene in a 400 by 300 coordinate space and lays a taxi picture over its lower
 * right part. Later shapes cover earlier ones, so the order of the elements is the depth of the
 * scene. The drawing is scaled to cover its box and anchored at the bottom, so a wide box crops
 * the roof's side first.
 */
import { View } from 'react-native';
import Svg, { Circle, Path, Rect } from 'react-native-svg';
import { DrawnImage } from '@/design/pictures/PictureFrame';

/**
 * Left edges of the pillars, each 10 wide: the last ends at 370, leaving the same margin of 30 as
 * on the left. The values also serve as React keys and must differ.
 */
const PILLARS = [30, 140, 250, 360];

/**
 * What a pickup zone looks like: a roof, the yellow sign, and the first cab of
 * the queue. It fills its parent.
 */
export const ZoneDrawing = () => (
  <View style={{ flex: 1 }}>
    <Svg width="100%" height="100%" viewBox="0 0 400 300" preserveAspectRatio="xMidYMax slice">
      <Rect width={400} height={300} fill="#CFE6F7" />
      <Rect y={96} width={400} height={120} fill="#EAF2F8" />
      <Path d="M0 70Q200 30 400 70V100H0z" fill="#55657A" />
      {PILLARS.map(x => (
        <Rect key={x} x={x} y={100} width={10} height={116} fill="#B5C2D1" />
      ))}
      <Rect y={208} width={400} height={16} fill="#D5D9DF" />
      <Rect y={224} width={400} height={76} fill="#4A5260" />
      <Path d="M0 226H400" stroke="#F9D758" strokeWidth={5} strokeDasharray="24 14" />
      <Rect x={88} y={160} width={5} height={54} fill="#39404C" />
      <Rect x={64} y={114} width={53} height={53} rx={12} fill="#F9D758" />
      <Path d="M90.5 158c-8-9-13-15-13-22a13 13 0 0126 0c0 7-5 13-13 22z" fill="#14171F" />
      <Circle cx={90.5} cy={136} r={5} fill="#F9D758" />
    </Svg>
    <DrawnImage
      name="taxi"
      style={{ position: 'absolute', right: '8%', bottom: '8%', width: '56%', aspectRatio: 5 / 3 }}
    />
  </View>
);
