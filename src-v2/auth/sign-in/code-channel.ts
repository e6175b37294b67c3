import type { AppState } from '@/app/store/store';
import type { Country } from '@/config/countries';
import { selectAppConfig, selectNewFeatureFlags } from '@/config/selectors';
import type { CodeChannel } from '../onboarding-routes';

/**
 * How a code reaches the phones of a country: by SMS where it can, else by
 * WhatsApp where that is switched on.
 */
export function codeChannelFor({ code }: Country, state: AppState): CodeChannel | undefined {
  if (selectAppConfig(state).enabledCountryConfigs.otpSupportedCountries.includes(code)) return 'SMS';
  return selectNewFeatureFlags(state).enableWhatsappOTPLogin ? 'WHATSAPP' : undefined;
}
