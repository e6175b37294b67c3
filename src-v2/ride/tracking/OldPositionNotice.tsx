/*
 * Draws a rounded notice over the map, with a clock icon and the time of day at which the car was
 * last seen. It starts 56 below the top inset, or below 16 where the inset is smaller: an inset of
 * 47 puts it at 103. It doesn't check how old the position is, so its caller must decide when to
 * show it.
 */
import { View } from 'react-native';
import { useEachSecond } from '@/app/time/use-each-second';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { floatingShadow } from '@/design/tokens/shadows';
import { defineTexts } from '@/i18n/define-texts';
import { formatClockOfDay } from '@/i18n/formats/dates';

/**
 * The clock time goes in at {0}, through the args of the text.
 */
const texts = defineTexts({ DriverPositionIsOld: 'Position isn’t live · last seen {0}' });

/** Room for the buttons on top of the map. */
const BELOW_PILLS = 56;

/** Says that the car on the map stands where it was last seen. */
export function OldPositionNotice({ seenAt }: { seenAt: number }) {
  const theme = useTheme();
  const { top } = useSafeAreaInsets();
  const seen = useEachSecond(() => formatClockOfDay(seenAt));
  return (
    <View
      testID="old-position"
      accessibilityRole="alert"
      aria-live="polite"
      style={[
        theme.style('absolute self-center flex-row items-center gap-2 px-4 py-2.5 rounded-full bg-surface'),
        floatingShadow,
        { top: Math.max(top, 16) + BELOW_PILLS, maxWidth: '92%' },
      ]}
    >
      <LineIcon name="clock" size={18} color={theme.warning} />
      <Text textKey={texts.DriverPositionIsOld} args={[seen]} type="body-1" style={{ flexShrink: 1 }} />
    </View>
  );
}
