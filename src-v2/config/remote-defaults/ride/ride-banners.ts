/*
 * Decides in which cities each ride banner shows, using city rules, and supplies the settings and
 * texts of the cancellation banner by city.
 */
import { everyCity } from '../cities';
import type { CityRule } from '../city-rule';

/**
 * Excluding nobody admits everybody: admitsCity finds no city in the empty list and returns true.
 */
const everywhere: CityRule = { type: 'exclude', cities: [] };
/**
 * Called without cities, this would admit none.
 */
const onlyIn = (...cities: string[]): CityRule => ({ type: 'include', cities });

const gujarat = ['rajkot', 'somnath', 'dwarka', 'ahmedabad', 'surat', 'vadodara', 'jamnagar'];

/**
 * Showing a banner and raising a ticket are separate rules: chennai gets the extra-demand banner,
 * but only bangalore is listed for its ticket.
 */
export const defaultBannerPopupsConfig = {
  acPreferenceBannerConfig: everywhere,
  tollIncludedBannerConfig: everywhere,
  tollNotIncludedBannerConfig: everywhere,
  nonAcBannerConfig: everywhere,
  sorryActionBannerConfig: everywhere,
  thankyouRideBannerConfig: everywhere,
  tollAndParkingBannerConfig: everywhere,
  parkingBannerConfig: everywhere,
  driverDemandExtraBannerConfig: onlyIn('chennai', 'bangalore', 'kolkata'),
  vehicleCleanlinessBannerConfig: onlyIn('delhi', 'noida', 'gurugram', ...gujarat),
  /** Where the answer to a banner raises a support ticket. */
  bannerTicketCreationConfig: {
    extraFareTicketCreation: onlyIn('bangalore'),
    acPreferenceTicketCreation: onlyIn('bangalore'),
  },
};

export const defaultCancellationBannerConfig = everyCity({ showBanner: false, percentage: 100 });

/** Texts by short language code. */
type ByLanguage = Record<string, string>;

export const defaultCancellationBannerTexts = everyCity<{ title?: ByLanguage; description?: ByLanguage }>({
  title: { en: 'High cancellation rate!' },
  description: { en: 'Avoid cancelling to ensure uninterrupted service.' },
});
