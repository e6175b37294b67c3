import type { PricingItem } from './pricing-item';

/** The tip that an option starts with; nothing where tips aren't chosen for the rider. */
export const smartTipOf = ({ smartTipSuggestion }: PricingItem, isTipChosen: boolean) =>
  isTipChosen ? { value: smartTipSuggestion.value } : undefined;
