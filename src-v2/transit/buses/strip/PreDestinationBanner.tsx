/*
 * Shows a notice with a bell that swings and ticks for as long as `isCurrent` holds. The swing
 * runs as a Reanimated animation on a shared angle, and each finished swing calls back to the JS
 * thread for a haptic tick. The text depends on `hasCrossedPreDestination` alone, not on the bell.
 */
import { View } from 'react-native';
import Animated, { useAnimatedStyle, withRepeat, withSequence, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { LineIcon } from '@/design/icons/LineIcon';
import { useEndless } from '@/design/motion/use-endless';
import { hapticEffect } from '@/design/press/haptics';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { stripTexts as texts } from './strip-texts';
import type { StripMode } from './track-parts';

const SWING = { degrees: 4, duration: 450 };

const tick = () => hapticEffect('selection');
/**
 * The callback runs on the UI thread, so the haptic call has to be scheduled onto the JS thread. A
 * swing that is cancelled reports false and gives no tick.
 */
const swingTo = (degrees: number) =>
  withTiming(degrees, { duration: SWING.duration }, hasArrived => {
    if (hasArrived) scheduleOnRN(tick);
  });

const NotificationBellIcon = () => <LineIcon name="bell" size={18} color="#FFA600" />;

/**
 * Needs an entry for each `StripMode`, since it is indexed by `mode`.
 */
const CROSSED = {
  Bus: texts.BusCrossedThisStop,
  Metro: texts.MetroCrossedThisStation,
  Train: texts.TrainCrossedThisStation,
};

interface PreDestinationBannerProps {
  mode: StripMode;
  message: string;
  /**
   * `DetailTracking` also passes false while its sheet is closed, even if the vehicle is at this
   * stop.
   */
  isCurrent: boolean;
  hasCrossedPreDestination: boolean;
}

/** Marks the stop before the rider's. Its bell rings while the vehicle is there. */
export function PreDestinationBanner({
  mode,
  message,
  isCurrent,
  hasCrossedPreDestination,
}: PreDestinationBannerProps) {
  const theme = useTheme();
  // -1 repeats without end. One round is two swings of 450 ms, to 4 and then to -4 degrees, so a
  // tick comes about every 450 ms.
  const ring = () => withRepeat(withSequence(swingTo(SWING.degrees), swingTo(-SWING.degrees)), -1);
  const angle = useEndless(0, ring, isCurrent);
  const swinging = useAnimatedStyle(() => ({ transform: [{ rotate: `${angle.get()}deg` }] }));

  return (
    <View style={theme.style('flex-row items-center gap-2 my-2 px-3 py-2 rounded-xl bg-warningSoft')}>
      <Animated.View style={swinging}>
        <NotificationBellIcon />
      </Animated.View>
      <Text
        textKey={hasCrossedPreDestination ? CROSSED[mode] : undefined}
        textWithoutTranslation={message}
        type="body-5"
        style={theme.style('flex-1')}
      />
    </View>
  );
}
