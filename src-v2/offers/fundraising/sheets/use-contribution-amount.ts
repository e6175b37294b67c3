import { useState } from 'react';
import { amountTyped, typedAmountOf } from '@/i18n/formats/digits';
import { defaultTipAmount, filterPresetAmounts } from '../campaign/amounts';

interface ContributionAmountInput {
  presetAmounts: readonly number[];
  /** What the rider gives on this ride already. */
  currentAmount: number | null;
  maxAmount: number | null;
  /** Only typed amounts, as in the sheet for an own amount. */
  customOnly?: boolean;
}

interface Choice {
  /** The chosen preset. */
  selectedAmount: number | null;
  /** What is typed counts, and not a preset. */
  isCustom: boolean;
  customText: string;
}

/** What a sheet shows at first: the contribution made, else the smallest preset. */
function prefillOf(presets: readonly number[], currentAmount: number | null, customOnly: boolean): Choice {
  const typed = currentAmount === null ? '' : String(currentAmount);
  if (customOnly) return { selectedAmount: null, isCustom: true, customText: typed };
  const isOffered = currentAmount === null || presets.includes(currentAmount);
  return isOffered
    ? { selectedAmount: currentAmount ?? defaultTipAmount(presets), isCustom: false, customText: '' }
    : { selectedAmount: defaultTipAmount(presets), isCustom: true, customText: typed };
}

/**
 * The amount that the rider chooses or types. It starts afresh with the sheet, and
 * when its contribution changes.
 */
export function useContributionAmount(input: ContributionAmountInput) {
  const { currentAmount, maxAmount, customOnly = false } = input;
  const presetAmounts = filterPresetAmounts(input.presetAmounts, maxAmount);
  const prefill = () => prefillOf(presetAmounts, currentAmount, customOnly);
  const [choice, setChoice] = useState(prefill);

  // Also starts afresh when a lower maximum removes the preset that equals the rider's contribution.
  const basis = `${currentAmount} ${currentAmount !== null && presetAmounts.includes(currentAmount)}`;
  const [filledFor, setFilledFor] = useState(basis);
  if (basis !== filledFor) {
    setFilledFor(basis);
    setChoice(prefill());
  }

  const { selectedAmount, isCustom, customText } = choice;
  // Whole rupees are given; the button says how many.
  const effectiveAmount = isCustom ? Math.trunc(amountTyped(customText)) : (selectedAmount ?? 0);
  const isWithinMax = maxAmount === null || effectiveAmount <= maxAmount;
  return {
    ...choice,
    presetAmounts,
    effectiveAmount,
    canContribute: effectiveAmount >= 1 && isWithinMax,
    isOverMax: isCustom && !isWithinMax,
    selectPreset: (amount: number | null) =>
      setChoice(now => ({ ...now, selectedAmount: amount, isCustom: false })),
    onCustomActivate: () => setChoice(now => ({ ...now, isCustom: true, customText: '' })),
    handleCustomChange: (text: string) => setChoice(now => ({ ...now, customText: typedAmountOf(text) })),
  };
}

export type ContributionAmount = ReturnType<typeof useContributionAmount>;
