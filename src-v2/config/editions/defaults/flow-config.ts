type RidePreferenceId = 'pet' | 'business' | 'transit' | 'autoAssign';

interface RidePreferenceSetting {
  /** Whether the rider may change it. */
  enabled?: boolean;
  defaultValue?: boolean;
}

export interface RouteTagBadge {
  enabled?: boolean;
  label?: string;
  icon?: string;
}

/** What riders can do, and the numbers behind it. */
export const flowConfig = {
  // Sign-in and onboarding
  skipOnboardingCarousel: false,
  skipProfileOnboarding: false,
  enableGoogleLogin: false,
  enableAppleLogin: false,
  enableEmailLogin: false,
  defaultCountry: 'IN',
  /** When set, the e-mail field also takes phone numbers; `email` refuses a blank entry. */
  emailOrMobileValidation: undefined as { email?: boolean } | undefined,
  enableRememberedLogin: false,
  enableCommsConsent: false,
  autoAcceptLegalPolicies: false,

  // Home, places and search
  enable_ride_hailing: true,
  enableGlimraInAppPopup: false,
  enableNewHomeScreenForUlvo: false,
  addressParsingVersion: 'v1',
  callDestinationsV4API: false,
  resolvePlaceViaPlaceDetails: false,
  useGeoCoder: false,
  enableAutocompleteSessionToken: false,
  maxFrequentVisitedDestinations: 5,
  locationMemoryConfig: {
    enabled: false,
    recentSearches: false,
    suggestions: false,
    favourites: false,
    debugLogs: false,
    /** A new value empties the rider's location memory once. */
    resetLocationMemoryCacheKey: undefined as string | undefined,
  },
  mapsLinkConfig: {
    enabled: false,
    promotionEnabled: false,
    resolveShortLinks: false,
    shortLinkTimeoutMs: 5000,
    searchPlaceNameFallback: false,
    hosts: {
      maps: 'google',
      short: ['maps.app.goo.gl'],
      generalShort: 'goo.gl',
      consent: 'consent.google.com',
    },
  },
  enableMapSnapshot: false,
  ridePreferences: {} as Partial<Record<RidePreferenceId, RidePreferenceSetting>>,
  businessProfileConfig: {
    pollingTime: 5000,
    maxPollTimeout: 1_800_000,
    showNewTag: false,
    enableBusinessProfile: false,
    /** Service tiers in the order in which business rides list them. */
    businessEstimatedOrder: [] as string[],
  },

  // Booking and ride
  slideToConfirmRide: false,
  enableEditDestinationForOtpRide: false,
  customPickupConfig: { enabled: false },
  enableSilentReallocation: false,
  /** Riders may ask for a nearer driver, whose booking then takes the place of theirs. */
  enableBetterDriverSearch: false,
  showAutoTripStartedLottie: false,
  /** The driver's road is orange and red where the route service reports slow traffic. */
  enableRouteTrafficColors: true,
  fleetEngineConfig: { enabled: false, animationDurationMs: 1000 },
  /** The ride screen has a button that sends others a link to follow the ride. */
  enableShareRide: true,
  /**
   * Emergency contacts follow rides in the app, all of them or those at night without being asked each time.
   */
  enableFollowRide: true,
  shareReferralLink: false,
  /**
   * The notice about shared numbers shows on the first `consecutiveRides` rides, then on `spacedRides` more,
   * each after a gap of `gapRides`.
   */
  shareNumberNoticeConfig: { consecutiveRides: 2, spacedRides: 3, gapRides: 2 },
  enableFemaleRotatingText: false,
  notificationPreferencesConfig: {
    enabled: false,
    showOnLookingForRides: false,
    playSoundToggleEnabled: false,
    blanketPushOptOutEnabled: false,
  },

  // After the ride, payments and offers
  maxTipAmount: 1000,
  maxTipDigitLength: 3,
  enableSuveloFundraising: false,
  enableFirstRideCashback: false,
  /** "ferrox" chooses the document design of receipts. */
  invoiceFormat: 'classic',
  /** Ride invoices come as PDFs from the backend's finance service. */
  enableFinanceInvoicePdf: false,
  defaultTimeFormate: '12h' as '12h' | '24h',
  showReviewPrePrompt: false,
  tovikChatSupport: { enabled: false },

  // Public transport
  metroBookingEnable: true,
  multimodalTrackWithoutBooking: false,
  showCostInMultimodal: true,
  ticketCancelFlowConfig: { metroCancelEnable: false, busCancelEnable: false },
  busTicketActivationFlow: false,
  /** Only a journey that is followed can book its rides, and lead from one to the next. */
  enableLiveTracking: true,
  shuttleTicketUIV2: false,
  shuttleRouteTagBadges: {} as Record<string, RouteTagBadge>,
  shuttleStopPlotRadiusMeters: 3000,
  enablePremiumBusDataRefetch: false,
  showSourceStopEtaPremiumBus: false,
  offsetPremiumBusScheduleTime: false,
  premiumBusSpotBookingWindowSecs: 0,
  premiumBusEtaFallbackStaleAfterSecs: undefined as number | undefined,
  busTrackingConfig: { refreshBookedBusLeg: false, nearbyRowPollIntervalMs: 10_000 },
  nearByBusConfig: {
    enableStopsToggle: false,
    homeScreenSnapPoints: [] as (number | string)[],
    /** Metres. */
    nearbyBusCircleRadius: 1000,
    // At each zoom, most phones show the whole circle.
    defaultZoom: 14.3,
    zoomInLevel: 14.5,
    zoomOutLevel: 14,
    busCountThreshold: 5,
    highBusCountThreshold: 10,
    highBusCountZoomLevel: 14.7,
  },
};

export const flowMigration = {
  lookingForRidesV2Enabled: false,
  /** The entry points of bus tracking that open its second design. */
  busTrackingV2Flows: [] as ('route' | 'stop' | 'premium' | 'postBooking' | 'inline')[],
};
