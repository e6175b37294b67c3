/*
 * Draws a travel mode's glyph from its row in MODES, bare or centred on a tile. The tile renders
 * the bare icon with a size and colour of its own choosing.
 */
import { View } from 'react-native';
import { Glyph, type GlyphProps } from './Glyph';
import { MetroConditionalIcon } from './MetroConditionalIcon';
import { getIconColorFromType, MODES, type TransitType } from './modes';

export function ModeIcon({ type, ...look }: GlyphProps & { type: TransitType }) {
  const { glyph } = MODES[type];
  // Both 'metro' and 'metroNoleaf' carry this glyph, so both types take the first branch.
  return glyph === 'metro' ? <MetroConditionalIcon noLeaf {...look} /> : <Glyph name={glyph} {...look} />;
}

/** A mode's glyph on a tile of the mode's colour. */
export function ModeTile({ type, size = 40 }: { type: TransitType; size?: number }) {
  const { background } = MODES[type];
  const color = getIconColorFromType(type, 'alternate-colored');
  // At the default 40 the corner radius is 12 and the glyph 23, rounded from 23.2.
  const shape = { width: size, height: size, borderRadius: size * 0.3 };
  return (
    <View style={[shape, { backgroundColor: background, alignItems: 'center', justifyContent: 'center' }]}>
      <ModeIcon type={type} size={Math.round(size * 0.58)} color={color} />
    </View>
  );
}
