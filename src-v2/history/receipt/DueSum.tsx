/*
 * Shows the unpaid sum of a ride with a pay button. A press fetches the due amount anew and,
 * through the dues slice, sets whether the payment prompt is wanted.
 */
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { dispatch } from '@/app/store/store';
import { Button } from '@/design/button/Button';
import { tellFailure } from '@/design/toast/tell-failure';
import { defineTexts } from '@/i18n/define-texts';
import { amountText } from '@/i18n/formats/money';
import { useTranslate } from '@/i18n/translate';
import { refetchDueAmount } from '@/payments/dues/clear-dues';
import { duesActions } from '@/payments/dues/dues-slice';
import { duesTexts } from '@/payments/dues/dues-texts';
import { AmountRow } from './AmountRow';

const texts = defineTexts({ PayDueNow: 'Pay now' });

async function payDues() {
  // The fresh amount decides, not the one on screen, which may have been paid meanwhile.
  const due = await refetchDueAmount();
  // Compared with undefined because 0 is a valid answer: it turns the prompt off, while 12 turns
  // it on.
  if (due === undefined) tellFailure('UnableToConnectCheckInternetTryAgain');
  else dispatch(duesActions.setPromptWanted(due > 0));
}

/** Of a ride whose card couldn't be charged: what is still to be paid, and the way to do it. */
export function DueSum({ due, currency }: { due: number; currency: string }) {
  const t = useTranslate();
  const { isRunning, run } = useOneAtATime();
  if (due <= 0) return null;
  return (
    <>
      <AmountRow label={t(duesTexts.NotPaidYet)} value={amountText(due, currency)} tone="danger" />
      <Button
        testID="pay-due-ride"
        textKey={texts.PayDueNow}
        isLoading={isRunning}
        onPress={() => run(payDues)}
      />
    </>
  );
}
