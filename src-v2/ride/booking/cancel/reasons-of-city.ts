/*
 * Merges the reasons to cancel from the backend with those configured for a city into one list for
 * the rider to choose from.
 */
import { configManager } from '@/config/remote/config-manager';
import { defineTexts } from '@/i18n/define-texts';
import type { useTranslate } from '@/i18n/translate';
import { OTHER_REASON } from './cancel-assigned-ride';
import type { CancellationReasonEntity } from './cancellation-endpoints';

const texts = defineTexts({
  DRIVER_DEMANDED_EXTRA: 'The driver asked for more money',
  DRIVER_DENIED_DUTY: 'The driver refused the ride',
  FOUND_BETTER_PRICE: 'I found a better price',
});

/**
 * The backend's reasons, and those that the remote configuration adds in a city.
 * "Something else" stays the last.
 */
export function withReasonsOfCity(
  reasons: readonly CancellationReasonEntity[],
  city: string,
  t: ReturnType<typeof useTranslate>,
): CancellationReasonEntity[] {
  // A configured reason whose code the backend has sent, too, is dropped, so the backend's wording
  // and icon win.
  const added = configManager
    .getFilteredDynamicCancellationReasons(city)
    .filter(({ code }) => !reasons.some(reason => reason.code === code))
    .map(({ code, icon, translationKey }) => ({ code, iconUrl: icon, text: t(texts[translationKey]) }));
  const isLast = ({ code }: CancellationReasonEntity) => code === OTHER_REASON;
  // From the backend's A, `OTHER_REASON`, B and an added C this makes A, B, C, `OTHER_REASON`. The
  // arrays passed in stay unchanged.
  return [...reasons.filter(reason => !isLast(reason)), ...added, ...reasons.filter(isLast)];
}
