import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';

/** Stands above fares that couldn't be renewed. */
export const StaleFares = ({ onRetry }: { onRetry(): void }) => (
  <View
    accessibilityLiveRegion="polite"
    style={tailwind.style(
      'flex-row items-center justify-between mx-4 mb-3 pl-4 pr-2 py-1 rounded-xl bg-yellow050',
    )}
  >
    <Text textKey="FaresNotUpdated" type="body-1" style={tailwind.style('flex-1')} />
    <Button
      type="clear"
      size="sm"
      textKey="Retry"
      testID="fares-retry"
      eventName="fares-retry"
      onPress={onRetry}
    />
  </View>
);
