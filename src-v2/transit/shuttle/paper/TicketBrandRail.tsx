/*
 * Repeats a faint label along one side of a ticket, at the offsets that `brandRailOffsets` gives
 * for its height. It is decoration only: hidden from screen readers and not in the way of touches.
 */
import { StyleSheet, View } from 'react-native';
import { Text } from '@/design/text/Text';
import { brandRailOffsets } from './paper-shapes';

const LABEL = 'ROMBU DUZAR SHUTTLE';
/**
 * The label's box is 12 wide and 103 high, while its text is laid out 103 wide and 12 high.
 * Centred and turned by 90 degrees, the text fills the box exactly, so change both together.
 */
const [WIDTH, LENGTH, FROM_SIDE] = [12, 103, 4];

/** The brand's name down one side of a ticket. */
export const TicketBrandRail = ({ side, height }: { side: 'left' | 'right'; height: number }) => (
  <View aria-hidden pointerEvents="none" style={[styles.rail, { [side]: FROM_SIDE }]}>
    {brandRailOffsets(height).map(top => (
      <View key={top} style={[styles.label, { top }]}>
        <Text
          textWithoutTranslation={LABEL}
          type="micro"
          numberOfLines={1}
          style={[styles.text, { transform: [{ rotate: side === 'left' ? '90deg' : '-90deg' }] }]}
        />
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  rail: { position: 'absolute', top: 0, bottom: 0, width: WIDTH },
  label: {
    position: 'absolute',
    width: WIDTH,
    height: LENGTH,
    alignItems: 'center',
    justifyContent: 'center',
  },
  text: {
    width: LENGTH,
    // Browsers hold a text of one line to its parent's width.
    maxWidth: LENGTH,
    height: WIDTH,
    fontSize: 8.14,
    lineHeight: WIDTH,
    textAlign: 'center',
    color: '#A9B4C3',
    opacity: 0.45,
  },
});
