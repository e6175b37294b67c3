/*
 * Defines cancellation reasons that carry their own city rule, with a built-in list of one.
 */
import type { CityRule } from '../city-rule';

/**
 * Each key equals its value, because the type below is taken from the keys.
 */
const DynamicCancellationTranslationKey = {
  DRIVER_DEMANDED_EXTRA: 'DRIVER_DEMANDED_EXTRA',
  DRIVER_DENIED_DUTY: 'DRIVER_DENIED_DUTY',
  FOUND_BETTER_PRICE: 'FOUND_BETTER_PRICE',
} as const;
type DynamicCancellationTranslationKey = keyof typeof DynamicCancellationTranslationKey;

export interface DynamicCancellationReason {
  code: string;
  icon: string;
  translationKey: DynamicCancellationTranslationKey;
  visibility: CityRule;
}

/**
 * An include rule with an empty list admits no city, so this reason is hidden by default.
 */
export const defaultDynamicCancellationReasonsConfig: { reasons: DynamicCancellationReason[] } = {
  reasons: [
    {
      code: 'DRIVER_DEMANDED_EXTRA',
      icon: 'DriverCharginExtra',
      translationKey: DynamicCancellationTranslationKey.DRIVER_DEMANDED_EXTRA,
      visibility: { type: 'include', cities: [] },
    },
  ],
};
