import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { dispatch } from '@/app/store/store';
import { Button } from '@/design/button/Button';
import { tellFailure } from '@/design/toast/tell-failure';
import { defineTexts } from '@/i18n/define-texts';
import { amountText } from '@/i18n/formats/money';
import { useTranslate } from '@/i18n/translate';
import { refetchDueAmount } from '@/payments/dues/clear-dues';
import { duesActions } from '@/payments/dues/dues-slice';
import { AmountRow } from './AmountRow';

export const dueTexts = defineTexts({
  NotPaidYet: 'Not paid yet',
  PayDueNow: 'Pay now',
});

async function payDues() {
  const due = await refetchDueAmount();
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
      <AmountRow label={t(dueTexts.NotPaidYet)} value={amountText(due, currency)} tone="danger" />
      <Button
        testID="pay-due-ride"
        textKey={dueTexts.PayDueNow}
        isLoading={isRunning}
        onPress={() => run(payDues)}
      />
    </>
  );
}
