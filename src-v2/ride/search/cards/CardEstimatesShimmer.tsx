/*
 * Draws a placeholder row with a picture block and two text bars. Its height of 80 equals the
 * minimum height in `cardSize`, so the list moves little when a real card of that height replaces
 * it.
 */
import { StyleSheet, View } from 'react-native';
import { Shimmer } from '@/design/loading/Shimmer';
import { useThemeColors } from '@/design/tokens/use-theme-colors';

/**
 * The bars take the width left beside the 60 wide picture block, because `flex: 1` stretches their
 * column.
 */
const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    height: 80,
    paddingHorizontal: 14,
    borderRadius: 8,
  },
  bars: { flex: 1, gap: 8 },
});

/** Holds the place of an option that is still being looked for. */
export function CardEstimatesShimmer() {
  const { Fill_neutralMin: backgroundColor } = useThemeColors();
  return (
    <View style={[styles.card, { backgroundColor }]}>
      <Shimmer width={60} height={52} borderRadius={8} />
      <View style={styles.bars}>
        <Shimmer height={22} borderRadius={8} />
        <Shimmer height={22} borderRadius={8} />
      </View>
    </View>
  );
}
