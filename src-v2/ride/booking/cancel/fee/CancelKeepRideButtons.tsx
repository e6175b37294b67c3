/*
 * Shows a button that cancels and one that keeps the ride, and hands each press straight to the
 * caller, without any state of its own.
 */
import { View } from 'react-native';
import { AnswerButton } from '@/design/button/AnswerButton';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { feeTexts } from './cancellation-texts';

export interface CancelKeepRideProps {
  onConfirmCancel(): void;
  onKeepRide(): void;
  /**
   * Goes to the cancel button alone, as `disabled` does, so that `onKeepRide` can be reached
   * during a slow request.
   */
  isLoading?: boolean;
  disabled?: boolean;
  /**
   * Both buttons' test IDs begin with it. The default gives `cancellation-fee-confirm-cancel-ride`
   * and `cancellation-fee-confirm-keep-ride`.
   */
  testIDPrefix?: string;
}

/** The two answers to "cancel?". Keeping the ride is possible also while it is being cancelled. */
export function CancelKeepRideButtons(props: CancelKeepRideProps) {
  const {
    onConfirmCancel,
    onKeepRide,
    isLoading,
    disabled,
    testIDPrefix = 'cancellation-fee-confirm',
  } = props;
  const theme = useTheme();
  const t = useTranslate();
  return (
    <View style={theme.style('gap-2')}>
      <AnswerButton
        type="danger"
        testID={`${testIDPrefix}-cancel-ride`}
        textKey="CancelRide"
        accessibilityHint={t(feeTexts.CancelRideHint)}
        isLoading={isLoading}
        disabled={disabled}
        onPress={onConfirmCancel}
      />
      <AnswerButton
        testID={`${testIDPrefix}-keep-ride`}
        type="clear"
        textKey="KeepRide"
        accessibilityHint={t(feeTexts.KeepRideHint)}
        onPress={onKeepRide}
      />
    </View>
  );
}
