import { logger } from '@/app/log/logger';
import type { AppState } from '@/app/store/store';
import { selectAppConfig, selectSafetyHelplineNo } from '@/config/selectors';
import { showToast } from '@/design/toast/show-toast';
import { formatPhone } from '@/i18n/formats/format-phone';
import { dialer } from '@/platform/telephony/dialer';
import { safetyTexts } from '../safety-texts';

/** Opens the dialer with a number, at once. With `placesCall` the phone calls by itself where it may. */
export function dial(number: string | undefined, { placesCall = false } = {}) {
  const digits = formatPhone(number);
  if (!digits) return;
  (placesCall ? dialer.call(digits) : dialer.open(digits)).catch(error => {
    logger.error('Failed to open dialer:', error);
    showToast(safetyTexts.DialYourself, { args: [digits], tone: 'danger', durationMs: 10_000 });
  });
}

export const selectPoliceNumber = (state: AppState) => selectAppConfig(state).languageTextConfig.policeNumber;

/** The safety team's number, where the edition has one to call. */
export function selectSafetyLine(state: AppState): string | undefined {
  const { enableSafetyCall, safetyNumber } = selectSafetyHelplineNo(state);
  return (enableSafetyCall && safetyNumber) || undefined;
}
