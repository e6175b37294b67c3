import { deepNestedMerge } from '../remote/deep-merge';
import type { AppConfigLayer, EditionConfig } from './app-config';

/**
 * The switches of all features that need nothing but the app and its backend. Our own editions have them on
 * from the start; the others get them with the starting values, which operators import into the remote
 * configuration.
 */
export const fullService = {
  flowConfig: {
    // Places and search
    locationMemoryConfig: { enabled: true, recentSearches: true, suggestions: true, favourites: true },
    mapsLinkConfig: {
      enabled: true,
      promotionEnabled: true,
      resolveShortLinks: true,
      searchPlaceNameFallback: true,
    },
    customPickupConfig: { enabled: true },
    businessProfileConfig: { enableBusinessProfile: true },

    // The ride
    enableSilentReallocation: true,
    enableBetterDriverSearch: true,
    fleetEngineConfig: { enabled: true },
    notificationPreferencesConfig: {
      enabled: true,
      showOnLookingForRides: true,
      playSoundToggleEnabled: true,
    },

    // Public transport
    enableMapSnapshot: true,
    ticketCancelFlowConfig: { metroCancelEnable: true, busCancelEnable: true },
    nearByBusConfig: { enableStopsToggle: true },
  },
  flowMigration: { busTrackingV2Flows: ['stop', 'premium'] },
  uiConfig: {
    callOptions: ['IN_APP', 'ANONYMOUS', 'DIRECT'],
    enableAddStopAfterRide: true,
    enableRideUpgradeOverlay: true,
    enableRefundStatusTracking: true,
    showMyRidesFilterAndExport: true,
    showApplyCouponBar: true,
    rideConfirmedVariants: { showDestinationEta: true },
  },
  screenConfig: { ticketScreenConfig: { PremiumBusTicketConfig: { enableReschedule: true } } },
} satisfies AppConfigLayer;

/** An edition that has `fullService` in every city. */
export const withFullService = (own: AppConfigLayer): EditionConfig => ({
  default: deepNestedMerge<AppConfigLayer>({}, fullService, own),
});
