/*
 * Covers the screen with the code of the activated ticket and calls `onDone` once, after 2.2
 * seconds in front or at a press, whichever comes first. Both ways end in `finish`, where the
 * `isOver` ref stops the second. The wait hangs on `isInFront` alone and begins anew when the
 * screen returns to the front.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { FadeIn, ZoomIn } from 'react-native-reanimated';
import { useIsInFront } from '@/app/routes/use-is-in-front';
import { Confetti } from '@/design/animations/Confetti';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { MONO } from '../../tickets/paper';
import { codeTexts as texts } from './code-texts';

const SHOWN_MS = 2200;

/** Celebrates an activated ticket for a moment. A press goes on at once. */
export function ActivatedNotice({ otp, onDone }: { otp: string; onDone(): void }) {
  const theme = useTheme();
  // A ref rather than state, so that a second press sees the change at once, without waiting for a
  // render.
  const isOver = useRef(false);
  function finish() {
    if (!isOver.current) onDone();
    isOver.current = true;
  }
  // Gives the timer the `onDone` of the latest render, without a dependency that would restart the
  // wait whenever the parent renders.
  const finishLater = useEffectEvent(finish);
  // The timer waits while another screen is in front, since `onDone` closes the front screen.
  const isInFront = useIsInFront();
  useEffect(() => {
    if (!isInFront) return undefined;
    // Leaving after 1500 ms cancels the timer, and coming back grants the full 2200 ms again.
    const timer = setTimeout(() => finishLater(), SHOWN_MS);
    return () => clearTimeout(timer);
  }, [isInFront]);

  return (
    <Animated.View
      entering={FadeIn.duration(150)}
      style={[StyleSheet.absoluteFill, theme.style('bg-success')]}
    >
      <Pressable
        testID="ticket-activated-notice"
        eventName="ticket-activated-notice"
        accessibilityRole="button"
        onPress={finish}
        style={theme.style('flex-1 items-center justify-center gap-5')}
      >
        <Animated.View
          entering={ZoomIn.springify().damping(14)}
          style={theme.style('w-24 h-24 items-center justify-center rounded-full bg-surface')}
        >
          <LineIcon name="check" size={52} strokeWidth={3} color={theme.success} />
        </Animated.View>
        <Text
          textKey={texts.TicketIsActivated}
          type="title"
          tone="onInverse"
          style={theme.style('px-6 text-center')}
        />
        <Text
          textWithoutTranslation={otp}
          tone="onInverse"
          style={[MONO, { fontSize: 44, lineHeight: 54, letterSpacing: 6 }]}
        />
      </Pressable>
      <Confetti />
    </Animated.View>
  );
}
