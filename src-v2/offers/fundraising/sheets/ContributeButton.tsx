/*
 * Draws the button that submits a contribution, with the amount in its label, its accessibility
 * label and its event. Whether it can be pressed follows from the `amount` object.
 */
import { Button } from '@/design/button/Button';
import { formatCurrencyWithSymbol } from '@/i18n/formats/money';
import { useTranslate } from '@/i18n/translate';
import { fundraisingTexts as texts } from '../fundraising-texts';
import type { ContributionAmount } from './use-contribution-amount';

interface ContributeButtonProps {
  amount: ContributionAmount;
  submitInFlight: boolean;
  testID: string;
  /**
   * Passed through to the button unchanged, like testID and onPress.
   */
  eventName?: string;
  onPress(): void;
}

/** Says how much it gives. */
export function ContributeButton({ amount, submitInFlight, ...rest }: ContributeButtonProps) {
  const t = useTranslate();
  // Without a valid amount the button is disabled and both labels switch to wording without a sum.
  const { canContribute, effectiveAmount } = amount;
  const rupees = formatCurrencyWithSymbol(effectiveAmount, 'INR');
  return (
    <Button
      {...rest}
      eventProps={{ amount: effectiveAmount }}
      accessibilityLabel={
        canContribute ? t(texts.ContributeAmountLabel, [rupees]) : t(texts.EnterAnAmountToContribute)
      }
      textKey={canContribute ? texts.contributeamount : texts.contributelabel}
      args={[rupees]}
      disabled={!canContribute}
      isLoading={submitInFlight}
    />
  );
}
