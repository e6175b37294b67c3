/*
 * Derives what a new contact starts with from the configuration and the current design. Sharing is
 * on as soon as either of them asks for it; the home code serves numbers written without one.
 */
import { use } from 'react';
import { useAppSelector } from '@/app/store/hooks';
import { offeredCountries } from '@/auth/sign-in/offered-countries';
import { selectAppConfig } from '@/config/selectors';
import { CurrentDesign } from '../setup-design';
import type { ContactDefaults } from './phone-contacts';

export function useContactDefaults(): ContactDefaults {
  const { alwaysOffersSharing } = use(CurrentDesign);
  const appConfig = useAppSelector(selectAppConfig);
  return {
    homeCode: offeredCountries(appConfig).home.dialCode,
    shareOption:
      alwaysOffersSharing || appConfig.flowConfig.enableFollowRide ? 'ALWAYS_SHARE' : 'NEVER_SHARE',
  };
}
