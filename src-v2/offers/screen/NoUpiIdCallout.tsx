/*
 * Tells the rider that no UPI id is there yet and offers a button to add one. It holds no state
 * and doesn't decide when it shows: the earnings tab does that, and passes the handler that the
 * button calls.
 */
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { Image } from '@/design/pictures/Image';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { cashbackTexts } from '../cashback/cashback-texts';
import { offersScreenTexts as texts } from './offers-screen-texts';

interface NoUpiIdCalloutProps {
  /** A list follows. Without one, this fills the tab. */
  hasEarnings: boolean;
  onAddPress(): void;
}

/** Without a UPI id the earnings can't be paid. */
export function NoUpiIdCallout({ hasEarnings, onAddPress }: NoUpiIdCalloutProps) {
  const theme = useTheme();
  // The height is a minimum, so larger text can still stretch it. It is 220 with payouts below and
  // 420 without.
  return (
    <View style={[theme.style('items-center justify-center gap-2'), { minHeight: hasEarnings ? 220 : 420 }]}>
      <Image aria-hidden image="zv_ic_wallet_upi" style={{ width: 170, height: 99 }} />
      <Text
        textKey={texts.NoUpiIdAddedYet}
        type="title-3"
        accessibilityRole="header"
        style={theme.style('text-center')}
      />
      <Text
        textKey={texts.AddYourUpiIdToReceiveYourCashbacks}
        type="body-2"
        tone="muted"
        style={theme.style('text-center')}
      />
      <Button
        testID="offers-add-upi-button"
        size="md"
        textKey={cashbackTexts.AddUpiId}
        onPress={onAddPress}
        style={theme.style('mt-2 px-8')}
      />
    </View>
  );
}
