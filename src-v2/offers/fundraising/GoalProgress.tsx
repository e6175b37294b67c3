/*
 * Shows a funding goal as a bar with a line of text below. The bar is hidden from screen readers,
 * since the text gives both amounts.
 */
import { View } from 'react-native';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { fundraisingTexts as texts } from './fundraising-texts';

interface GoalProgressProps {
  /**
   * Both amounts arrive as finished text; the bar's width depends on `progressPercent` alone.
   */
  fundedAmount: string;
  targetAmount: string;
  progressPercent: number;
}

/** How much of the goal has come together. */
export function GoalProgress({ fundedAmount, targetAmount, progressPercent }: GoalProgressProps) {
  const theme = useTheme();
  // Keeps the bar within its track: 130 becomes 100 and -5 becomes 0.
  const clampedPercent = Math.min(100, Math.max(0, progressPercent));
  return (
    <View style={theme.style('gap-1.5')}>
      <View aria-hidden style={theme.style('h-2 rounded-full overflow-hidden bg-line')}>
        <View style={[theme.style('h-2 rounded-full bg-success'), { width: `${clampedPercent}%` }]} />
      </View>
      <Text textKey={texts.FundedOfTarget} args={[fundedAmount, targetAmount]} type="body-4" tone="muted" />
    </View>
  );
}
