import type { EventName } from '@/app/analytics/event-names';

/**
 * The company behind the edition, as the backend and the payment SDK know it, and what is logged or stored
 * for it.
 */
export const merchantData = {
  /**
   * Where maps start while the rider's position is unknown: Amsterdam, as Corvane
   * alone has no point of its own.
   */
  initialCoordinate: { latitude: 52.3731, longitude: 4.8925 },
  merchantAndClientConfig: {
    sdkMid: 'rombu',
    mobilityMid: 'ROMBU',
    clientId: 'rombu_rider',
    vantaUpiIssuingPsp: undefined as string | undefined,
  },
  /** Logged when the rider has completed a first ride; a missing one isn't logged. */
  firstRideCompletedEvents: {
    /** The event itself, then its seven-day and thirty-day forms. */
    firstRideComplete: [] as EventName[],
    firstCabRideComplete: undefined as EventName | undefined,
    firstAutoRideComplete: undefined as EventName | undefined,
    firstBikeRideComplete: undefined as EventName | undefined,
  },
  /** Stored with orders of place and event tickets. */
  paymentSource: undefined as 'RombuDuzarTicketing' | undefined,
  paymentGatewayReferenceId: undefined as string | undefined,
};

/** Links and fixed values. */
export const constants = {
  /** Ends in "/": paths are put behind it. */
  websiteLink: 'https://www.rombu.example/',
  termsAndConditionLink: 'https://www.rombu.example/terms',
  privacyPolicyLink: 'https://www.rombu.example/privacy',
  /** Public live statistics; empty for none. */
  openDataDashboardLink: '',
  assetDomain: undefined as string | undefined,
  /** Names of metro lines by their colour. */
  metroLineColorNames: {} as Record<string, string>,
  /** How long a call to the backend may take. */
  apiTimeoutMs: 30_000,
  fundraising: { timeoutMs: 20_000, goalsRetries: 2, tipIntentRetries: 2 },
};
