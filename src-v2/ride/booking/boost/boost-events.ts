/*
 * Logs what riders do with a boost draft. Two counters at module level outlive any component and
 * are shared by all callers; each change raises one, and a press of the boost button reports and
 * clears both.
 */
import { logPrefixEvent } from '@/app/analytics/click-events';
import { logEvent } from '@/app/analytics/log-event';
import { cleverTapAnalytics } from '@/app/analytics/services/clever-tap';
import { logger } from '@/app/log/logger';
import { CURRENCY_SYMBOL } from '@/config/running-edition';

/** How often the rider has changed the draft since the last press of the boost button. */
const changes = { tipChange: 0, variantChange: 0 };

export function logTipChange() {
  changes.tipChange++;
  logEvent('TIP_CHANGE', undefined, ['Firebase']);
}

export function logVariantChange() {
  changes.variantChange++;
  logEvent('VARIANT_CHANGE', undefined, ['Firebase']);
}

export function logBoostPress(tipBefore?: number) {
  // Has to be built before the counters are cleared. Two tip changes and one vehicle change give
  // "2_tip_1_variant".
  const boostType = `${changes.tipChange}_tip_${changes.variantChange}_variant`;
  logPrefixEvent('VR_BOOST_SEARCH', 'triggered', { boostType }, ['Firebase']);
  changes.tipChange = 0;
  changes.variantChange = 0;
  cleverTapAnalytics.logEvent(tipBefore ? 'vr_tip_added' : 'vr_no_tip_added');
}

export function logTippedSearch(tipBefore: number | undefined, tierNames: readonly (string | undefined)[]) {
  // Without a tip, or with a tip of 0, nothing is logged.
  if (!tipBefore) return;
  // Used in the debug line and also as the property name of the event, so that name varies with
  // the currency.
  const amount = `Tip amount (${CURRENCY_SYMBOL.value})`;
  logger.logDebug(`${amount}': ${tipBefore} and Vehicle Variants: ${tierNames.join(',')}`, 'BookingFlow');
  cleverTapAnalytics.logEvent('vr_user_tip_search', { [amount]: tipBefore });
}
