/*
 * Looks for a new version whenever the rider comes to rest on Home, and offers a restart there
 * once the session says that one is ready. OTAUpdateBanner decides whether the banner is there at
 * all; Banner carries out the restart and RestartArrow turns meanwhile. The look and the banner
 * meet only through the store: the effect starts the look, and the flag read from the session
 * brings the banner up.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import Animated, {
  Easing,
  SlideInUp,
  SlideOutUp,
  useAnimatedStyle,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { whenLaunchSettled } from '@/app/launch/first-frame';
import { otaUpdates } from '@/app/launch/ota-updates';
import { selectBottomSheetStage, selectOtaReloadPromptShown } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { LineIcon } from '@/design/icons/LineIcon';
import { useEndless } from '@/design/motion/use-endless';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';

/**
 * Built once outside the components, so renders share the same animations. Durations are in
 * milliseconds.
 */
const slideIn = SlideInUp.duration(280);
const slideOut = SlideOutUp.duration(200);
const turning = { duration: 800, easing: Easing.linear };

function RestartArrow({ isTurning }: { isTurning: boolean }) {
  const theme = useTheme();
  // One turn from 0 to 360 degrees takes 800 ms, and -1 repeats it without end. As 360 degrees
  // looks like 0 and the pace is linear, the jump back at each repeat can't be seen.
  const turn = useEndless(0, () => withRepeat(withTiming(360, turning), -1), isTurning);
  const style = useAnimatedStyle(() => ({ transform: [{ rotate: `${turn.get()}deg` }] }));
  return (
    <View style={theme.style('w-10 h-10 rounded-full items-center justify-center bg-accent')}>
      <Animated.View style={style}>
        <LineIcon name="refresh" size={20} />
      </Animated.View>
    </View>
  );
}

function Banner() {
  const t = useTranslate();
  const theme = useTheme();
  const { top } = useSafeAreaInsets();
  const [isRestarting, setIsRestarting] = useState(false);
  const restart = async () => {
    // Disables the button before the wait begins, so a second press can't ask for another restart.
    setIsRestarting(true);
    // If the restart doesn't go through, the rider gets the button back. If it does, the arrow
    // keeps turning until the app reloads.
    if (!(await otaUpdates.applyOTAReload())) setIsRestarting(false);
  };
  // Lies over the screen instead of pushing it down, 8 below the safe area: with an inset of 47 it
  // starts at 55.
  return (
    <Animated.View
      entering={slideIn}
      exiting={slideOut}
      style={[
        theme.style('absolute left-4 right-4 flex-row items-center gap-3 bg-surface rounded-2xl p-3'),
        { top: top + 8, zIndex: 999, boxShadow: '0 8px 24px rgba(20, 23, 31, 0.18)' },
      ]}
    >
      <RestartArrow isTurning={isRestarting} />
      <Text textKey="ANewVersionIsReady" type="subhead-2" numberOfLines={2} style={theme.style('flex-1')} />
      <Pressable
        testID="ota-update-banner-reload"
        eventName="ota-update-banner-reload"
        accessibilityRole="button"
        accessibilityLabel={t('Restart')}
        disabled={isRestarting}
        onPress={restart}
        style={[
          theme.style('h-10 px-4 rounded-full items-center justify-center bg-primary'),
          { opacity: isRestarting ? 0.5 : 1 },
        ]}
      >
        <Text
          textKey="Restart"
          type="body-1"
          numberOfLines={1}
          tone="onPrimary"
          style={{ textTransform: 'uppercase' }}
        />
      </Pressable>
    </Animated.View>
  );
}

/** Offers a restart once a new version is ready, while the rider is at rest. */
export function OTAUpdateBanner() {
  const { enabled, showBannerOnHome } = useAppSelector(selectAppConfig).otaConfig;
  const isReady = useAppSelector(selectOtaReloadPromptShown);
  const isAtRest = useAppSelector(selectBottomSheetStage) === 'Home';
  // Runs on mount and whenever the rider comes to Home or leaves it, but looks only on arrival. A
  // change between two other stages leaves isAtRest false and runs nothing.
  useEffect(() => {
    if (isAtRest) whenLaunchSettled(otaUpdates.lookForUpdate);
  }, [isAtRest]);
  // All four must hold. When the rider leaves Home the banner is unmounted and slides out; on the
  // return it mounts afresh, with isRestarting false again.
  return enabled && showBannerOnHome && isReady && isAtRest ? <Banner /> : null;
}
