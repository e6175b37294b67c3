/*
 * Draws a labelled checkbox whose box and tick fade between two states on the UI thread. It keeps
 * no checked state itself: a press only reports to the owner, and the animation starts once the
 * owner passes a new `value`.
 */
import Animated, {
  interpolateColor,
  useAnimatedStyle,
  useDerivedValue,
  withTiming,
} from 'react-native-reanimated';
import { LineIcon } from '@/design/icons/LineIcon';
import { hapticEffect } from '@/design/press/haptics';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { preferenceTexts } from '../../preferences/preference-table';

/**
 * Written out as colour values because `interpolateColor` blends between them; they don't follow
 * the theme.
 */
const CHECKBOX_CHECKED_COLOR = '#252525';
const CHECKBOX_UNCHECKED_COLOR = '#D1D5DB';

interface CustomCheckboxProps {
  value: boolean;
  /**
   * Carries no new value, so the owner has to flip the one it holds.
   */
  onValueChange(): void;
  testID: string;
  isRound?: boolean;
}

/** Whether the preferences are kept for future rides. */
export function CustomCheckbox({ value, onValueChange, testID, isRound }: CustomCheckboxProps) {
  const theme = useTheme();
  // Runs from 0 (unchecked) to 1 (checked) and drives every animated style below, so border, fill
  // and tick stay in step. A change halfway continues from the current position.
  const progress = useDerivedValue(() => withTiming(value ? 1 : 0, { duration: 200 }));
  const box = useAnimatedStyle(() => ({
    borderColor: interpolateColor(progress.get(), [0, 1], [CHECKBOX_UNCHECKED_COLOR, CHECKBOX_CHECKED_COLOR]),
    backgroundColor: interpolateColor(progress.get(), [0, 1], ['#FFFFFF', CHECKBOX_CHECKED_COLOR]),
  }));
  // The tick stays mounted and is hidden by opacity and scale 0, which lets it animate out as well
  // as in.
  const tick = useAnimatedStyle(() => ({ opacity: progress.get(), transform: [{ scale: progress.get() }] }));
  const press = () => {
    hapticEffect('selection');
    onValueChange();
  };
  return (
    <Pressable
      testID={testID}
      eventName={testID}
      accessibilityRole="checkbox"
      aria-checked={value}
      onPress={press}
      style={theme.style('flex-row items-center justify-center gap-2.5 min-h-11')}
    >
      <Animated.View
        style={[
          theme.style(
            'w-[22px] h-[22px] border-2 items-center justify-center',
            isRound ? 'rounded-full' : 'rounded',
          ),
          box,
        ]}
      >
        <Animated.View style={tick}>
          <LineIcon name="check" size={14} strokeWidth={3.5} color="#FFFFFF" />
        </Animated.View>
      </Animated.View>
      <Text
        textKey={preferenceTexts.SavePreferenceForFutureRides}
        type="body-1"
        style={theme.style('shrink')}
      />
    </Pressable>
  );
}
