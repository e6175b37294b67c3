/*
 * Draws the top of the list of stops: a title, a detail line when there is one, and the tile of
 * the travel mode. The status alone decides whether the tile stands still or is wrapped in the
 * swaying view, so motion and buzz begin when that wrapper mounts and the sway goes when it
 * unmounts.
 */
import { type ReactNode, useEffect } from 'react';
import { View } from 'react-native';
import Animated, { useAnimatedStyle, withRepeat, withTiming } from 'react-native-reanimated';
import { useEndless } from '@/design/motion/use-endless';
import { hapticEffect } from '@/design/press/haptics';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { DetailedLiveHeaderProps } from '../../live/engine/props/header-content';
import { ModeTile } from '../../modes/ModeIcon';
import { getTransitType } from '../../modes/modes';

/**
 * Angles are in degrees, and `ms` is the time of one swing in one direction.
 */
const SWAY = { from: -2, to: 6, ms: 350 };

/**
 * Sways its children while the rider should get ready to
 * board or to get off. The phone buzzes when that begins.
 */
function TransitArrived({ children }: { children: ReactNode }) {
  // The -1 repeats without end and `true` runs every second swing backwards, so the tile goes from
  // -2 to 6 degrees in 350 ms and needs 700 ms to be back.
  const angle = useEndless(SWAY.from, () => withRepeat(withTiming(SWAY.to, { duration: SWAY.ms }), -1, true));
  // The empty list ties the buzz to mounting. A change straight from one of the two swaying
  // statuses to the other keeps this component mounted, so the phone doesn't buzz again.
  useEffect(() => hapticEffect('selection'), []);
  const sway = useAnimatedStyle(() => ({ transform: [{ rotate: `${angle.get()}deg` }] }));
  return <Animated.View style={sway}>{children}</Animated.View>;
}

/** Says what the rider should do now, with details below. */
export function DetailedLiveHeader({ title, info, icon, status }: DetailedLiveHeaderProps) {
  const theme = useTheme();
  const tile = <ModeTile type={getTransitType(icon)} size={48} />;
  return (
    <View testID="live-header" style={theme.style('flex-row items-center gap-3')}>
      <View style={theme.style('flex-1 gap-0.5')}>
        <Text textWithoutTranslation={title} type="title-3" accessibilityRole="header" />
        {!!info && <Text textWithoutTranslation={info} type="body" tone="muted" />}
      </View>
      {status === 'vehicleArrived' || status === 'closeToDestination' ? (
        <TransitArrived>{tile}</TransitArrived>
      ) : (
        tile
      )}
    </View>
  );
}
