import { StyleSheet, View } from 'react-native';
import Animated, { ReduceMotion, useAnimatedStyle, withRepeat, withTiming } from 'react-native-reanimated';
import { lazyPart } from '@/app/routes/lazy-screen';
import { selectLocationSharingContext } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { selectRidesUnderWay } from '@/booking/rides';
import { selectAppConfig } from '@/config/selectors';
import { LineIcon } from '@/design/icons/LineIcon';
import type { LineIconName } from '@/design/icons/line-icons';
import { useEndless } from '@/design/motion/use-endless';
import { useTheme } from '@/design/theme/theme';
import { colors } from '@/design/tokens/colors';

interface TabIconProps {
  tab: string;
  icon: LineIconName;
  color: string;
  isFocused: boolean;
}

const BEAT_MS = 1100;

/** A softly beating dot, which shows that something is going on in this tab. */
function Beat({ isEndless, color = colors.green700 }: { isEndless: boolean; color?: string }) {
  const times = isEndless ? -1 : 1;
  const beat = useEndless(0, () =>
    withRepeat(withTiming(1, { duration: BEAT_MS }), times, false, undefined, ReduceMotion.System),
  );
  const ring = useAnimatedStyle(() => ({
    opacity: 0.5 * (1 - beat.get()),
    transform: [{ scale: 1 + 1.6 * beat.get() }],
  }));
  const dot = [styles.dot, { backgroundColor: color }];
  return (
    <View style={styles.corner}>
      <Animated.View style={[dot, StyleSheet.absoluteFill, ring]} />
      <View style={dot} />
    </View>
  );
}

interface OpenServicesIconProps {
  isPass: boolean;
  color: string;
}

const OpenServicesIcon = ({ isPass, color }: OpenServicesIconProps) => (
  <LineIcon name={isPass ? 'pass' : 'grid'} color={color} strokeWidth={2.4} />
);

const MovingTabIcon = lazyPart(async () => (await import('./MovingTabIcon')).MovingTabIcon);

/** Reminds a rider who looks elsewhere that an SOS runs, or that somebody sees where they are. */
function SafetyBeat() {
  const sharing = useAppSelector(selectLocationSharingContext);
  const theme = useTheme();
  return sharing && <Beat isEndless color={sharing.sosOrigin ? theme.danger : undefined} />;
}

/** A tab's icon. The trips tab draws attention while a ride goes on and the rider looks elsewhere. */
export function TabIcon({ tab, icon, color, isFocused }: TabIconProps) {
  const { flowConfig, uiConfig } = useAppSelector(selectAppConfig);
  const hasRide = useAppSelector(state => selectRidesUnderWay(state).length > 0);
  const isServices = tab === 'ServicesTab';
  const isPass = isServices && uiConfig.passTabEnabled;
  // With a ride, the dot beats while the tab is closed. Without one, it beats once when the tab is opened.
  const isLive = tab === 'LiveTab' && flowConfig.enableLiveTracking && hasRide !== isFocused;
  return (
    <View>
      {isServices && isFocused ? (
        <MovingTabIcon
          isPass={isPass}
          color={color}
          whileLoading={<OpenServicesIcon isPass={isPass} color={color} />}
        />
      ) : (
        <LineIcon name={isPass ? 'pass' : icon} color={color} strokeWidth={isFocused ? 2.4 : 1.8} />
      )}
      {isLive && <Beat key={String(hasRide)} isEndless={hasRide} />}
      {tab === 'SafetyTab' && !isFocused && <SafetyBeat />}
    </View>
  );
}

const styles = StyleSheet.create({
  corner: { position: 'absolute', top: -1, right: -3, width: 9, height: 9 },
  dot: { width: 9, height: 9, borderRadius: 5 },
});
