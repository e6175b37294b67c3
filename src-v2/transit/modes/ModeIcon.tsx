import { View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { type ModeGlyph, modeGlyphs } from '@/design/icons/mode-glyphs';
import { getIconColorFromType, MODES, type TransitType } from './modes';

interface GlyphProps {
  size?: number;
  color?: string;
}

export const Glyph = ({ name, size = 20, color = '#636164' }: GlyphProps & { name: ModeGlyph }) => (
  <Svg width={size} height={size} viewBox="0 0 24 24" fill="none">
    {modeGlyphs[name].map(path => (
      <Path key={path} d={path} stroke={color} strokeWidth={2} strokeLinecap="round" strokeLinejoin="round" />
    ))}
  </Svg>
);

export const ModeIcon = ({ type, ...look }: GlyphProps & { type: TransitType }) => (
  <Glyph name={MODES[type].glyph} {...look} />
);

/** A mode's glyph on a tile of the mode's colour. */
export function ModeTile({ type, size = 40 }: { type: TransitType; size?: number }) {
  const { background } = MODES[type];
  const color = getIconColorFromType(type, 'alternate-colored');
  const shape = { width: size, height: size, borderRadius: size * 0.3 };
  return (
    <View style={[shape, { backgroundColor: background, alignItems: 'center', justifyContent: 'center' }]}>
      <ModeIcon type={type} size={Math.round(size * 0.58)} color={color} />
    </View>
  );
}
