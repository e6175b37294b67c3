import { type StyleProp, View, type ViewStyle } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Glyph } from '../modes/Glyph';
import { MODES, mapModeToTransitType, modeOfTravel } from '../modes/modes';

const PLAIN_BACKGROUND = '#E1E4E9';

/** The tile behind a mode's icon, and the colour that stands out on it. */
const tiles: Partial<Record<string, readonly [tile: string, dark: string]>> = {
  Bus: ['#FFDF75', '#470F2D'],
  Metro: ['#A4DBFF', '#1F2D3D'],
  Taxi: ['#E1D4F8', '#470F2D'],
  Subway: ['#C4DCB8', '#17402F'],
  Walk: [PLAIN_BACKGROUND, '#B5BAC5'],
};

/**
 * The icon of a step of a journey: a travel mode, "Wait" or "Tick". A vehicle that
 * is waited for has a small clock.
 */
export function getIconFromType(type: string, size: number, color: string, isWaiting = false) {
  if (type === 'Wait') return <Glyph name="clock" size={size} color={color} />;
  if (type === 'Tick') return <LineIcon name="check" size={size} color={color} />;
  if (!modeOfTravel(type)) return null;
  const { glyph, vehicleType } = MODES[mapModeToTransitType(type)];
  if (!isWaiting || !vehicleType) return <Glyph name={glyph} size={size} color={color} />;
  return (
    <View style={{ width: size, height: size, justifyContent: 'flex-end' }}>
      <Glyph name={glyph} size={size * 0.75} color={color} />
      <View style={{ position: 'absolute', top: 0, right: 0 }}>
        <Glyph name="clock" size={size * 0.4} color={color} />
      </View>
    </View>
  );
}

export const getIconBGFromType = (type: string) => tiles[type]?.[0] ?? PLAIN_BACKGROUND;

const getIconSecondaryBGFromType = (type: string) => tiles[type]?.[1] ?? PLAIN_BACKGROUND;

/** @public No screen draws it. */
export const getIconFromSearch = () => <LineIcon name="search" size={20} color="#FFFFFF" />;

/** A step's icon on a tile of its colour, which the caller may shape. */
export function TransitIconWrapper({
  journeyType,
  size = 20,
  containerStyle,
}: {
  journeyType: string;
  size?: number;
  containerStyle?: StyleProp<ViewStyle>;
}) {
  const tile = {
    width: size * 2,
    height: size * 2,
    borderRadius: size * 0.6,
    backgroundColor: getIconBGFromType(journeyType),
  };
  return (
    <View style={[tile, { alignItems: 'center', justifyContent: 'center' }, containerStyle]}>
      {getIconFromType(journeyType, size, getIconSecondaryBGFromType(journeyType))}
    </View>
  );
}
