/*
 * Holds the colours of the three kinds of pass and the drawings made with them. lookOf turns a
 * pass into one of the PASS_LOOKS, and the thumbnail, the ground and the stamp take that look as a
 * prop, so none of them needs to know the pass. The dotted sheet is computed once, when the module
 * loads, and is shared by all grounds; a look only changes its colour.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Svg, { Circle, G, Path, Rect } from 'react-native-svg';
import type { PassAPIEntity } from '@/api/entities/transit/passes';
import { TiltingFoil } from '@/design/motion/TiltingFoil';
import { isGoldPass, needsPhoto } from '../../passes/pass-rules';

/** Passes look the same in every edition, so that conductors know them. */
export const PASS_LOOKS = {
  gold: {
    ground: '#F4DC94',
    edge: '#D9B24C',
    ink: '#3A2A00',
    foil: ['#C48A12', '#FFF6D6', '#E7A93B', '#FFFFFF', '#B9770E'],
  },
  diamond: {
    ground: '#DCE5F0',
    edge: '#A9B8CE',
    ink: '#16233A',
    foil: ['#7F93B8', '#FFFFFF', '#B79BE0', '#FFFFFF', '#5FB4D9'],
  },
  tourist: { ground: '#FFD9C2', edge: '#F0A070', ink: '#4A1D00', foil: ['#F0A070', '#FFFFFF'] },
} as const;

/**
 * Hand on the objects of PASS_LOOKS themselves, not copies: Stamp compares by identity with
 * PASS_LOOKS.gold to decide whether its backdrop turns.
 */
export type PassLook = (typeof PASS_LOOKS)[keyof typeof PASS_LOOKS];

/**
 * The photo rule comes first, so a pass that needs no photo gets the tourist look even if
 * isGoldPass holds for it. Diamond is what remains.
 */
export function lookOf(pass: PassAPIEntity): PassLook {
  if (!needsPhoto(pass)) return PASS_LOOKS.tourist;
  return isGoldPass(pass) ? PASS_LOOKS.gold : PASS_LOOKS.diamond;
}

export const PassThumbnail = ({
  look,
  width = 56,
  style,
}: {
  look: PassLook;
  /**
   * The height follows as 0.68 of this, close to the 56 by 38 view box: a width of 56 gives about
   * 38.
   */
  width?: number;
  style?: StyleProp<ViewStyle>;
}) => (
  <View aria-hidden style={style}>
    <Svg width={width} height={width * 0.68} viewBox="0 0 56 38">
      <Rect x={0.5} y={0.5} width={55} height={37} rx={6} fill={look.ground} stroke={look.edge} />
      <Rect x={6} y={8} width={17} height={22} rx={3} fill="#FFFFFF" opacity={0.8} />
      <Circle cx={14.5} cy={16.5} r={3.6} fill={look.edge} />
      <Path d="M8 30c0-5 3-7.5 6.5-7.5S21 25 21 30z" fill={look.edge} />
      <Path d="M29 11h20M29 17h13" stroke={look.ink} strokeWidth={2.4} strokeLinecap="round" opacity={0.7} />
      <Circle cx={45} cy={27} r={4.5} fill="none" stroke={look.ink} strokeWidth={1.2} opacity={0.5} />
    </Svg>
  </View>
);

/**
 * The distance between dot centres, in units of SHEET. The largest radius is 2.6, so neighbours
 * can't touch; overlapping dots would be filled again under the even-odd rule.
 */
const DOT_STEP = 12;
const FOIL_SIZE = 700;

/** A sheet with dots as holes, as one path for the even-odd fill rule. The dots' size varies in waves. */
function dottedSheet(width: number, height: number) {
  let path = `M0 0H${width}V${height}H0Z`;
  for (let y = DOT_STEP / 2; y < height; y += DOT_STEP) {
    for (let x = DOT_STEP / 2; x < width; x += DOT_STEP) {
      // The sine moves the radius between 0 and 2.6. At x = 6, y = 6 it gives about 2.41, rounded
      // to 2.4, and the dot becomes "M3.6 6a2.4 2.4 0 100 .01Z".
      const radius = Number((1.3 + 1.3 * Math.sin(x / 47 + 2 * Math.cos(y / 61))).toFixed(1));
      // Tiny dots are left out, which shortens the path. The arc ends 0.01 below its start,
      // because an arc back to the very same point isn't drawn; Z closes the gap. "100" packs both
      // arc flags and a zero x offset.
      if (radius > 0.7) path += `M${x - radius} ${y}a${radius} ${radius} 0 100 .01Z`;
    }
  }
  return path;
}

const SHEET = { width: 420, height: 480 };
const sheetPath = dottedSheet(SHEET.width, SHEET.height);

/** The ground of a pass: dots through which a foil shines that turns with the phone. */
export const BackgroundMasked = ({ look, shouldAnimate }: { look: PassLook; shouldAnimate?: boolean }) => (
  <View aria-hidden style={StyleSheet.absoluteFill}>
    <TiltingFoil size={FOIL_SIZE} colors={look.foil} offsetDegrees={1080} shouldAnimate={shouldAnimate} />
    <Svg
      width="100%"
      height="100%"
      viewBox={`0 0 ${SHEET.width} ${SHEET.height}`}
      preserveAspectRatio="xMidYMid slice"
      style={StyleSheet.absoluteFill}
    >
      <Path d={sheetPath} fill={look.ground} fillRule="evenodd" opacity={0.6} />
    </Svg>
  </View>
);

/** The operator's stamp. On a golden pass its backdrop turns. */
export const Stamp = ({ look }: { look: PassLook }) => (
  <View
    aria-hidden
    style={{ width: 56, height: 56, borderRadius: 28, overflow: 'hidden', backgroundColor: '#FFFFFF' }}
  >
    {look === PASS_LOOKS.gold && <TiltingFoil size={60} colors={look.foil} offsetDegrees={360} />}
    <Svg width={56} height={56} viewBox="0 0 56 56" style={StyleSheet.absoluteFill}>
      <G fill="none" stroke={look.ink} strokeLinecap="round" strokeLinejoin="round">
        <Circle cx={28} cy={28} r={25} strokeWidth={1.5} />
        <Circle cx={28} cy={28} r={20} strokeWidth={2} strokeDasharray="0.1 4.1" />
        <Path d="M19 28.5l6 6 12-13" strokeWidth={3.5} />
      </G>
    </Svg>
  </View>
);
