/*
 * Provides the contents of the row that stands for stops not listed, either as an invitation to
 * see them or as a count. Both share one layout of icon, label and chevron. Nothing here handles a
 * press, so the caller wraps it in something pressable, as `MiniBusTracking` does.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import { stripTexts as texts } from './strip-texts';

/**
 * SVG paths for three level strokes, each running from x 5 to x 19.
 */
const THREE_BARS = ['M5 7h14', 'M5 12h14', 'M5 17h14'];
const CollapsedStopsIcon = () => <LineIcon name={THREE_BARS} size={18} color={useTheme().faint} />;

/**
 * Expects a label that is already translated, so its callers run `t` first.
 */
function MoreStopsRow({ icon, label }: { icon: ReactNode; label: string }) {
  const theme = useTheme();
  return (
    <View style={theme.style('flex-row items-center gap-2 min-h-11')}>
      {icon}
      <Text textWithoutTranslation={label} type="body-5" tone="muted" style={theme.style('flex-1')} />
      <LineIcon name="chevron-right" size={16} color={theme.faint} />
    </View>
  );
}

export const upcomingStopsTextKey = (hasStopTimings: boolean) =>
  hasStopTimings ? texts.ViewUpcomingStopsAndTimings : texts.ViewUpcomingStops;

export function UpcomingStopsSection({ textKey }: { textKey: AnyTextKey }) {
  const t = useTranslate();
  return <MoreStopsRow icon={<CollapsedStopsIcon />} label={t(textKey)} />;
}

/** "4 stops away" */
export function CustomMoreStops({ stopsCount, suffixText }: { stopsCount: number; suffixText?: string }) {
  const theme = useTheme();
  const t = useTranslate();
  // Only exactly 1 takes the singular; 0 and 4 both take the plural. A given `suffixText` is used
  // as it is, even when empty.
  const suffix = suffixText ?? t(stopsCount === 1 ? texts.OneStopAway : texts.StopsAway);
  const plus = (
    <View style={theme.style('w-5 h-5 rounded-full items-center justify-center bg-line')}>
      <LineIcon name="plus" size={12} color={theme.muted} />
    </View>
  );
  return <MoreStopsRow icon={plus} label={t(texts.StopsAwayCount, [stopsCount, suffix])} />;
}
