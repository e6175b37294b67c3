/*
 * Lets the rider pick a preset tip or type one, and hands the amount on before the review goes to
 * its next step. Presets and the text field write into the same choice, whose amount decides
 * between warning and error text and whether the add button works. Adding passes the amount to the
 * tip's handler and then navigates, while skipping just navigates. Nothing here shows how the
 * sending went.
 */
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { AmountWarning } from '@/design/amount/AmountWarning';
import { TIP_WARNING_KEYS } from '@/design/amount/tip-warnings';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { InputField } from '@/design/inputs/InputField';
import { SheetTextInput } from '@/design/inputs/SheetTextInput';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { TipPresets } from './TipPresets';
import { tipTexts as texts } from './tip-texts';
import { useTipChoice } from './use-tip-choice';
import type { Tip } from './use-tip-handling';

/**
 * Counts the separator too: "12.50" and "1,500" both just fit.
 */
const LONGEST_ENTRY = 5;

/** The tip as a step of the review, in a bottom sheet. It moves on without waiting for the tip's answer. */
export function TipSheet({ tip, onSubmitAndNavigate }: { tip: Tip; onSubmitAndNavigate(): void }) {
  const t = useTranslate();
  const theme = useTheme();
  const choice = useTipChoice();
  const maxTipAmount = useAppSelector(state => selectAppConfig(state).flowConfig.maxTipAmount);
  // The maximum itself is refused, in line with the message "less than": with a limit of 1000, 999
  // passes and 1000 doesn't. Presets are held to it as well, since the amount may come from either
  // source.
  const isTooHigh = choice.amount >= maxTipAmount;
  // The amount is 0 until something is chosen, so the button starts out disabled.
  const isDisabled = choice.amount <= 0 || isTooHigh;
  const add = () => {
    // This must come before the navigation. `sendTip` notes an accepted tip in the store before
    // its first await, so the next step already finds it there as being sent.
    tip.onConfirmAddTip(choice.amount);
    onSubmitAndNavigate();
  };
  return (
    <View testID="tip-sheet" style={theme.style('gap-3')}>
      <View style={theme.style('items-center gap-1')}>
        <LineIcon name="gift" size={40} strokeWidth={1.5} />
        <Text textKey={texts.PleaseAddTipToYourDriver} type="subhead-700" accessibilityRole="header" />
      </View>
      <TipPresets tip={tip} choice={choice} eventName="tip_preset" />
      <InputField
        type="secondary"
        Input={SheetTextInput}
        testID="tip_custom_input"
        keyboardType="decimal-pad"
        maxLength={LONGEST_ENTRY}
        placeholder={t(texts.AddCustomTip)}
        prefix={<Text textWithoutTranslation={`${tip.currencySymbol} `} type="subhead-1" tone="muted" />}
        hasError={isTooHigh}
        value={choice.customAmount}
        onChangeText={choice.onCustomAmount}
      />
      {isTooHigh ? (
        <Text
          textKey={texts.TipHasToBeBelow}
          args={[tip.currencySymbol + maxTipAmount]}
          type="body-4"
          tone="danger"
        />
      ) : (
        <AmountWarning
          amount={choice.amount}
          currencySymbol={tip.currencySymbol}
          warningKeys={TIP_WARNING_KEYS}
        />
      )}
      <View>
        <Button
          testID="tip_add_button"
          prefix={<LineIcon name="gift" size={20} color={isDisabled ? theme.faint : theme.onPrimary} />}
          textKey={texts.AddTipToDriver}
          disabled={isDisabled}
          onPress={add}
        />
        <Button
          type="clear"
          testID="tip_skip_button"
          textKey={texts.Skip}
          suffix={<LineIcon name="arrow-right" size={18} />}
          onPress={onSubmitAndNavigate}
        />
      </View>
    </View>
  );
}
