/*
 * Lays a dark sheet with a rounded hole over the camera picture and marks the hole's corners with
 * white brackets. The sheet and the hole are one SVG path, while the brackets are plain views in a
 * box placed over the hole. It takes no touches, so it doesn't block what lies beneath.
 */
import { type StyleProp, StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { useTranslate } from '@/i18n/translate';
import { codeTexts as texts } from '../code-texts';

const RADIUS = 30;
const BRACKET = 40;
const INSET = 10;
const WHITE = '#FFFFFF';

const CornerBracket = ({ style }: { style: StyleProp<ViewStyle> }) => (
  <View style={[{ position: 'absolute', width: BRACKET, height: BRACKET, borderColor: WHITE }, style]} />
);

/**
 * Placed within the window's box, so each bracket sits 10 inside the edge and moves along with the
 * window.
 */
const corners: ViewStyle[] = [
  { top: INSET, left: INSET, borderTopWidth: 3, borderLeftWidth: 3, borderTopLeftRadius: 20 },
  { top: INSET, right: INSET, borderTopWidth: 3, borderRightWidth: 3, borderTopRightRadius: 20 },
  { bottom: INSET, left: INSET, borderBottomWidth: 3, borderLeftWidth: 3, borderBottomLeftRadius: 20 },
  { bottom: INSET, right: INSET, borderBottomWidth: 3, borderRightWidth: 3, borderBottomRightRadius: 20 },
];

interface FrameProps {
  /** From the top of the view to the window. */
  translateY: number;
  /** The window's side. */
  size: number;
}

/** Darkens what the camera sees but for a window to aim through. */
export function QRScannerFrame({ translateY, size }: FrameProps) {
  const t = useTranslate();
  const { width, height } = useWindowDimensions();
  // Centres on the width of the whole screen, so the parent must span it: 390 wide with a size of
  // 260 leaves 65 on either side.
  const left = (width - size) / 2;
  // The straight part of an edge between two arcs: 260 - 60 = 200. The size must be at least 60,
  // or this turns negative and breaks the path.
  const side = size - 2 * RADIUS;
  // A quarter circle, clockwise, whose signs tell where it ends: `corner(1, 1)` goes 30 right and
  // 30 down, `corner(-1, 1)` 30 left and 30 down.
  const corner = (x: number, y: number) => `a${RADIUS} ${RADIUS} 0 0 1 ${x * RADIUS} ${y * RADIUS}`;
  // Runs clockwise from just after the top left arc. Under the `evenodd` rule the area inside both
  // this outline and the outer rectangle stays unpainted, which makes the hole.
  const hole = `M${left + RADIUS} ${translateY}h${side}${corner(1, 1)}v${side}${corner(-1, 1)}h-${side}${corner(-1, -1)}v-${side}${corner(1, -1)}z`;
  return (
    <View
      accessible
      accessibilityRole="image"
      accessibilityLabel={t(texts.QRScannerLabel)}
      pointerEvents="none"
      style={StyleSheet.absoluteFill}
    >
      <Svg width={width} height={height} style={StyleSheet.absoluteFill}>
        <Path d={`M0 0h${width}v${height}H0z${hole}`} fill="#000000" fillOpacity={0.7} fillRule="evenodd" />
      </Svg>
      <View style={{ position: 'absolute', top: translateY, left, width: size, height: size }}>
        {corners.map((style, place) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the corners never change
          <CornerBracket key={place} style={style} />
        ))}
      </View>
    </View>
  );
}
