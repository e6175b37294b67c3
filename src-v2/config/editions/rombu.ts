/*
 * Describes the Rombu edition, a ride-hailing app whose map starts in Delhi, as one layer for all
 * cities.
 */
import type { AppConfigLayer, EditionConfig } from './app-config';
import { rombu } from './app-logos';
import { firstRideEvents } from './first-ride-events';

/**
 * Names no website, terms or privacy link and no appId, so these are left to the common record
 * and, for links, the build. The prefix 'R' gives names such as R_CAB_FIRSTRIDE.
 */
const rombuDefaultConfig: AppConfigLayer = {
  appType: 'ride-hailing',
  constants: { openDataDashboardLink: 'https://www.rombu.example/open?cc=DEL' },
  merchantData: {
    initialCoordinate: { latitude: 28.7041, longitude: 77.1025 },
    firstRideCompletedEvents: firstRideEvents('R'),
  },
  traits: { invitation: { city: 'Delhi', logo: 'zv_app_velka_rombu_logo' } },
  textConfig: {
    appReadableName: 'Rombu',
    homescreenFooterKey: 'HomescreenFooter_Rombu',
    corporateAddressDescriptionKey: 'CorporateAddressDescription_Rombu',
    appDescriptionKey: 'appDescription_Rombu',
  },
  assets: { appLogoUri: 'zv_ic_rombu_logo', redBusBannerUri: 'zv_ic_rb_redbus', appLogoB64: rombu },
};

export const rombuConfig: EditionConfig = { default: rombuDefaultConfig };
