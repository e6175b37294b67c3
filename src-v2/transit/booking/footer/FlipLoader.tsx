/*
 * Shows a long wait as a row of named steps that fold over one after another, either by itself or
 * inside a button. A timer turns the shared angle, and a second one changes the text while it is
 * folded out of sight. The angle drives the style, while the count of turns picks the step.
 * Mounting starts from the first step.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { LoadingDots } from '@/design/animations/LoadingDots';
import { Button, type ButtonProps } from '@/design/button/Button';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { footerTexts as texts } from './footer-texts';

const CYCLE_MS = 4500;
const HALF_TURN = { duration: 250 };

const railwaySteps = [
  texts.TeravinLoader_CheckingYourLocation,
  texts.TeravinLoader_ConnectingToRailways,
  texts.TeravinLoader_VerifyingBookingEligibility,
  texts.TeravinLoader_TakingLongerPleaseWait,
];

interface FlipLoaderProps {
  textColor: string;
  /** The steps to name, instead of those of a train booking. */
  loadingTexts?: readonly string[];
  loadingAccessibilityLabel: string;
}

/** Names the steps of a long wait, each folding away for the next. It starts afresh whenever it is shown. */
export function TeravinFlipLoaderContent({
  textColor,
  loadingTexts,
  loadingAccessibilityLabel,
}: FlipLoaderProps) {
  const theme = useTheme();
  const t = useTranslate();
  const [turns, setTurns] = useState(0);
  const angle = useSharedValue(0);

  useEffect(() => {
    let halfway: ReturnType<typeof setTimeout> | undefined;
    const cycle = setInterval(() => {
      // The text folds up to 90 degrees, where it is edge-on, jumps to -90 unseen, and unfolds to
      // 0. The step changes after 250 ms, just as the first half ends; another delay would let the
      // rider see the words swap.
      angle.set(
        withSequence(withTiming(90, HALF_TURN), withTiming(-90, { duration: 0 }), withTiming(0, HALF_TURN)),
      );
      halfway = setTimeout(() => setTurns(count => count + 1), HALF_TURN.duration);
    }, CYCLE_MS);
    // Both timers have to go, since the wait may end between the start of a fold and its change of
    // text.
    return () => {
      clearInterval(cycle);
      clearTimeout(halfway);
    };
  }, [angle]);

  // Fades along with the fold: 45 degrees leaves half the opacity, 90 in either direction none.
  const folding = useAnimatedStyle(() => ({
    opacity: 1 - Math.abs(angle.get()) / 90,
    transform: [{ perspective: 600 }, { rotateX: `${angle.get()}deg` }],
  }));
  // Given texts lose their closing dots and spaces, as moving dots are drawn behind them:
  // "Checking..." becomes "Checking".
  const steps = loadingTexts?.map(text => text.replace(/[.…\s]+$/, '')) ?? railwaySteps.map(key => t(key));
  // The count only grows, and the remainder brings it round: of four steps, turn 5 shows the
  // second.
  const text = steps[turns % steps.length];
  return (
    <Animated.View
      testID="flip-loader"
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={`${loadingAccessibilityLabel}: ${text}`}
      style={[theme.style('shrink flex-row items-center gap-1'), folding]}
    >
      <Text
        textWithoutTranslation={text}
        type="callout-1"
        numberOfLines={1}
        style={{ color: textColor, flexShrink: 1 }}
      />
      <View style={[theme.style('w-9 h-4'), { transform: [{ scale: 0.6 }] }]}>
        <LoadingDots color={textColor} />
      </View>
    </Animated.View>
  );
}

type FlipLoaderButtonProps = Omit<ButtonProps, 'eventName'> &
  Partial<Omit<FlipLoaderProps, 'textColor'>> & { testID: string };

/** A button that names the steps of its wait in place of its label. */
export function TeravinFlipLoaderButton({
  loadingTexts,
  loadingAccessibilityLabel,
  ...button
}: FlipLoaderButtonProps) {
  const theme = useTheme();
  const t = useTranslate();
  // Without a wait this is a plain button. The loader is unmounted then, so the next wait begins
  // at its first step.
  if (!button.isLoading) return <Button {...button} />;
  const { testID, style, type = 'primary' } = button;
  // `onPress` isn't passed on here, so a press during the wait doesn't start the action again. The
  // button's own loader is off because the content draws one.
  return (
    <Button testID={testID} style={style} type={type} isLoading showLoader={false}>
      <TeravinFlipLoaderContent
        textColor={type === 'primary' ? theme.onPrimary : theme.text}
        loadingTexts={loadingTexts}
        loadingAccessibilityLabel={loadingAccessibilityLabel ?? t(texts.ProcessingPaymentPleaseWait)}
      />
    </Button>
  );
}
