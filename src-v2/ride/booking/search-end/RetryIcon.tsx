/*
 * Draws a magnifier on a grey disc and a bolt on a green one, with three chevrons between them
 * that fade down and up. Two drawings of the same size lie on top of each other: the discs in one
 * that stands still, the chevrons in one whose opacity is animated. A single shared value carries
 * the fade. The effect starts it after mounting and the animated style reads it, so the pulse
 * needs no new render.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withRepeat, withTiming } from 'react-native-reanimated';
import { Circle, Path } from 'react-native-svg';
import { Drawing } from '@/design/icons/Drawing';

const FADE_MS = 600;
/** After so many fades the icon stands still, since the screen may stay open for long. */
const FADES = 8;
/**
 * Both drawings use this box, so the chevrons, from 34 to 54, fall between the discs, which end at
 * 28 and begin at 60.
 */
const [width, height] = [88, 28];
const chevrons = [
  { x: 34, shade: '#D9DCD0' },
  { x: 42, shade: '#CBCEC9' },
  { x: 50, shade: '#BBBEC5' },
];

/** Pulsing chevrons that lead from a plain search to a boosted one. */
export function RetryIcon() {
  const opacity = useSharedValue(1);
  // Odd fades go from 1 to 0.3 and even ones back, so 8 fades take 4.8 seconds and end at full
  // opacity. An odd count would leave the chevrons faint.
  useEffect(() => opacity.set(withRepeat(withTiming(0.3, { duration: FADE_MS }), FADES, true)), [opacity]);
  const pulsing = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return (
    <View aria-hidden style={{ width, height }}>
      <Drawing box={[width, height]} width={width} height={height}>
        <Circle cx={14} cy={14} r={14} fill="#E0E3E8" />
        <Path
          d="M13 17.5a4.5 4.5 0 100-9 4.5 4.5 0 000 9zM16.5 16.5l3 3"
          stroke="#7B8997"
          strokeWidth={2}
          strokeLinecap="round"
        />
        <Circle cx={74} cy={14} r={14} fill="#14A255" />
        <Path d="M75.5 6l-7 9.5h4.5l-1 6.5 7.5-9.5h-5z" fill="#FFFFFF" />
      </Drawing>
      <Animated.View style={[StyleSheet.absoluteFill, pulsing]}>
        <Drawing box={[width, height]} width={width} height={height}>
          {chevrons.map(({ x, shade }) => (
            <Path
              key={x}
              d={`M${x} 9.5l4 4.5-4 4.5`}
              stroke={shade}
              strokeWidth={2.03571}
              strokeLinecap="round"
              strokeLinejoin="round"
            />
          ))}
        </Drawing>
      </Animated.View>
    </View>
  );
}
