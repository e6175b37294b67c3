/*
 * Draws a named glyph as rounded outlines on a grid of 24 units, so the strokes' thickness scales
 * with `size`: 2 at 24, 1 at 12.
 */
import Svg, { Path } from 'react-native-svg';
import { type ModeGlyph, modeGlyphs } from '@/design/icons/mode-glyphs';

export interface GlyphProps {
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
