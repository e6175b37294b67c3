/*
 * Decides whether an amount deserves a warning and holds the words for it. `warningLevelOf` turns
 * an amount into a level, and a `WarningKeys` record turns that level into a text. Tips and other
 * amounts can so share the thresholds and differ only in wording.
 */
import { defineTexts } from '@/i18n/define-texts';
import type { TextKey } from '@/i18n/english';

export const amountTexts = defineTexts({
  AddAmount: 'Add amount',
  OneHundredPercentOfTheAmountGoesDirectlyToDrivers: '100% of the amount goes directly to your driver.',
  CustomAmountInput: 'Custom amount input',
  RupeeSymbol: 'Rupee symbol',
  TheTipLooksALittleOnTheHigherSideMaybeGiveItACheckButHeyDriversDoLoveAGoodTip:
    'The tip looks a little on the higher side. Maybe give it a check, but hey, drivers do love a good tip!',
  ThatSQuiteAHighTipJustMakingSureItsIntentional:
    'That’s quite a high tip. Just making sure it’s intentional.',
  ThatTipSeemsABitTooHighPleaseAdjustItToContinue:
    'That tip seems a bit too high. Please adjust it to continue.',
  TheAmountLooksALittleOnTheHigherSideMaybeGiveItAQuickCheck:
    'The amount looks a little on the higher side. Maybe give it a quick check.',
  ThatSQuiteAHighAmountJustMakingSureItsIntentional:
    'That’s quite a high amount. Just making sure it’s intentional.',
  ThatAmountSeemsABitTooHighPleaseAdjustItToContinue:
    'That amount seems a bit too high. Please adjust it to continue.',
});

type WarningLevel = 'high' | 'veryHigh' | 'tooHigh';
/**
 * Being a full record, it makes the type checker refuse a set that lacks a level.
 */
export type WarningKeys = Record<WarningLevel, TextKey>;

export const TIP_WARNING_KEYS: WarningKeys = {
  high: amountTexts.TheTipLooksALittleOnTheHigherSideMaybeGiveItACheckButHeyDriversDoLoveAGoodTip,
  veryHigh: amountTexts.ThatSQuiteAHighTipJustMakingSureItsIntentional,
  tooHigh: amountTexts.ThatTipSeemsABitTooHighPleaseAdjustItToContinue,
};

/**
 * The same three levels, in words that don't mention a tip.
 */
export const AMOUNT_WARNING_KEYS: WarningKeys = {
  high: amountTexts.TheAmountLooksALittleOnTheHigherSideMaybeGiveItAQuickCheck,
  veryHigh: amountTexts.ThatSQuiteAHighAmountJustMakingSureItsIntentional,
  tooHigh: amountTexts.ThatAmountSeemsABitTooHighPleaseAdjustItToContinue,
};

/**
 * Each number is the lowest amount of its level: 25 is already high, 24.99 is not.
 */
const euroThresholds = { high: 25, veryHigh: 50, tooHigh: 100 };
const rupeeThresholds = { high: 200, veryHigh: 300, tooHigh: 500 };

/** How likely an amount is a typing mistake: the highest threshold that it reaches, or nothing. */
export function warningLevelOf(amount: number, currencySymbol: string): WarningLevel | undefined {
  // Any symbol but '€' is measured by the rupee thresholds.
  const thresholds = currencySymbol === '€' ? euroThresholds : rupeeThresholds;
  // The highest level has to come first, because `find` stops at the first match. 350 rupees miss
  // 500 but reach 300 and give 'veryHigh'; in the opposite order they would give 'high'.
  return (['tooHigh', 'veryHigh', 'high'] as const).find(level => amount >= thresholds[level]);
}
