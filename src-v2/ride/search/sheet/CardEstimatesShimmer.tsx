import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withRepeat, withTiming } from 'react-native-reanimated';
import { colors } from '@/design/tokens/colors';
import { useThemeColors } from '@/design/tokens/use-theme-colors';
import { CARD_HEIGHT } from './CardEstimates';

const HALF_PULSE_MS = 700;

const block = { borderRadius: 8, backgroundColor: colors.neutral300 };
const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: 16, height: CARD_HEIGHT, paddingHorizontal: 14 },
  picture: { ...block, width: 60, height: 52 },
  bars: { flex: 1, gap: 8 },
  bar: { ...block, height: 22 },
  shortBar: { ...block, height: 22, width: '60%' },
});

/** Holds the place of an option that is still being looked for. */
export function CardEstimatesShimmer() {
  const { Fill_neutralMin } = useThemeColors();
  const opacity = useSharedValue(1);
  useEffect(() => {
    opacity.set(withRepeat(withTiming(0.5, { duration: HALF_PULSE_MS }), -1, true));
  }, [opacity]);
  const pulse = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return (
    <Animated.View style={[styles.card, { backgroundColor: Fill_neutralMin }, pulse]}>
      <View style={styles.picture} />
      <View style={styles.bars}>
        <View style={styles.bar} />
        <View style={styles.shortBar} />
      </View>
    </Animated.View>
  );
}
