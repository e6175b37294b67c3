/*
 * Draws a walk's marks for the map: a ring at a place and a chip with the distance. Neither
 * handles presses; the marker that holds them does, and `tappable` only makes the announced role
 * agree with it.
 */
import { StyleSheet, View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { WalkingFigure } from '../walk/WalkingFigure';
import { TOGGLE_ACCENT, TOGGLE_INK, WALK_ACCENT } from '../walk/walk-colors';

const WHITE = '#FFFFFF';

/**
 * The ring's border of 4 leaves a white centre of 8. Beside a pin the chip's marker is anchored at
 * its left edge, so the padding of 18 is what keeps the chip off the pin.
 */
const styles = StyleSheet.create({
  ring: { width: 16, height: 16, borderRadius: 8, borderWidth: 4, backgroundColor: WHITE },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    height: 26,
    paddingStart: 5,
    paddingEnd: 9,
    borderRadius: 13,
    boxShadow: '0 1px 4px rgba(20, 23, 31, 0.25)',
  },
  besidePin: { paddingLeft: 18 },
});

interface WalkRingProps {
  /** The rider's own place, or the corner that they could walk to. */
  tone: 'origin' | 'candidate';
  accessibilityLabel: string;
}

export const WalkRing = ({ tone, accessibilityLabel }: WalkRingProps) => (
  <View
    accessibilityRole="image"
    accessibilityLabel={accessibilityLabel}
    style={[styles.ring, { borderColor: tone === 'origin' ? TOGGLE_INK : WALK_ACCENT }]}
  />
);

/**
 * The painter derives a chip's signature from these props and its coordinate, and leaves an
 * unchanged one alone. Whatever else the chip came to depend on would not cause a redraw.
 */
export interface WalkChipProps {
  distanceText: string;
  tone: 'applied' | 'preview';
  placement: 'leg' | 'besidePin';
  accessibilityLabel: string;
  tappable: boolean;
  /** A tap opens walking directions. */
  directions: boolean;
}

export function WalkChip({ distanceText, tone, placement, tappable, directions, ...label }: WalkChipProps) {
  // The two tones are each other's inverse: dark with white text once applied, white with dark
  // text as a preview.
  const [backgroundColor, color] = tone === 'applied' ? [TOGGLE_INK, WHITE] : [WHITE, TOGGLE_INK];
  return (
    <View style={placement === 'besidePin' && styles.besidePin}>
      <View
        testID="walk_chip"
        {...label}
        accessibilityRole={tappable ? 'button' : 'image'}
        style={[styles.chip, { backgroundColor }]}
      >
        <WalkingFigure color={color} />
        <Text textWithoutTranslation={distanceText} type="body-6" numberOfLines={1} style={{ color }} />
        {directions && (
          <View style={{ marginStart: 4 }}>
            <LineIcon name="navigation" size={13} color={TOGGLE_ACCENT} />
          </View>
        )}
      </View>
    </View>
  );
}
