import { selectUserProfile } from '@/app/rider/user-selectors';
import type { AppState } from '@/app/store/store';
import { selectCityConfig } from '@/config/selectors';
import { transformLanguage } from '@/i18n/languages';
import { getTranslationString } from '@/i18n/translate';
import { overlayTexts } from './overlay-texts';

/** By short language code. */
export interface BannerTexts {
  title?: Record<string, string>;
  description?: Record<string, string>;
}

const builtIn = {
  title: overlayTexts.HighCancellationRate,
  description: overlayTexts.AvoidCancelling,
};

/** The text in the rider's language, else in English. */
export function bannerText(texts: BannerTexts | undefined, field: keyof typeof builtIn, language?: string) {
  const byLanguage = texts?.[field];
  return (
    byLanguage?.[language ? transformLanguage(language) : 'en'] ||
    byLanguage?.en ||
    getTranslationString(builtIn[field])
  );
}

/** Whether the rider cancels as often as the city warns of. Both rates are in per cent. */
export function selectCancelsOften(state: AppState): boolean {
  const { showBanner, percentage } = selectCityConfig(state, 'customer_cancellation_banner_threshold');
  return showBanner && (selectUserProfile(state)?.cancellationRate ?? -1) >= percentage;
}
