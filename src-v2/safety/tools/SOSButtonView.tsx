/*
 * Draws the round SOS button and, after a press, the countdown in its place. A press hands the
 * ride to activateSos; the stage and the seconds then come back from the store, so no timer runs
 * here and the view only follows them. The ring around the face is animated from those seconds,
 * and the texts below switch between a hint on how to start and one on how to cancel.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useEffect } from 'react';
import { useWindowDimensions, View } from 'react-native';
import Animated, { Easing, useSharedValue, withTiming } from 'react-native-reanimated';
import { useAppSelector } from '@/app/store/hooks';
import { Pressable } from '@/design/press/pressables';
import { useScaleAnimation } from '@/design/press/use-scale-animation';
import { useTakesEachPress } from '@/design/snackbar/urgent-buttons';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { CircularProgress } from '../parts/CircularProgress';
import { safetyTexts as texts } from '../safety-texts';
import { activateSos } from '../sos/countdown';
import { COUNTDOWN_SECONDS, type SosRide, selectSos } from '../sos/sos-slice';

/** The same red in every edition. */
const FACE = ['#E5352B', '#B81918'] as const;
/**
 * Compared with the height of the window, not of the device, so a split screen can count as small
 * too.
 */
const SMALL_PHONE_HEIGHT = 700;

/** The button that raises an SOS, and the countdown that it starts. */
export function SOSButtonView({ ride, onPress }: { ride: SosRide; onPress?(): void }) {
  const theme = useTheme();
  const isCounting = useAppSelector(state => selectSos(state).sosStage === 'Activating');
  const secondsLeft = useAppSelector(state => selectSos(state).secondsLeft);
  useTakesEachPress(!isCounting);
  const { handlers, animatedStyle } = useScaleAnimation();
  const isSmallPhone = useWindowDimensions().height < SMALL_PHONE_HEIGHT;
  // On a small phone the size is 164 in both states, so nothing moves when the countdown starts;
  // elsewhere the button grows from 200 to 260.
  const size = isSmallPhone ? 164 : isCounting ? 260 : 200;
  // The face is smaller than the ring, to leave it visible: 152 across for a size of 200. A radius
  // larger than half the width makes it a circle.
  const face = { width: size * 0.76, height: size * 0.76, borderRadius: size };

  const progress = useSharedValue(0);
  useEffect(() => {
    // The target lies one step ahead, so that the ring fills while a second is shown and not after
    // it. If the countdown were 5 seconds, 5 left would give 1 and 1 left would give 5, a full
    // ring.
    const reached = COUNTDOWN_SECONDS - secondsLeft + 1;
    // Each new second starts a linear run of 1000 ms from where the ring stands, which joins the
    // steps into an even movement. Outside the countdown the ring drops to 0 at once.
    progress.set(isCounting ? withTiming(reached, { duration: 1000, easing: Easing.linear }) : 0);
  }, [isCounting, secondsLeft, progress]);

  return (
    <View style={theme.style('items-center')}>
      <Pressable
        testID="safety_sos_button"
        eventName="safety_sos_button"
        {...handlers}
        accessibilityRole="button"
        disabled={isCounting}
        onPress={() => {
          // Starts the SOS before the caller's own onPress runs. The button is disabled while
          // counting, so a second press can't start it again.
          activateSos('sos_button', ride);
          onPress?.();
        }}
        style={{ borderRadius: size }}
      >
        <Animated.View style={animatedStyle}>
          <CircularProgress
            animatedProgressRef={progress}
            max={COUNTDOWN_SECONDS}
            size={size}
            strokeWidth={6}
            filledColor={FACE[0]}
            unFilledColor={theme.dangerSoft}
          />
          <View style={theme.style('absolute inset-0 items-center justify-center')}>
            <LinearGradient colors={FACE} style={[theme.style('items-center justify-center'), face]}>
              <Text
                textKey={isCounting ? undefined : texts.SosButton}
                textWithoutTranslation={secondsLeft}
                type="title-800"
                tone="onInverse"
                style={{ fontSize: size * (isCounting ? 0.36 : 0.21), lineHeight: size * 0.45 }}
              />
            </LinearGradient>
          </View>
        </Animated.View>
      </Pressable>
      <Text
        testID={isCounting ? 'sos-countdown' : undefined}
        textKey={isCounting ? texts.SosIsSentIn : texts.SosButtonHint}
        args={[secondsLeft]}
        type={isCounting ? 'title-2' : 'subhead-700'}
        style={theme.style('text-center')}
      />
      <Text
        textKey={isCounting ? texts.SosCancelHint : texts.SosCanBeCancelled}
        type="body"
        tone="muted"
        style={theme.style('text-center')}
      />
    </View>
  );
}
