import { useState } from 'react';
import type { PassAPIEntity, PurchasedPassAPIEntity } from '@/api/entities/transit/passes';
import { navigate } from '@/app/routes/navigate';
import { selectIsPaymentPageOpen } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { useBuyPass } from '../../booking/pass/buy-pass';
import { freeStartDays, needsPhoto } from '../../passes/pass-rules';

type Step = { is: 'pass' } | { is: 'day'; pass: PassAPIEntity };

const DAYS_OFFERED = 5;

/** The way to a new pass: which one, from which day, and then on to the photo or straight to paying. */
export function usePassChoice(purchasedPasses: readonly PurchasedPassAPIEntity[]) {
  const [step, setStep] = useState<Step>();
  const { isBuying, buy, giveUp } = useBuyPass();
  const isPageOpen = useAppSelector(selectIsPaymentPageOpen);
  // The payment page comes up under sheets, so this one has to make way.
  if (isBuying && isPageOpen && step) setStep(undefined);

  function handleConfirmValidity(selectedPass: PassAPIEntity, startDate: number) {
    if (!needsPhoto(selectedPass)) return buy(selectedPass, startDate);
    setStep(undefined);
    const passPhotoMediaId = purchasedPasses.find(pass => pass.passPhotoMediaId)?.passPhotoMediaId;
    navigate('takePhoto', { selectedPass, startDate, passPhotoMediaId });
  }

  return {
    step,
    isBuying,
    handleConfirmValidity,
    startDays: step?.is === 'day' ? freeStartDays(step.pass, purchasedPasses).slice(0, DAYS_OFFERED) : [],
    choosePass: () => setStep({ is: 'pass' }),
    chooseDay: (pass: PassAPIEntity) => setStep({ is: 'day', pass }),
    onDismiss() {
      giveUp();
      setStep(undefined);
    },
  };
}

export type PassChoice = ReturnType<typeof usePassChoice>;
