import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { LineIcon } from '@/design/icons/LineIcon';
import type { LineIconName } from '@/design/icons/line-icons';
import { colors } from '@/design/tokens/colors';

interface TabIconProps {
  tab: string;
  icon: LineIconName;
  color: string;
  isFocused: boolean;
}

const BEAT_MS = 1100;

/** Beats softly: something goes on in this tab. */
function Beat() {
  const beat = useSharedValue(0);
  useEffect(() => {
    beat.set(withRepeat(withTiming(1, { duration: BEAT_MS }), -1, false, undefined, ReduceMotion.System));
  }, [beat]);
  const ring = useAnimatedStyle(() => ({
    opacity: 0.5 * (1 - beat.get()),
    transform: [{ scale: 1 + 1.6 * beat.get() }],
  }));
  return (
    <View style={styles.corner}>
      <Animated.View style={[styles.dot, StyleSheet.absoluteFill, ring]} />
      <View style={styles.dot} />
    </View>
  );
}

/** A tab's icon. The trips tab draws attention while a ride goes on and the rider looks elsewhere. */
export function TabIcon({ tab, icon, color, isFocused }: TabIconProps) {
  const { flowConfig, uiConfig } = useAppSelector(selectAppConfig);
  const hasRide = useAppSelector(state => selectActiveBookingIds(state).length > 0);
  const isPassTab = tab === 'ServicesTab' && uiConfig.passTabEnabled;
  return (
    <View>
      <LineIcon name={isPassTab ? 'pass' : icon} color={color} strokeWidth={isFocused ? 2.4 : 1.8} />
      {tab === 'LiveTab' && hasRide && !isFocused && flowConfig.enableLiveTracking && <Beat />}
    </View>
  );
}

const styles = StyleSheet.create({
  corner: { position: 'absolute', top: -1, right: -3, width: 9, height: 9 },
  dot: { width: 9, height: 9, borderRadius: 5, backgroundColor: colors.green700 },
});
