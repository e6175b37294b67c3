import { druskTabsConfig } from '../remote-defaults/screens/tab-screens';
import { teravin } from './app-logos';
import { withFullService } from './full-service';

/** The edition of a transport authority: public transport first. */
export const ulvoConfig = withFullService({
  appType: 'multimodal',
  constants: {
    websiteLink: 'https://www.teravin.example/',
    termsAndConditionLink: 'https://www.teravin.example/terms',
    privacyPolicyLink: 'https://www.teravin.example/privacy',
  },
  merchantData: { initialCoordinate: { latitude: 13.0827, longitude: 80.2707 } },
  traits: {
    keepsChosenLanguage: true,
    languagesOfCity: 'chennai',
    tabs: druskTabsConfig.tabs,
    partySharesMetroCode: true,
    hasUsualOfferSteps: true,
    invitation: { city: 'Bangalore', logo: 'zv_app_ulvo_logo' },
  },
  textConfig: { appReadableName: 'Teravin', appId: 'in.teravin.rider' },
  flowConfig: { enableNewHomeScreenForUlvo: true, busTicketActivationFlow: true },
  uiConfig: {
    passTabEnabled: true,
    showOtpBusButton: true,
    druskHomeTransitOptions: ['Bus', 'Metro', 'Train', 'Auto', 'Premium', 'DavoBus', 'Pass', 'MetroPass'],
  },
  assets: { appLogoUri: 'zv_ic_teravin_logo', appLogoB64: teravin },
});
