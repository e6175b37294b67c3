/*
 * Supplies the parts that the question cards share: the frame, the head with title, picture and
 * skip button, the pill buttons and two entrance animations. FlatCard surrounds a whole card,
 * while the other pieces are placed inside it by the cards. The pieces hold no answers; they take
 * what they show and the callbacks for a press from their props. The animations start when their
 * component mounts, so a new mount is what plays them again.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { type ComponentType, type ReactNode, useEffect } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import Svg, { Defs, Path, RadialGradient, Stop } from 'react-native-svg';
import { LineIcon } from '@/design/icons/LineIcon';
import { Image } from '@/design/pictures/Image';
import { Pressable, type PressableProps } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import type { AskedQuestion } from '../use-feedback';
import { DESIGN, questionTexts } from './question-look';

/**
 * Fills its parent and runs from left to right, since only x changes. It has no corners of its
 * own, so the parent must clip it, and it must come before the content to lie behind it. Touches
 * pass through.
 */
export const GradientView = ({ colors }: { colors: readonly [string, string] }) => (
  <LinearGradient
    pointerEvents="none"
    colors={colors}
    start={{ x: 0, y: 0 }}
    end={{ x: 1, y: 0 }}
    style={StyleSheet.absoluteFill}
  />
);

/**
 * Six upright lines and four level ones, 24 apart, as a single path in a box of 169 by 118. It
 * begins with M24 0V118, and the first level line is M0 22H169.
 */
const GRID = `${[24, 48, 72, 96, 120, 144].map(x => `M${x} 0V118`).join('')}${[22, 46, 70, 94].map(y => `M0 ${y}H169`).join('')}`;

/**
 * With userSpaceOnUse the gradient is measured in the drawing's own coordinates. The lines are
 * strongest near the top at x = 113.8 and fade to nothing 118 away from there.
 */
const GridGlow = () => (
  <Svg
    pointerEvents="none"
    width={169}
    height={118}
    style={tailwind.style('absolute top-0 end-0 opacity-20')}
  >
    <Defs>
      <RadialGradient id="grid-glow" gradientUnits="userSpaceOnUse" cx={113.8} cy={-1.1} r={118}>
        <Stop stopColor={DESIGN.glowBlue} />
        <Stop offset={1} stopColor={DESIGN.glowBlue} stopOpacity={0} />
      </RadialGradient>
    </Defs>
    <Path d={GRID} stroke="url(#grid-glow)" strokeWidth={1.354} />
  </Svg>
);

export function FlatCard({
  placement,
  testID,
  children,
}: {
  placement: AskedQuestion['placement'];
  testID: string;
  children: ReactNode;
}) {
  const theme = useTheme();
  // The hidden overflow cuts the gradient and the grid to the rounded corners. Both are drawn only
  // on the map, and before the children so that they stay underneath.
  return (
    <View
      testID={testID}
      style={theme.style('gap-4 p-4 rounded-3xl bg-surface border border-line overflow-hidden')}
    >
      {placement === 'ON_MAP' && (
        <>
          <GradientView colors={DESIGN.blueHeaderGradient} />
          <GridGlow />
        </>
      )}
      {children}
    </View>
  );
}

export const QuestionText = ({ question: { title, description } }: Pick<AskedQuestion, 'question'>) => (
  <View style={tailwind.style('gap-0.5')}>
    <Text textWithoutTranslation={title} type="callout" accessibilityRole="header" />
    {!!description && <Text textWithoutTranslation={description} type="body-subtext" />}
  </View>
);

interface QuestionHeadProps {
  asked: AskedQuestion;
  /** How the card draws the question's picture, if it has one. */
  Picture: ComponentType<{ iconUrl: string }>;
}

/** The question, with its picture and the button that skips it. */
export const QuestionHead = ({ asked: { question, onSkip }, Picture }: QuestionHeadProps) => (
  <View style={tailwind.style('flex-row gap-2')}>
    <View style={tailwind.style('flex-1 justify-center')}>
      <QuestionText question={question} />
    </View>
    {!!question.iconUrl && <Picture iconUrl={question.iconUrl} />}
    {question.isSkippable && <FloatingClose onPress={onSkip} />}
  </View>
);

/**
 * The id serves as both the test ID and the event name. The circle is 32 wide and hitSlop adds 10
 * on each side, so it reacts to touches across 52.
 */
function CloseCross({ id, label, onPress }: { id: string; label: string; onPress(): void }) {
  const theme = useTheme();
  return (
    <Pressable
      testID={id}
      eventName={id}
      accessibilityRole="button"
      accessibilityLabel={label}
      hitSlop={10}
      onPress={onPress}
      style={theme.style('w-8 h-8 items-center justify-center rounded-full bg-fill')}
    >
      <LineIcon name="close" size={16} color={theme.muted} />
    </Pressable>
  );
}

/**
 * The hook is called inside the JSX, which works because it runs on every render. It must not be
 * put behind a condition.
 */
export const FloatingClose = ({ onPress }: { onPress(): void }) => (
  <CloseCross id="ride_feedback_skip" label={useTranslate()(questionTexts.SkipQuestion)} onPress={onPress} />
);

export const AcknowledgementClose = ({ onPress }: { onPress(): void }) => (
  <CloseCross id="ride_feedback_ack_close" label={useTranslate()('Close')} onPress={onPress} />
);

/**
 * Children and style are left out because the pill sets both itself.
 */
interface DarkPillProps extends Omit<PressableProps, 'children' | 'style'> {
  label: string;
  iconUrl?: string;
  /**
   * Only changes the look. A pill that isn't chosen is dimmed but can still be pressed, so
   * SubmitButton passes disabled as well.
   */
  isDimmed?: boolean;
}

/** A dimmed pill is light, so that its label can still be read. */
export function DarkPill({ label, iconUrl, isDimmed, ...press }: DarkPillProps) {
  const theme = useTheme();
  // The role stands before the spread, so that a caller can turn the button into a radio or a
  // checkbox. The event name stands after it, so that the test ID fills in when no name is given.
  return (
    <Pressable
      accessibilityRole="button"
      {...press}
      eventName={press.eventName ?? press.testID}
      style={theme.style(
        'flex-row items-center justify-center gap-2 min-h-11 px-4 rounded-full bg-fill overflow-hidden',
        !isDimmed && 'bg-inverse',
      )}
    >
      {!isDimmed && <GradientView colors={DESIGN.darkPillGradient} />}
      {!!iconUrl && (
        <Image aria-hidden image={iconUrl} resizeMode="contain" style={{ width: 20, height: 20 }} />
      )}
      <Text textWithoutTranslation={label} type="body-1" tone={isDimmed ? 'muted' : 'onInverse'} />
    </Pressable>
  );
}

export function SubmitButton({ submitEnabled, onSubmit }: Pick<AskedQuestion, 'submitEnabled' | 'onSubmit'>) {
  const t = useTranslate();
  // The keyboard is closed first, so that it doesn't stay open over what follows the answer.
  const submit = () => {
    Keyboard.dismiss();
    onSubmit();
  };
  return (
    <DarkPill
      testID="ride_feedback_submit"
      label={t(questionTexts.Submit)}
      disabled={!submitEnabled}
      isDimmed={!submitEnabled}
      onPress={submit}
    />
  );
}

/** Slides down into its place, inside its own frame. */
export function DropIn({ children }: { children: ReactNode }) {
  // The card starts 250 above its place and the frame around it hides what sticks out. A card 300
  // high therefore shows its lowest 50 at once. The transform doesn't affect layout, so the full
  // height is taken from the start.
  const offset = useSharedValue(-250);
  useEffect(() => offset.set(withTiming(0, { duration: 350, easing: Easing.out(Easing.cubic) })), [offset]);
  const dropping = useAnimatedStyle(() => ({ transform: [{ translateY: offset.get() }] }));
  return (
    <View style={{ overflow: 'hidden' }}>
      <Animated.View style={dropping}>{children}</Animated.View>
    </View>
  );
}

/** One of a row of things that fade in and settle one after another. */
export function AppearingItem({ index, children }: { index: number; children: ReactNode }) {
  const opacity = useSharedValue(0);
  // Starts 3.9 below its place.
  const offset = useSharedValue(3.9);
  useEffect(() => {
    // Each item begins 60 ms after the one before it: index 0 after 200 ms, index 4 after 440 ms.
    const delay = 200 + index * 60;
    const out = { duration: 475, easing: Easing.out(Easing.quad) };
    opacity.set(withDelay(delay, withTiming(1, out)));
    // The item rises past its place to -1.3, sinks to 0.39 and comes to rest at 0. This takes 475
    // + 302 + 302 = 1079 ms after the delay, while the fade is over after 475 ms. The last step
    // must end at 0, or the item would stay out of line.
    offset.set(
      withDelay(
        delay,
        withSequence(
          withTiming(-1.3, out),
          withTiming(0.39, { duration: 302 }),
          withTiming(0, { duration: 302 }),
        ),
      ),
    );
  }, [index, opacity, offset]);
  const settling = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [{ translateY: offset.get() }],
  }));
  return <Animated.View style={settling}>{children}</Animated.View>;
}
