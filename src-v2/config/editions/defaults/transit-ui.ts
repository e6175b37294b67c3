type UpiBannerScreen = 'journey_info' | 'bus_otp' | 'single_mode_bus' | 'home';

/** Public transport, passes and tickets. */
export const transitUi = {
  includeAutoFareInTransitFare: false,
  maxTicketsPerBooking: { default: 6, infoText: { value: 'MetroTicketsPurchaseLimit', cityName: '' } },
  passTabEnabled: false,
  defaultToPassTabForPassHolders: false,
  enableInAppUpiBanner: false,
  /** Days that a closed banner stays away. */
  inAppUpiBannerCooldownDays: 7,
  inAppUpiBannerScreens: [] as UpiBannerScreen[],
  recentBookingsCacheConfig: { maxCachedBookingsPerVehicleType: 5, ttlMs: 24 * 60 * 60 * 1000 },
  /** On from the start, because the schema of remote records has no field to switch it. */
  enableQuickTripCard: true,
  quickTripConfig: {
    /** Hours of the day; the end doesn't belong to the window. */
    morningWindow: { startHour: 4, endHour: 12 },
    /** Begins at noon, so that afternoon trips come back too. */
    eveningWindow: { startHour: 12, endHour: 24 },
    minRepeatCount: 2,
    maxSuggestions: 3,
    maxEntriesPerVariant: 50,
    geohashPrecision: 6,
    nextTripEtaMaxMinutes: 60,
  },
  homeScreenTransitModes: ['Bus', 'Metro', 'Train', 'Taxi'],
  druskHomeTransitOptions: [] as string[],
  zazaFleetNumbers: [] as string[],
  /** Letters on the bus-code keypad; the second list goes first where it is set. */
  otpKeypadCharacters: '',
  otpKeypadCharactersV2: '',
  showOtpBusButton: false,
  showTicketLabelInTransitInfoCard: false,
  showConductorLottieInJourneyInfo: false,
  showMapFallback: false,
  enableLiveActivity: false,
  hideAddressShimmer: false,
  hideMaskedAnimatingIcon: false,
  hideVehicleNextArrivalAndValidityDetails: false,
  hideNextAvailableBusesInfo: false,
  hideRepeatBookings: false,
};
