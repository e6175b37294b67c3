/*
 * Draws the button that leads to the rate card; the caller decides what a press opens.
 */
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { useTheme } from '@/design/theme/theme';
import { detailsTexts } from './details-texts';

export function RateCardButton({ testID, onPress }: { testID: string; onPress(): void }) {
  const theme = useTheme();
  // The row keeps the button as wide as its content, where a column would stretch it.
  return (
    <View style={theme.style('flex-row')}>
      <Button
        type="secondary"
        size="md"
        textKey={detailsTexts.SeeRateCard}
        prefix={<LineIcon name="info" size={18} />}
        testID={testID}
        onPress={onPress}
      />
    </View>
  );
}
