/*
 * Tells the rider that the fares shown weren't updated and offers to try again. `EstimatesFrame`
 * puts it above the cards in state `stale`.
 */
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';

/** Stands above fares that couldn't be renewed. */
export const StaleFares = ({ onRetry }: { onRetry(): void }) => {
  // The polite live region lets a screen reader announce the strip without cutting off current
  // speech.
  const theme = useTheme();
  return (
    <View
      accessibilityLiveRegion="polite"
      style={theme.style(
        'flex-row items-center justify-between mx-4 mb-3 ps-4 pe-2 py-1 rounded-xl bg-accentSoft',
      )}
    >
      <Text textKey="FaresNotUpdated" type="body-1" style={theme.style('flex-1')} />
      <Button type="clear" size="sm" textKey="Retry" testID="fares-retry" onPress={onRetry} />
    </View>
  );
};
