/*
 * Places an optional button at the start and a row of buttons at the end, below the safe area's
 * top inset. Both wrappers use box-none, so touches in the gap between the two groups pass through
 * to what lies behind. The end row scrolls sideways once it holds more buttons than the limit.
 */
import type { ReactNode } from 'react';
import { ScrollView, View } from 'react-native';
import Animated, { FadeIn } from 'react-native-reanimated';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { tailwind } from '@/design/styling/utility-classes';

interface FloatingHeaderProps {
  /** Empty entries are left out. */
  suffixButtons: ReactNode[];
  prefixButton?: ReactNode;
  /**
   * Set on two properties below, since Android needs importantForAccessibility to hide the buttons
   * inside as well as the container.
   */
  hideAccessibility?: boolean;
  buttonZindex?: number;
}

const APPEARING_MS = 200;

/** Buttons over the top of the map. The map can be touched between them. */
export function FloatingHeader({
  suffixButtons,
  prefixButton,
  hideAccessibility = false,
  buttonZindex = 99,
}: FloatingHeaderProps) {
  const { top } = useSafeAreaInsets();
  // Filtered before counting, because the scroll limit depends on the real number of buttons.
  // Scrolling starts at four, or at three beside a prefix button; [a, false, b, false] counts as
  // two and stays still.
  const buttons = suffixButtons.filter(Boolean);
  return (
    <Animated.View
      testID="home_header"
      pointerEvents="box-none"
      entering={FadeIn.duration(APPEARING_MS)}
      aria-hidden={hideAccessibility}
      importantForAccessibility={hideAccessibility ? 'no-hide-descendants' : 'auto'}
      style={[
        tailwind.style('absolute inset-x-0 flex-row items-center justify-between gap-2 px-4'),
        { top, zIndex: buttonZindex },
      ]}
    >
      <View pointerEvents="box-none">{prefixButton}</View>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        scrollEnabled={buttons.length > (prefixButton ? 2 : 3)}
        style={tailwind.style('grow-0')}
        contentContainerStyle={tailwind.style('gap-2 py-2')}
      >
        {buttons}
      </ScrollView>
    </Animated.View>
  );
}
