import type { PricingItem } from './pricing-item';

/** Agencies are worth naming only when each option has one and they differ. */
export function shouldShowAgencyLabel(items: readonly PricingItem[]): boolean {
  const names = items.map(({ agencyName }) => agencyName);
  return names.every(Boolean) && new Set(names).size > 1;
}

export const applyAgencyRule = (items: readonly PricingItem[]): readonly PricingItem[] =>
  shouldShowAgencyLabel(items) ? items : items.map(item => ({ ...item, agencyName: undefined }));
