import { useId } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg';
import { useTheme } from '@/design/theme/theme';

const BESIDE_CARD = 8;
const RADIUS = 24;

/** The card's colours, behind its text and the search bar. */
export function HomeCardGround({
  colors,
  ownsSheetTop,
}: {
  colors: readonly string[];
  ownsSheetTop: boolean;
}) {
  const { accentSoft } = useTheme();
  const id = useId();
  const shown = colors.length > 0 ? colors : [accentSoft];
  // At the sheet's top the card has no corners or margins: the sheet's handle continues its colour upwards.
  const shape = !ownsSheetTop && { borderRadius: RADIUS, marginHorizontal: BESIDE_CARD };
  return (
    <View aria-hidden style={[StyleSheet.absoluteFill, { overflow: 'hidden', pointerEvents: 'none' }, shape]}>
      <Svg width="100%" height="100%">
        <Defs>
          <LinearGradient id={id} x1="0" y1="0" x2="0" y2="1">
            {shown.map((color, index) => (
              <Stop key={color} offset={index / Math.max(1, shown.length - 1)} stopColor={color} />
            ))}
          </LinearGradient>
        </Defs>
        <Rect width="100%" height="100%" fill={`url(#${id})`} />
      </Svg>
    </View>
  );
}
