import type { RouteProp } from '@react-navigation/native';

type OnboardingParams = {
  LoginScreen: { prefillMobileNumber?: string; sessionExpired?: boolean } | undefined;
  OTPVerification: { authId: string; mobileNumber: string; mobileCountryCode: string };
  UpdateProfile: { preFillName?: string; preFillEmail?: string } | undefined;
};

declare global {
  namespace ReactNavigation {
    interface RootParamList extends OnboardingParams {}
  }
}

export type OnboardingRoute<Name extends keyof OnboardingParams> = RouteProp<OnboardingParams, Name>;
