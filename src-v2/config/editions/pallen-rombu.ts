import { pallenRombu } from './app-logos';
import { withFullService } from './full-service';

/** Rides, buses and trains on one home. */
export const pallenRombuConfig = withFullService({
  appType: 'multimodal',
  constants: {
    websiteLink: 'https://www.pallenrombu.example/',
    termsAndConditionLink: 'https://www.pallenrombu.example/terms',
    privacyPolicyLink: 'https://www.pallenrombu.example/privacy',
  },
  merchantData: { initialCoordinate: { latitude: 20.2961, longitude: 85.8245 } },
  traits: {
    ticketShowsBusCode: false,
    paymentPageShowsFare: true,
    invitation: { city: 'Bhubneshwar', logo: 'zv_app_pallen_logo' },
  },
  textConfig: { appReadableName: 'Pallen Rombu', appId: 'in.pallenrombu.rider' },
  assets: { appLogoUri: 'zv_ic_pallen_rombu_logo', appLogoB64: pallenRombu },
});
