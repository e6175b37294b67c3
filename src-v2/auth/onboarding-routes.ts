import type { RouteProp } from '@react-navigation/native';

export type CodeChannel = 'SMS' | 'WHATSAPP';

/** What is known of a new rider before the profile form opens. */
export interface ProfilePrefill {
  preFillName?: string;
  preFillGender?: string;
  preFillEmail?: string;
  preFillMobileNumber?: string;
}

export type OnboardingParams = {
  GettingStartedCarousel: undefined;
  WelcomeBack: undefined;
  LoginScreen:
    | { emailEnabledLogin?: boolean; prefillMobileNumber?: string; sessionExpired?: boolean }
    | undefined;
  /** Either the e-mail address or the phone number is empty. */
  OTPVerification: {
    authId: string;
    email: string;
    phoneNumber: string;
    mobileCountryCode: string;
    otpChannel?: CodeChannel;
    commsConsent?: boolean;
  };
  LegalPreLoginViewer: { titleKey: string; url: string };
  UpdateProfile: ProfilePrefill | undefined;
};

declare global {
  namespace ReactNavigation {
    interface RootParamList extends OnboardingParams {}
  }
}

export type OnboardingRoute<Name extends keyof OnboardingParams> = RouteProp<OnboardingParams, Name>;
