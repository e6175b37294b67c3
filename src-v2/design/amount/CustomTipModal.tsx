/*
 * Asks for an amount in a sheet and hands it to the parent. The typed text is the state, and the
 * amount is worked out from it on each render to feed both the warning and the submit button. The
 * app config sets the limit, the number of digits and the currency symbol.
 */
import { useState } from 'react';
import { ScrollView, useWindowDimensions } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import type { TextKey } from '@/i18n/english';
import { amountTyped, typedAmountOf } from '@/i18n/formats/digits';
import { useTranslate } from '@/i18n/translate';
import { Button } from '../button/Button';
import { InputField } from '../inputs/InputField';
import { useSafeAreaInsets } from '../layout/use-safe-area-insets';
import { AnimatedModal } from '../modal/AnimatedModal';
import { Text } from '../text/Text';
import { useTheme } from '../theme/theme';
import { AmountWarning } from './AmountWarning';
import { amountTexts, type WarningKeys } from './tip-warnings';

/**
 * Taken off the window's height, so that tall content scrolls instead of filling the screen.
 */
const CLOSE_BUTTON_ROOM = 72;
/** The comma and two digits. */
const ROOM_FOR_CENTS = 3;

interface CustomTipModalProps {
  visible: boolean;
  onClose(): void;
  /**
   * Gets an amount above 0 and below `maxTipAmount`; `onClose` follows at once.
   */
  onSubmit(amount: number): void;
  titleKey: TextKey;
  descriptionKey: TextKey;
  submitKey: TextKey;
  warningKeys: WarningKeys;
}

/** Lets the rider type an amount of their own, and warns when it looks high. */
export function CustomTipModal(props: CustomTipModalProps) {
  const { visible, onClose, onSubmit, titleKey, descriptionKey, submitKey, warningKeys } = props;
  const theme = useTheme();
  const t = useTranslate();
  const { height } = useWindowDimensions();
  const { bottom } = useSafeAreaInsets();
  const { flowConfig, textConfig } = useAppSelector(selectAppConfig);
  const { maxTipAmount, maxTipDigitLength } = flowConfig;
  const { currencySymbol } = textConfig;
  const [typed, setTyped] = useState('');
  const [wasVisible, setWasVisible] = useState(visible);
  // Setting state while rendering makes React render again before it shows anything, so an old
  // amount never appears on reopening, as it could with an effect. `wasVisible` has to be updated
  // too, or this would repeat without end.
  if (visible !== wasVisible) {
    setWasVisible(visible);
    if (visible) setTyped('');
  }

  const amount = amountTyped(typed);
  // The limit itself is excluded: if it were 1000, 999.99 could be submitted and 1000 could not.
  const canSubmit = amount > 0 && amount < maxTipAmount;
  const submit = () => {
    // The keyboard's submit key also comes here, and the disabled button doesn't hold it back.
    if (!canSubmit) return;
    onSubmit(amount);
    onClose();
  };
  // The warning is mounted only while the sheet is visible, so its settled amount starts at 0
  // again with each opening instead of showing the last warning.
  return (
    <AnimatedModal
      visible={visible}
      onClose={onClose}
      showCloseButton
      allowCloseOnBackdropPress
      avoidKeyboard
    >
      <ScrollView
        style={{ maxHeight: height - CLOSE_BUTTON_ROOM }}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[theme.style('px-5 pt-6 gap-4'), { paddingBottom: bottom + 16 }]}
      >
        <Text textKey={titleKey} type="title-3" numberOfLines={1} accessibilityRole="header" />
        <InputField
          type="secondary"
          testID="custom-tip-input"
          accessibleLabel={t(amountTexts.CustomAmountInput)}
          prefix={
            <Text
              textWithoutTranslation={currencySymbol}
              accessibilityLabel={currencySymbol === '₹' ? t(amountTexts.RupeeSymbol) : undefined}
              type="title-2"
            />
          }
          value={typed}
          onChangeText={text => setTyped(typedAmountOf(text, maxTipDigitLength))}
          onSubmitEditing={submit}
          maxLength={maxTipDigitLength + ROOM_FOR_CENTS}
          keyboardType="decimal-pad"
          placeholder="0"
          autoFocus
          containerStyle={{ height: 60 }}
          style={{ fontSize: 22 }}
        />
        {visible && (
          <AmountWarning amount={amount} currencySymbol={currencySymbol} warningKeys={warningKeys} />
        )}
        <Text textKey={descriptionKey} type="body-subtext" numberOfLines={2} />
        <Button textKey={submitKey} testID="custom-tip-submit-btn" disabled={!canSubmit} onPress={submit} />
      </ScrollView>
    </AnimatedModal>
  );
}
