/*
 * Draws the slide control: a track, a label, a knob and a layer with a spinner. `useSlide`
 * supplies the gesture, the booking function and the animated styles, and this component lays them
 * over its fixed styles. The booking function is also given to `pressWithoutFinger`, so the
 * control does not depend on the drag alone.
 */
import { ActivityIndicator, StyleSheet, useWindowDimensions, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated from 'react-native-reanimated';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { useThemeColors } from '@/design/tokens/use-theme-colors';
import { pressWithoutFinger } from '@/platform/keyboard-focus/press-without-finger';
import { COLLAPSED_WIDTH, INNER_CONTAINER_WIDTH } from './slide-travel';
import { useSlide } from './use-slide';

/**
 * Matches the footer's padding of 16 on both sides. A window 390 wide leaves a track of 358.
 */
const SIDE_MARGINS = 32;

interface MovingButtonSlideProps {
  label: string;
  isEnabled: boolean;
  /** The ride is being booked. */
  isBusy: boolean;
  areFaresValid(): boolean;
  onExpired(): void;
  /**
   * Gets a function that returns the knob, for a booking that does not go ahead.
   */
  onComplete(pullBack: () => void): void;
}

/**
 * The knob is placed from the left, so the direction is fixed to `ltr` and does not mirror in
 * right-to-left languages. The knob ends at its width + 2 and the label starts at its width + 10,
 * which leaves a gap of 8 at rest.
 */
const styles = StyleSheet.create({
  track: {
    alignSelf: 'center',
    height: COLLAPSED_WIDTH,
    justifyContent: 'center',
    overflow: 'hidden',
    direction: 'ltr',
  },
  knob: {
    position: 'absolute',
    left: 2,
    top: 2,
    bottom: 2,
    width: INNER_CONTAINER_WIDTH,
    borderRadius: 14,
    alignItems: 'center',
    justifyContent: 'center',
  },
  label: { position: 'absolute', left: INNER_CONTAINER_WIDTH + 10, right: 12, alignItems: 'center' },
  completed: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});

/** Books the ride once its knob has been drawn along. */
export function MovingButtonSlide({ label, isBusy, ...slide }: MovingButtonSlideProps) {
  const trackWidth = useWindowDimensions().width - SIDE_MARGINS;
  // `slide` carries the enabled flag and the three callbacks into the hook. `isBusy` is taken out
  // beforehand, as it only affects how the control looks and is announced.
  const { gesture, book, styles: moving } = useSlide({ trackWidth, ...slide });
  const { SlideButton_Primary_Default_Fill_Base: fill, APP_THEME_COLOR: accent, ...theme } = useThemeColors();
  // Used in every state of the control, not just the disabled one its key names.
  const labelColor = theme.SlideButton_Primary_Disabled_Text_Base;
  // Some editions have the accent itself for a track.
  const isPlain = accent === fill;
  // If accent and track are the same colour, an accent knob would vanish into the track. The knob
  // then takes the label's colour and its arrow the track's.
  const knobColor = isPlain ? labelColor : accent;
  // A busy slide keeps full opacity although the footer disables it while confirming; without
  // `isBusy` in that check it would fade to 0.4 during booking. The spinner layer covers the whole
  // track, so it lets touches pass through.
  return (
    <GestureDetector gesture={gesture}>
      <Animated.View
        testID="slide-to-confirm"
        accessible
        accessibilityRole="button"
        accessibilityLabel={label}
        aria-disabled={!slide.isEnabled}
        aria-busy={isBusy}
        {...pressWithoutFinger(book)}
        style={[
          styles.track,
          { backgroundColor: fill, opacity: slide.isEnabled || isBusy ? 1 : 0.4 },
          moving.track,
        ]}
      >
        <Animated.View style={[styles.label, moving.label]}>
          <Text
            textWithoutTranslation={label}
            type="callout"
            numberOfLines={1}
            style={{ color: labelColor }}
          />
        </Animated.View>
        <Animated.View style={[styles.knob, { backgroundColor: knobColor }, moving.knob]}>
          <LineIcon name="arrow-right" strokeWidth={2.5} isFixed color={isPlain ? fill : undefined} />
        </Animated.View>
        <Animated.View style={[styles.completed, moving.completed, { pointerEvents: 'none' }]}>
          <View>
            <ActivityIndicator aria-hidden color={knobColor} />
          </View>
        </Animated.View>
      </Animated.View>
    </GestureDetector>
  );
}
