import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';

/** Asks the rider to turn on the location, which the app needs to start rides from where they are. */
export const LocationOffCard = ({ onTurnOn }: { onTurnOn(): void }) => {
  const theme = useTheme();
  return (
    <View
      style={theme.style('flex-row items-center gap-3 mx-5 mt-3 p-4 rounded-2xl bg-page border border-line')}
    >
      <LineIcon name="locate" />
      <View style={theme.style('flex-1')}>
        <Text textKey="LocationIsOff" type="subhead-3" />
        <Text textKey="LocationIsOffDescription" type="body-subtext" />
      </View>
      <Button testID="turn-on-location" size="md" type="secondary" textKey="TurnOn" onPress={onTurnOn} />
    </View>
  );
};
