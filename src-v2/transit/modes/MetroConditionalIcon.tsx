/*
 * Picks the metro's look by the edition's `metroHasLeaf` trait, read from the app's name in the
 * store. Without the trait it is the plain glyph, and `noLeaf` then has no effect.
 */
import { View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { selectAppName } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { traitOf } from '@/config/editions/trait-of';
import { Glyph, type GlyphProps } from './Glyph';

const LEAF_GREEN = '#14A255';

/**
 * The leaf stays green whatever `color` the caller gives, which reaches the glyph alone. It is as
 * large as the glyph, so the row is twice `size` wide.
 */
const LeavesIcon = ({ size }: { size: number }) => (
  <Svg testID="metro-leaf" width={size} height={size} viewBox="0 0 24 24">
    <Path d="M11 17C10 9 14 4 22 3c1 8-3 13-11 14zM9 18c-5 0-7-3-7-8 5 0 7.500 3 7 8z" fill={LEAF_GREEN} />
    <Path d="M10 22c0-3 .5-5 2-7" stroke={LEAF_GREEN} strokeWidth={2} strokeLinecap="round" fill="none" />
  </Svg>
);

/** The metro's glyph. Some editions have one of their own, with a leaf beside it unless `noLeaf`. */
export function MetroConditionalIcon({
  color,
  size = 20,
  noLeaf = false,
}: GlyphProps & { noLeaf?: boolean }) {
  const isGreen = traitOf(useAppSelector(selectAppName), 'metroHasLeaf');
  if (!isGreen) return <Glyph name="metro" size={size} color={color} />;
  return (
    <View style={{ flexDirection: 'row' }}>
      <Glyph name="greenMetro" size={size} color={color} />
      {!noLeaf && <LeavesIcon size={size} />}
    </View>
  );
}
