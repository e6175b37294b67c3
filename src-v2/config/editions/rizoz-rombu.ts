/*
 * Describes the Rizoz Rombu edition, a ride-hailing app whose map starts in Hyderabad, as one
 * layer for all cities.
 */
import type { AppConfigLayer, EditionConfig } from './app-config';
import { rizozRombu } from './app-logos';
import { firstRideEvents } from './first-ride-events';

/**
 * The prefix 'DR' gives DR_USER_FIRST_RIDE_COMPLETED with its _7D and _30D forms, and
 * DR_CAB_FIRSTRIDE with its auto and bike forms.
 */
const rizozRombuDefaultConfig: AppConfigLayer = {
  appType: 'ride-hailing',
  constants: {
    websiteLink: 'https://www.rizozrombu.example/',
    termsAndConditionLink: 'https://www.rizozrombu.example/terms',
    privacyPolicyLink: 'https://www.rizozrombu.example/privacy',
    openDataDashboardLink: 'https://www.rizozrombu.example/open?cc=HYD',
  },
  merchantData: {
    initialCoordinate: { latitude: 17.4065, longitude: 78.4772 },
    firstRideCompletedEvents: firstRideEvents('DR'),
  },
  traits: { invitation: { city: 'Hyderabad', logo: 'zv_app_velka_rombu_logo' } },
  textConfig: {
    appReadableName: 'Rizoz Rombu',
    appId: 'in.rizozrombu.rider',
    homescreenFooterKey: 'HomescreenFooter_RizozRombu',
    corporateAddressDescriptionKey: 'CorporateAddressDescription_RizozRombu',
    appDescriptionKey: 'appDescription_RizozRombu',
  },
  flowConfig: { enableGlimraInAppPopup: true },
  assets: { appLogoUri: 'zv_ic_dr_logo', redBusBannerUri: 'zv_ic_dr_redbus', appLogoB64: rizozRombu },
};

/**
 * Not wrapped in `withFullService`, so those switches aren't turned on here: a feature keeps its
 * common value unless the layer above names it.
 */
export const rizozRombuConfig: EditionConfig = { default: rizozRombuDefaultConfig };
