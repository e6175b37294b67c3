import { useState } from 'react';
import { amountTyped, typedAmountOf } from '@/i18n/formats/digits';

/** A preset or an amount of the rider's own; the later choice wins. */
export function useTipChoice() {
  const [choice, setChoice] = useState<{ preset?: number; custom?: string }>({});
  return {
    selectedAmount: choice.preset,
    customAmount: choice.custom ?? '',
    /** 0 while nothing is chosen. */
    amount: choice.preset ?? amountTyped(choice.custom ?? ''),
    onAmountSelect: (preset: number) => setChoice({ preset }),
    onCustomAmount: (typed: string) => setChoice({ custom: typedAmountOf(typed) }),
  };
}
export type TipChoice = ReturnType<typeof useTipChoice>;
