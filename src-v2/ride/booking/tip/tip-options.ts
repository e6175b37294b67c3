import { formatNumber } from '@/i18n/formats/numbers';
import { isFixedFare, type PricingItem } from '../../search/pricing/pricing-item';

type TippedOption = Pick<PricingItem, 'id' | 'tripMode' | 'tipOptions' | 'smartTipSuggestion'>;

const DEFAULT_TIPS: readonly number[] = [0, 10, 20, 30];
const SMALLEST_SMART_TIP = 10;

/** "2" or "1.50", without its currency. A rider may type cents. */
export const tipAmount = (tip: number) => formatNumber(tip, Number.isInteger(tip) ? 0 : 2);

/** The suggested amount with a smaller and a larger one. */
function aroundSmartTip(tip: number): number[] {
  const step = Math.ceil(tip / 2 / 10) * 10;
  return [0, step, tip, tip + step];
}

/**
 * The tips to offer for a search, by its first option; 0 is no tip. Only drivers
 * who make offers are tipped ahead.
 */
export function getAvailableTipOptions(
  showDefaults: boolean,
  options: readonly TippedOption[],
): readonly number[] {
  const [first] = options;
  const defaults = showDefaults ? DEFAULT_TIPS : [];
  if (!first) return defaults;
  if (isFixedFare(first)) return [];
  const smartTip = first.smartTipSuggestion.value ?? 0;
  return smartTip > SMALLEST_SMART_TIP ? aroundSmartTip(smartTip) : (first.tipOptions ?? defaults);
}

/** The tips with which to raise a running search: those of the first chosen option that has any. */
export function getAvailableTipOptionsForBoostModal(
  selectedIds: readonly string[],
  options: readonly TippedOption[],
  showDefaults = false,
): readonly number[] {
  if (selectedIds.length === 0) return getAvailableTipOptions(showDefaults, []);
  const tipped = selectedIds
    .flatMap(id => options.find(option => option.id === id) ?? [])
    .find(option => !isFixedFare(option) && (option.tipOptions?.length || option.smartTipSuggestion.value));
  return tipped ? getAvailableTipOptions(showDefaults, [tipped]) : [];
}

/** Like `getAvailableTipOptionsForBoostModal`, but tips that a search has offered once stay on offer. */
export const getPersistedTipOptions = (
  persisted: readonly number[] | null | undefined,
  selectedIds: readonly string[],
  options: readonly TippedOption[],
  showDefaults: boolean,
) => persisted ?? getAvailableTipOptionsForBoostModal(selectedIds, options, showDefaults);
