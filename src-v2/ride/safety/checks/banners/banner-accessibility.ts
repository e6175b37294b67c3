/*
 * Gives each banner the words that a screen reader uses for it, apart from the title on screen.
 * `Banner` looks up the entry by id and takes it apart by position. Since the map is a full record
 * over the ids, a new `BannerId` doesn't compile until it has an entry here.
 */
import { defineTexts } from '@/i18n/define-texts';
import type { AnyTextKey } from '@/i18n/translate';
import type { BannerId } from './banner-configs';

/**
 * `Banner` translates these before it hands them over as plain strings, as accessibility props
 * take no text keys.
 */
const texts = defineTexts({
  AcBannerLabel: 'AC preference confirmation banner',
  AcBannerHint: 'Confirm if AC is set according to your preference or report an issue',
  AcReportBannerLabel: 'AC issue confirmation',
  AcReportBannerHint: 'Confirms if you want to report the AC issue',
  ExtraFareBannerLabel: 'Driver extra fare confirmation banner',
  ExtraFareBannerHint: 'Ask if the driver requested more fare than shown',
  ExtraFareReportBannerLabel: 'Extra fare confirmation',
  ExtraFareReportBannerHint: 'Confirms if you want to report the extra fare issue',
  CleanlinessBannerLabel: 'Vehicle cleanliness confirmation banner',
  CleanlinessBannerHint: 'Confirm if the vehicle is clean or report an issue',
  SorryBannerLabel: 'Action confirmation message',
  SorryBannerHint: 'Confirms your report has been received with options to undo',
  ThanksBannerLabel: 'Ride completion thank you message',
  ThanksBannerHint: 'Shows a thank you message after completing your ride',
  TollBannerLabel: 'Toll charges information banner',
  TollBannerHint: 'Shows information about toll charges included in fare',
  ParkingBannerLabel: 'Parking charges information banner',
  ParkingBannerHint: 'Shows information about parking charges included in fare',
  TollApartBannerLabel: 'Toll charges not included notification',
  TollApartBannerHint: 'Information about toll charges not being included in final fare',
  NonAcBannerLabel: 'Non AC ride confirmation',
  NonAcBannerHint: 'Information about your non AC ride selection',
});

/** All banners: those of `BannerId`, and two that no ride check leads to. */
export type AnyBannerId = BannerId | 'tollNotIncludedBanner' | 'nonAcBanner';

/**
 * Order matters, since `Banner` destructures by position. Leaving out the third entry means the
 * banner waits its turn: its live region is 'polite' instead of 'assertive'.
 */
type Spoken = readonly [label: AnyTextKey, hint: AnyTextKey, importanceLevel?: 'high'];

/**
 * One tuple for both apologies, so an edit changes what is said for the AC, cleanliness and extra
 * fare paths alike.
 */
const sorry: Spoken = [texts.SorryBannerLabel, texts.SorryBannerHint, 'high'];
/**
 * Stands for both thank-yous and, without 'high', doesn't cut off what is being read.
 */
const thanks: Spoken = [texts.ThanksBannerLabel, texts.ThanksBannerHint];
/**
 * Also used where parking is included along with the toll; parking alone has its own words.
 */
const toll: Spoken = [texts.TollBannerLabel, texts.TollBannerHint];

/** What a screen reader says of each banner. One of high importance interrupts it. */
export const bannerAccessibility: Record<AnyBannerId, Spoken> = {
  acPreferenceBanner: [texts.AcBannerLabel, texts.AcBannerHint],
  acPreferenceConfirmationBanner: [texts.AcReportBannerLabel, texts.AcReportBannerHint, 'high'],
  driverDemandExtraBanner: [texts.ExtraFareBannerLabel, texts.ExtraFareBannerHint],
  driverDemandExtraConfirmationBanner: [
    texts.ExtraFareReportBannerLabel,
    texts.ExtraFareReportBannerHint,
    'high',
  ],
  vehicleCleanlinessBanner: [texts.CleanlinessBannerLabel, texts.CleanlinessBannerHint],
  sorryActionBanner: sorry,
  sorryActionBannerExtraFare: sorry,
  thankyouRideBanner: thanks,
  thankyouRideBannerExtraFare: thanks,
  tollIncludedBanner: toll,
  tollAndParkingIncludedBanner: toll,
  parkingBanner: [texts.ParkingBannerLabel, texts.ParkingBannerHint],
  tollNotIncludedBanner: [texts.TollApartBannerLabel, texts.TollApartBannerHint],
  nonAcBanner: [texts.NonAcBannerLabel, texts.NonAcBannerHint],
};
