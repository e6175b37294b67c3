export interface OnboardingSlide {
  image: { uri: string };
  title: string;
  description: string;
}

export interface PremiumBusTicketConfig {
  icon?: string;
  text?: string;
  showManageBooking?: boolean;
  showManageBookingRules?: boolean;
  applyCheckInWindow?: boolean;
  checkInWindowSecs?: number;
  enableReschedule?: boolean;
  rescheduleAllowDifferentRouteCode?: boolean;
  rescheduleMaxDaysAhead?: number;
  rescheduleShowCurrentTrip?: boolean;
}

type OptoutChannel = 'sms' | 'push' | 'whatsapp' | 'email';

/** Settings of single screens. */
export const screenConfig = {
  gettingStartedCarouselScreenConfig: {
    /** Empty for the carousel's own slides. */
    gettingStartedCarousalConfig: [] as OnboardingSlide[],
    showCenteredGetStartedButton: false,
    showLanguageSelection: false,
  },
  eventScreenConfig: { showAllTicketButton: false, transparentBgLogo: '' },
  ticketScreenConfig: {
    /** Each with its title in the regional language. */
    busTicketText: { headerTitle: 'Bus Ticket', regionalTitle: '' },
    metroTicketText: { headerTitle: 'Metro Ticket', regionalTitle: '' },
    subwayTicketText: { headerTitle: 'Train Ticket', regionalTitle: '' },
    comboTicket: { headerTitle: 'Transit Ticket', regionalTitle: '' },
    footerRegionalText: '',
    busQrPosition: 'top' as 'top' | 'bottom',
    showTicketHeader: false,
    PremiumBusTicketConfig: {} as PremiumBusTicketConfig,
  },
  reviewAndFeedbackScreenConfig: {
    showRideEndThankYouScreen: false,
    feedbackScreenType: 'default' as 'share-type' | 'default',
    feedbackScreenVariant: 'classic' as 'classic' | 'ferrox',
    rideCompleteBgUri: 'zv_ic_ride_completed_bg',
    showLogoAtThankYouScreen: false,
  },
  singleModeSearchScreenConfig: { showEditPencil: false, showInputGroupDirection: false },
  /** The rows of the profile tab in three groups. */
  profileTab: {
    primaryOptions: ['businessProfile', 'favourites', 'preferences', 'paymentManagement'],
    secondaryOptions: [] as string[],
    /** Cashback is paid to the UPI ID that riders enter under their offers and earnings. */
    tertiaryOptions: ['offersAndEarnings', 'referAndInvite', 'about', 'language', 'logout'],
    languageIconType: 'default',
  },
  helpAndSupport: {
    helpAndSupportTopicList: [] as string[],
    /** Empty for no phone support. */
    DUVSupportNumber: '',
  },
  /** Nothing is promised until `youGet` and `theyGet` say how much. */
  referralPayoutConfig: {
    enable: true,
    youGet: 0,
    theyGet: 0,
    coverImage: 'zv_ic_referral_cover',
    modalImage: 'zv_ic_referral_modal',
    termsLink: '',
  },
  settingsScreen: { optoutChannels: [] as OptoutChannel[] },
};
