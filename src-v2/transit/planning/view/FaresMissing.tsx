import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';

/** Stands where the tickets are sold while one of them has no price. */
export function FaresMissing({ onRetry }: { onRetry(): void }) {
  const theme = useTheme();
  return (
    <View testID="fares-missing" style={theme.style('gap-3')}>
      <Text textKey="FaresNotLoaded" type="body-2" tone="muted" />
      <Button textKey="Retry" testID="fares-missing-retry" onPress={onRetry} />
    </View>
  );
}
