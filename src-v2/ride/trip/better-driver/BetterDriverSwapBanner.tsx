/*
 * Tells the rider for a few seconds that another driver is coming. The parent decides on visible,
 * and the banner asks to be hidden through onHide when its time is up. It lets touches through, so
 * the rider can't close it, and the timer is the only thing that calls onHide.
 */
import { useEffect } from 'react';
import { View } from 'react-native';
import { useIsVisible } from '@/app/session/use-is-visible';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { floatingShadow } from '@/design/tokens/shadows';
import { defineTexts } from '@/i18n/define-texts';

const texts = defineTexts({
  BetterDriverAssigned: 'We found you a closer driver. Check the new plate and start code.',
});
const SHOWN_MS = 4000;
/**
 * Added to the safe area: with an inset of 47 the banner starts at 119.
 */
const BELOW_TOP = 72;

export function BetterDriverSwapBanner({ visible, onHide }: { visible: boolean; onHide(): void }) {
  const theme = useTheme();
  const { top } = useSafeAreaInsets();
  // The time runs only while the rider sees the banner. Otherwise they might look out for the old plate.
  const isSeen = useIsVisible() && visible;
  // Leaving the screen clears the timer, and coming back starts the full time again: after 3 s
  // seen, it is 4 s once more, not 1 s. The caller must pass a stable onHide, or each render would
  // start it anew.
  useEffect(() => {
    if (!isSeen) return undefined;
    const timer = setTimeout(onHide, SHOWN_MS);
    return () => clearTimeout(timer);
  }, [isSeen, onHide]);
  if (!visible) return null;
  return (
    <View
      testID="better-driver-swap-banner"
      accessibilityRole="alert"
      aria-live="polite"
      style={[
        theme.style(
          'absolute left-4 right-4 flex-row items-center gap-3 p-3 rounded-2xl bg-surface border border-line',
        ),
        floatingShadow,
        { top: top + BELOW_TOP, pointerEvents: 'none' },
      ]}
    >
      <View
        style={[
          theme.style('rounded-full bg-successSoft items-center justify-center'),
          { width: 34, height: 34 },
        ]}
      >
        <LineIcon name="refresh" size={18} color={theme.success} />
      </View>
      <Text textKey={texts.BetterDriverAssigned} type="body-11" style={theme.style('flex-1')} />
    </View>
  );
}
