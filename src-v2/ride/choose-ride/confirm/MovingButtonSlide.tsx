/*
 * Draws the slide that confirms a ride: a track, its label, a knob and a spinner for the completed
 * state. The movement comes from `useSlide`, whose animated styles are laid over the fixed ones
 * here, and whose gesture wraps the whole track. Letting go far enough along books through
 * `confirm.onComplete`, while a press without a finger goes through `book`. Both paths check the
 * fares first and turn to `onExpired` if they are too old.
 */
import { type ReactNode, use } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated from 'react-native-reanimated';
import { LineIcon } from '@/design/icons/LineIcon';
import { leftToRight } from '@/design/layout/left-to-right';
import { Text } from '@/design/text/Text';
import { useThemeColors } from '@/design/tokens/use-theme-colors';
import { isRightToLeft } from '@/i18n/right-to-left';
import { CurrentLanguage } from '@/i18n/translate';
import { pressWithoutFinger } from '@/platform/keyboard-focus/press-without-finger';
import { COLLAPSED_WIDTH, INNER_CONTAINER_WIDTH } from './slide-travel';
import type { ConfirmControl } from './use-confirm-choice';
import { useSlide } from './use-slide';

/** A label with more characters than fit its room at this width each takes two smaller lines. */
const CHARACTER_WIDTH = 9;

interface MovingButtonSlideProps {
  label: string;
  trackWidth: number;
  confirm: ConfirmControl;
  /** By default those of the edition's slide. */
  colors?: { track: string; label: string; knob: string; arrow?: string };
  /** In place of the arrow. It points to the right. */
  knobIcon?: ReactNode;
}

/**
 * The track hides what overflows because it shrinks to 55 points while the knob stays 76 wide. Its
 * width isn't set here but comes from the animated style.
 */
const styles = StyleSheet.create({
  track: {
    alignSelf: 'center',
    height: COLLAPSED_WIDTH,
    justifyContent: 'center',
    overflow: 'hidden',
  },
  knob: {
    position: 'absolute',
    top: 2,
    bottom: 2,
    width: INNER_CONTAINER_WIDTH,
    borderRadius: 14,
    alignItems: 'center',
    justifyContent: 'center',
  },
  mirrored: { transform: [{ scaleX: -1 }] },
  label: { position: 'absolute', alignItems: 'center' },
  completed: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});

/**
 * Picks colours that keep the knob visible on its track. Where accent and track are the same, the
 * knob takes the label's colour and the arrow that of the track; otherwise the knob has the accent
 * and the arrow's colour stays undefined.
 */
function useEditionColors(): NonNullable<MovingButtonSlideProps['colors']> {
  const {
    SlideButton_Primary_Default_Fill_Base: track,
    APP_THEME_COLOR: accent,
    ...theme
  } = useThemeColors();
  const label = theme.SlideButton_Primary_Disabled_Text_Base;
  // In some editions the track has the accent colour, so the knob takes that of the label.
  return accent === track ? { track, label, knob: label, arrow: track } : { track, label, knob: accent };
}

/** Books the ride once its knob has been drawn along, in the direction in which the rider reads. */
export function MovingButtonSlide({
  label,
  trackWidth,
  confirm,
  colors: given,
  knobIcon,
}: MovingButtonSlideProps) {
  const { isEnabled, isBusy } = confirm;
  const isMirrored = isRightToLeft(use(CurrentLanguage));
  // The direction turns a drag towards the reading end into a positive travel: 130 points to the
  // left count as 130 in a mirrored layout. On a track of 360 that completes the slide, as it is
  // more than a third, 120.
  const {
    gesture,
    book,
    styles: moving,
  } = useSlide({ ...confirm, trackWidth, direction: isMirrored ? -1 : 1 });
  const editionColors = useEditionColors();
  // A given set replaces the edition's as a whole, so one without `arrow` doesn't inherit the
  // edition's arrow colour.
  const colors = given ?? editionColors;
  // Names the edges for the absolute positions below. They have to turn together with `direction`,
  // or the knob would start at one end and be moved off the track.
  const [start, end] = isMirrored ? ['right', 'left'] : ['left', 'right'];
  // The 16 are the label's margins of 8 on both sides. On a track of 360 there is room for 360 -
  // 76 - 16 = 268 points, so 29 characters (261) keep the large type and 30 (270) take the small
  // one.
  const isLong = label.length * CHARACTER_WIDTH > trackWidth - INNER_CONTAINER_WIDTH - 16;
  return (
    <GestureDetector gesture={gesture}>
      <Animated.View
        testID="slide-to-confirm"
        accessible
        accessibilityRole="button"
        accessibilityLabel={label}
        aria-disabled={!isEnabled}
        aria-busy={isBusy}
        {...pressWithoutFinger(book)}
        style={[
          styles.track,
          leftToRight,
          { backgroundColor: colors.track, opacity: isEnabled || isBusy ? 1 : 0.4 },
          moving.track,
        ]}
      >
        <Animated.View style={[styles.label, { [start]: INNER_CONTAINER_WIDTH + 8, [end]: 8 }, moving.label]}>
          <Text
            textWithoutTranslation={label}
            type={isLong ? 'body-5' : 'callout'}
            numberOfLines={2}
            style={{ color: colors.label, textAlign: 'center' }}
          />
        </Animated.View>
        <Animated.View style={[styles.knob, { [start]: 2, backgroundColor: colors.knob }, moving.knob]}>
          {knobIcon ? (
            <View style={isMirrored && styles.mirrored}>{knobIcon}</View>
          ) : (
            <LineIcon name="arrow-right" strokeWidth={2.5} color={colors.arrow} />
          )}
        </Animated.View>
        <Animated.View style={[styles.completed, moving.completed, { pointerEvents: 'none' }]}>
          <View>
            <ActivityIndicator aria-hidden color={colors.knob} />
          </View>
        </Animated.View>
      </Animated.View>
    </GestureDetector>
  );
}
