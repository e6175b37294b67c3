import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { Text } from '../text/Text';
import { useTheme } from '../theme/theme';
import { type WarningKeys, warningLevelOf } from './tip-warnings';

/** A warning waits until typing pauses, so that it doesn't flicker with every digit. */
const SETTLE_MS = 500;

interface AmountWarningProps {
  amount: number;
  currencySymbol: string;
  warningKeys: WarningKeys;
}

/** Tells a rider that they may have typed more than they meant to. */
export function AmountWarning({ amount, currencySymbol, warningKeys }: AmountWarningProps) {
  const theme = useTheme();
  const [settled, setSettled] = useState(0);
  useEffect(() => {
    const timer = setTimeout(() => setSettled(amount), SETTLE_MS);
    return () => clearTimeout(timer);
  }, [amount]);
  const level = warningLevelOf(settled, currencySymbol);
  return (
    level && (
      <View accessibilityLiveRegion="polite" style={theme.style('px-3 py-2.5 rounded-xl bg-warningSoft')}>
        <Text textKey={warningKeys[level]} type="body-4" tone="warning" numberOfLines={3} />
      </View>
    )
  );
}
