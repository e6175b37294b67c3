/*
 * Draws a round button with a downward chevron in the top start corner and hands its presses to
 * the caller. It does no leaving of its own: what a press leads to is wholly up to onPressExit.
 */
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Pressable } from '@/design/press/pressables';
import { useTheme } from '@/design/theme/theme';
import { floatingShadow } from '@/design/tokens/shadows';
import { defineTexts } from '@/i18n/define-texts';
import { useTranslate } from '@/i18n/translate';

const texts = defineTexts({ ExitScreen: 'Exit screen' });

/** The button in the corner of a map screen that leaves it. The ride or journey on the screen goes on. */
export function ExitButton({
  eventName = 'exit-button',
  onPressExit,
}: {
  /**
   * Changes only the name of the click event; the test id stays the same whatever is passed.
   */
  eventName?: string;
  onPressExit(): void;
}) {
  const t = useTranslate();
  const theme = useTheme();
  // The larger of inset and margin wins: an inset of 47 puts the button at 47, an inset of 0 at
  // 16.
  const { top } = useSafeAreaInsets();
  return (
    <Pressable
      testID="exit-button"
      eventName={eventName}
      accessibilityRole="button"
      accessibilityLabel={t(texts.ExitScreen)}
      onPress={onPressExit}
      style={[
        theme.style('absolute w-11 h-11 rounded-full bg-surface items-center justify-center'),
        floatingShadow,
        { start: 16, top: Math.max(top, 16) },
      ]}
    >
      <LineIcon name="chevron-down" size={22} />
    </Pressable>
  );
}
