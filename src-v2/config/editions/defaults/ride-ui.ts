import type { CarouselBannerConfig } from '../../remote-defaults/screens/home-sections';
import { type Pledge, SAFETY_PLEDGE_VELKA_ROMBU } from '../pledges';

type Design = 'classic' | 'modern';
export type CallOption = 'IN_APP' | 'ANONYMOUS' | 'DIRECT';
export type RideStartSection =
  | 'sharedRide'
  | 'driverCard'
  | 'rideFeedback'
  | 'numberConsent'
  | 'fundraisingBanner'
  | 'fareCard'
  | 'popupBanner'
  | 'shareTripSection'
  | 'tipCard';

interface WaitingTimerStage {
  atProgress: number;
  ringColor: string;
  fillColor: string;
  bgColor: string;
  textColor?: string;
}

interface ExtraFareLine {
  title: string;
  key: string;
  amountText: string;
  extraDetail: string;
  extraOrder: number;
}

/** Booking, the ride screen and what follows the ride. */
export const rideUi = {
  /** On from the start, because the schema of remote records has no field to switch it. */
  enableScheduledRides: true,
  scheduleRideConfig: {
    oneWay: { minLeadMinutes: 30, maxLeadDays: 7 },
    /** With `scheduleOnly` a ride always has a pickup time, also when the rider chose none. */
    rental: { minLeadMinutes: 30, maxLeadDays: 7, scheduleOnly: false },
    intercity: { minLeadMinutes: 120, maxLeadDays: 30, scheduleOnly: false },
  },
  enableLegacyIntercityCheck: false,
  /** The design of the choice of ride. */
  estimatesVariant: 'classic' as 'classic' | 'ferrox',
  rateCardConfig: {
    rateCardTitle: 'normal',
    /** The fare rows that show; without a list all of them do. */
    rateCardVisibleKeys: undefined as string[] | undefined,
  },
  extraFareDetail: [] as ExtraFareLine[],
  rideConfirmedVariants: {
    driverCard: 'classic' as Design,
    driverProfile: 'classic' as Design,
    fareCard: 'classic' as Design,
    otp: 'classic' as Design,
    waitingTimer: 'classic' as Design,
    sharedRide: 'classic' as Design,
    tripStartedPill: 'classic' as Design,
    floatingAvatar: 'classic' as Design,
    tripDetailsSheet: 'classic' as Design,
    safetyCentre: 'classic' as 'classic' | 'ferrox',
    waitingTimerConfig: {
      thresholdSec: 180,
      iconSize: 48,
      ringWidth: 4,
      defaultTextColor: '#14171F',
      colorStages: [
        { atProgress: 0, ringColor: '#14A255', fillColor: '#EAF6EE', bgColor: '#BFE2CB' },
        { atProgress: 0.6, ringColor: '#FBA704', fillColor: '#FFFAF1', bgColor: '#FFECC6' },
        {
          atProgress: 0.85,
          ringColor: '#EA4848',
          fillColor: '#FFEDED',
          bgColor: '#FFEDED',
          textColor: '#EA4848',
        },
      ] as WaitingTimerStage[],
    },
    rideStartSectionOrder: [
      'driverCard',
      'sharedRide',
      'numberConsent',
      'fundraisingBanner',
      'fareCard',
      'popupBanner',
      'shareTripSection',
      'tipCard',
      'rideFeedback',
    ] as RideStartSection[],
    /** Shows riders on board when they will arrive. */
    showDestinationEta: false,
  },
  callOptions: ['ANONYMOUS'] as CallOption[],
  enableRideUpgradeOverlay: false,
  enableAddStopAfterRide: false,
  showOtpCardAndSaintImage: true,
  promiseCardConfig: {
    pledgeConfig: SAFETY_PLEDGE_VELKA_ROMBU as Pledge,
    showCeo: true,
    signatoryName: '',
    config: { pledgeImages: { default: 'ic_driver_pledge', cab: '' } },
  },
  /** The women-driver tier. */
  teshvaliOmrunConfig: { learnMoreUrl: '', fullStoryUrl: '', showInfoCarousel: true },
  shareRideCardConfig: {
    shareRideGoldIconUri: 'zv_ic_share_ride_gold',
    shareLinks: { android: '', ios: '' },
  },
  safetyBanners: undefined as CarouselBannerConfig | undefined,
  supportCallFareProducts: { scheduled: [] as string[], instant: [] as string[] },
  /** Empty for no support line. */
  supportCallNumber: '',
  exportInvoiceDirectDownload: false,
  showMyRidesFilterAndExport: false,
  thankYouMsgRideEnd: false,
  enableRefundStatusTracking: false,
  licensePlateStyle: 'default',
  licensePlateCountryCode: 'IN',
};
