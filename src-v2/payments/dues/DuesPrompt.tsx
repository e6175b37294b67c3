/*
 * Leads the rider from the notice about unpaid dues to the sheet that pays them. The store flag
 * `isPromptWanted` opens the first sheet, local state the second. Dismissing the notice drops the
 * flag, so that the next request changes it and opens the notice again.
 */
import { useEffect, useRef, useState } from 'react';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { ClearDuesModal } from './ClearDuesModal';
import { followOpenCharge } from './clear-dues';
import { duesActions, selectDues } from './dues-slice';
import { OutstandingPaymentModal } from './OutstandingPaymentModal';
import { useClearDues } from './use-clear-dues';

const dropPrompt = () => void dispatch(duesActions.setPromptWanted(false));

/** Mounted once, above the tabs. After `promptForDues` it shows the prompt, and from there the cards. */
export function DuesPrompt() {
  const { hasDues, dueAmount, dueCurrency } = useClearDues();
  const isWanted = useAppSelector(state => selectDues(state).isPromptWanted);
  const prompt = useRef<SheetHandle>(null);
  const [isPaying, setIsPaying] = useState(false);
  useEffect(() => {
    if (!isWanted) return;
    // Dues that vanish while the notice is up take it away.
    if (hasDues) prompt.current?.present();
    else prompt.current?.dismiss();
  }, [isWanted, hasDues]);
  useEffect(() => {
    void followOpenCharge();
    // Unmounting drops the flag too, or the next mount would open the notice unasked.
    return dropPrompt;
  }, []);

  const showCards = () => {
    prompt.current?.dismiss();
    setIsPaying(true);
  };
  return (
    <>
      <OutstandingPaymentModal
        sheetRef={prompt}
        dueAmount={dueAmount}
        dueCurrency={dueCurrency}
        onDismiss={dropPrompt}
        onClearFees={showCards}
      />
      <ClearDuesModal visible={isPaying} onClose={() => setIsPaying(false)} />
    </>
  );
}
