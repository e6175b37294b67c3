import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { useIsTapMeant } from '@/design/press/second-tap';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { feeTexts } from './cancellation-texts';

export interface CancelKeepRideProps {
  onConfirmCancel(): void;
  onKeepRide(): void;
  isLoading?: boolean;
  disabled?: boolean;
  testIDPrefix?: string;
}

/** The two answers to "cancel?". Keeping the ride is possible also while it is being cancelled. */
export function CancelKeepRideButtons(props: CancelKeepRideProps) {
  const {
    onConfirmCancel,
    onKeepRide,
    isLoading = false,
    disabled,
    testIDPrefix = 'cancellation-fee-confirm',
  } = props;
  const theme = useTheme();
  const t = useTranslate();
  const isTapMeant = useIsTapMeant();
  return (
    <View style={theme.style('gap-2')}>
      <Button
        type="danger"
        testID={`${testIDPrefix}-cancel-ride`}
        textKey="CancelRide"
        accessibilityHint={t(feeTexts.CancelRideHint)}
        isLoading={isLoading || !isTapMeant}
        showLoader={isLoading}
        disabled={disabled}
        onPress={onConfirmCancel}
      />
      <Button
        testID={`${testIDPrefix}-keep-ride`}
        type="clear"
        textKey="KeepRide"
        isLoading={!isTapMeant}
        showLoader={false}
        accessibilityHint={t(feeTexts.KeepRideHint)}
        onPress={onKeepRide}
      />
    </View>
  );
}
