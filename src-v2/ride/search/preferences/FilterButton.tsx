/*
 * Shows a button that opens the preferences sheet and, once estimates are loaded, steps through a
 * few labels before shrinking to an icon. The component builds the steps from the available
 * preference rows, and the hook holds the position and runs one timer per step. The position only
 * moves forward, so the labels play once per mount.
 */
import { useEffect, useState } from 'react';
import Animated, { Easing, useAnimatedStyle, withTiming } from 'react-native-reanimated';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { preferenceTexts } from '../../preferences/preference-table';
import { useRidePreferences } from '../../preferences/use-ride-preferences';
import { selectIsBeingBooked } from '../record/search-selectors';
import { openPreferences } from './preferences-sheet-slice';

/**
 * Fixed widths, since the change from label to icon is animated between two numbers.
 */
const WIDTH = { withLabel: 124, icon: 40 };
/**
 * With business, pet and the closing label, the button shrinks after 1300 + 1000 + 1000 = 3300 ms.
 */
const [FIRST_LABEL_MS, LABEL_MS] = [1300, 1000];
const shrinking = { duration: 400, easing: Easing.out(Easing.cubic) };
/**
 * Always the final step, and also the source of the icon once the labels are over.
 */
const lastStep = { icon: 'sliders', titleKey: preferenceTexts.Preferences } as const;

/** Counts through the labels once the fares are there. Past the last one, the button is its icon. */
function useFilterButtonAnimation<Step>(estimatesLoaded: boolean, steps: readonly Step[]) {
  const [currentAnimationStep, setStep] = useState(0);
  const showFilterIcon = currentAnimationStep >= steps.length;
  useEffect(() => {
    // Before the fares arrive the first label just stays; after the last step no further timer is
    // set.
    if (!estimatesLoaded || showFilterIcon) return undefined;
    const shownMs = currentAnimationStep === 0 ? FIRST_LABEL_MS : LABEL_MS;
    const timer = setTimeout(() => setStep(currentAnimationStep + 1), shownMs);
    // Stops the pending step on unmount or when a dependency changes, so two timers never run at
    // once.
    return () => clearTimeout(timer);
  }, [estimatesLoaded, showFilterIcon, currentAnimationStep]);
  const buttonWidthAnimatedStyle = useAnimatedStyle(() => ({
    width: withTiming(showFilterIcon ? WIDTH.icon : WIDTH.withLabel, shrinking),
  }));
  // `currentStepData` is undefined past the last step. The button relies on that to drop the text
  // and to give screen readers a label instead.
  return { currentStepData: steps[currentAnimationStep], buttonWidthAnimatedStyle };
}

/** Opens the ride preferences. At first it names what can be found there. */
export function FilterButton({ estimatesLoaded }: { estimatesLoaded: boolean }) {
  const t = useTranslate();
  const theme = useTheme();
  const { rows } = useRidePreferences();
  const isBooking = useAppSelector(selectIsBeingBooked);
  // The id list sets the order, business before pet, whatever the order of the rows. A row that
  // isn't offered drops out without leaving a gap. The array is new on each render, so the hook's
  // effect depends on values derived from it and not on the array.
  const steps = [...['business', 'pet'].flatMap(id => rows.filter(row => row.id === id)), lastStep];
  const { currentStepData: label, buttonWidthAnimatedStyle } = useFilterButtonAnimation(
    estimatesLoaded,
    steps,
  );
  // Has to come after all hooks, which React needs to run in the same order on each render.
  if (rows.length === 0) return null;
  return (
    <Animated.View
      style={[theme.style('h-10 rounded-full bg-fill overflow-hidden'), buttonWidthAnimatedStyle]}
    >
      <Pressable
        testID="estimates_filter_button"
        eventName="estimates_filter_button"
        accessibilityRole="button"
        accessibilityLabel={label ? undefined : t(preferenceTexts.RidePreferences)}
        disabled={isBooking}
        onPress={() => dispatch(openPreferences())}
        style={theme.style('flex-1 flex-row items-center justify-center gap-1.5 px-2')}
      >
        <LineIcon name={(label ?? lastStep).icon} size={18} />
        {label && (
          <Text textKey={label.titleKey} type="body-7" numberOfLines={1} style={theme.style('shrink')} />
        )}
      </Pressable>
    </Animated.View>
  );
}
