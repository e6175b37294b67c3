import { builtEdition } from '@/app/session/app-names';
import { builtInRecordOf } from '../editions/trait-of';
import { everyCity } from './cities';

const DEFAULT_REMOTE_CONFIG_VERSION = '79c640ab82b4';

const flags = {
  /** Sent with every call to the backend. */
  version: DEFAULT_REMOTE_CONFIG_VERSION,

  // Home and search
  enableLocationUnserviceable: true,
  enableGreeting: true,
  enableLiveDashBoard: false,
  enableMultimodal: true,
  enableSourceStopsSlicing: false,
  estimateCardsPositionConfig: { velkaTransitPosition: 1, bookAnyPosition: 0, ambulanceServicePosition: 0 },
  showBetaTag: false,
  transitOptions: { showMoreRoutes: true, showPublicTransitPreferences: true },
  showPublicTransportAboveEstimates: false,
  showSeparateVelkaTransit: false,
  showVelkaTransitOnTop: false,
  appUpdateMethod: 'ignore_update' as 'force_update' | 'ignore_update' | 'flexible_update',
  /** Milliseconds. */
  slowNetworkToastThreshHold: 5000,

  // Sign-in and account
  enableTrueCaller: false,
  enableWhatsappOTPLogin: false,
  enableDeleteAccountFlow: true,

  // Booking
  preSelectedSmartTip: false,
  estimatesTipEnabled: true,
  lookingForRidesTipEnabled: true,
  enableTipDuringRide: true,
  enableTipPostRide: true,
  predefinedTipAmounts: [10, 20, 30],
  shouldShowDefaultTips: true,
  /** Milliseconds. */
  editTipOrVehicleButtonDisableThreshold: 15_000,
  /** Milliseconds of search. */
  boostedSearchModalOpenTime: 60_000,
  enablePickupInstructions: true,
  enablePickupInstructionsNewPill: false,
  pickupInstructionsMaxEditCount: 3,
  pickupInstructionsCharLimit: 250,
  /** Seconds. */
  audioRecordingTimeLimit: 15,
  enablePetRide: true,

  // The ride
  enableAddStop: true,
  toggleQRtoOtpFlow: false,
  enableDriverFavourite: true,
  enableDuringRideFeedback: true,
  enableChangeServiceTierInTripDetails: true,
  enableChatImageUpload: false,
  enableFindAnotherDriver: true,
  /** Metres between the driver and the pickup. */
  pickupThresholdForReallocation: 500,
  enableDriverPickupETA: true,
  /** Minutes. */
  maxDriverPickupETA: 30,
  maxDriverPickupEtaToShow: 30,
  /** Read by nothing: what a cancellation costs is always told before. */
  enableCancellationCharges: false,
  customerCancellationConfig: {
    cancellationStaggerPct: 100,
    img_c: 'zv_ic_cancel_ride',
    img_auto: 'zv_ic_cancel_ride_auto',
    img_bike: 'zv_ic_cancel_ride_bike',
    img_cab: 'zv_ic_cancel_ride_cab',
  },
  feedbackPendingExpiryTimeInMs: 24 * 60 * 60 * 1000,

  // Public transport
  multimodalTicketConfig: { dynamicRefresh: false, refreshTime: 30_000 },
  /** Minutes. */
  toleranceForGroupingTimeSegments: 2,
  bufferMinutesForCurrentSegment: 5,
  /** Milliseconds. */
  identifyBusPollingTime: 10_000,
  maxSuggestedNearbyBuses: 5,
  /** Milliseconds. */
  singleModeBusSearchBarAnimationDuration: 300,
  showNearbyBusInOtpFlow: true,
  showTrainDetailInMyRides: true,
  passEnabled: true,
  passRenewalDaysBeforeExpiry: 3,
  autoActivatePass: false,
  busPassDefaultActiveTabToday: { enable: false, busPassDefaultActiveTabToday: false },

  // Payments
  enableVantaUPI: false,
  enableQuickPay: false,
  enableStripePayments: false,
  enableStripeLiveAccount: false,
  stripeDefaultBillingCountry: 'NL',
  enablePaymentLatencyLogs: false,
};

/** What remote records may carry beside the flags above. */
interface FurtherFlags {
  availablePassesCacheExpiryDays?: number;
  enableKaptureBotChat?: boolean;
  /** Points. */
  metroQrSize?: number;
  showInsurancePolicy?: boolean;
  /** A video that introduces something when the app starts. */
  appLaunchVideoPopupConfig?: Record<string, unknown>;
  velkaTransitServicePopupConfig?: { skipBottomSheet?: boolean } & Record<string, unknown>;
  reviewPromptConfig?: {
    minDaysBetweenPrompts?: number;
    minDaysAfterNegativeExperience?: number;
    minTicketCount?: number;
  };
  /** The booking flow by vehicle type. */
  transitBookingFlow?: { METRO?: string; SUBWAY?: string; BUS?: string };
}

export type NewFeatureFlags = typeof flags & FurtherFlags;

/** Where rides are paid in euros. The greeting over the map is an auto-rickshaw, which only India has. */
const inEuros = { ...flags, predefinedTipAmounts: [1, 2, 5], enableGreeting: false };

export const defaultNewFeatureFlags = everyCity<NewFeatureFlags>(flags, {
  default: builtInRecordOf(builtEdition).textConfig?.currencySymbol === '€' ? inEuros : flags,
  amsterdam: inEuros,
  helsinki: inEuros,
  turku: inEuros,
  tampere: inEuros,
  paris: inEuros,
});
