import type { AppConfigLayer } from '@/config/editions/app-config';
import { configManager } from '@/config/remote/config-manager';
import { defaultNearbyDriversConfig } from '@/config/remote-defaults/ride/drivers';

/** Features that are off until operators switch them on. An edition that has decided for itself keeps to that. */
const features: AppConfigLayer = {
  flowConfig: {
    enableLiveTracking: true,
    enableMapSnapshot: true,
    enableShareRide: true,
    enableFollowRide: true,
    enableSilentReallocation: true,
    locationMemoryConfig: { enabled: true, recentSearches: true, favourites: true },
    mapsLinkConfig: { enabled: true, promotionEnabled: true },
  },
  uiConfig: {
    enableScheduledRides: true,
    enableAddStopAfterRide: true,
    enableRideUpgradeOverlay: true,
    enableRefundStatusTracking: true,
    showMyRidesFilterAndExport: true,
    rideConfirmedVariants: { showDestinationEta: true },
    slowInternetConfig: { showSlowInternetSnackbar: true },
  },
  screenConfig: { gettingStartedCarouselScreenConfig: { showLanguageSelection: true } },
  otaConfig: { enabled: true, showBannerOnHome: true },
};

const remoteValues = {
  app_system_config: { default: { default: features } },
  nearby_drivers: { ...defaultNearbyDriversConfig, androidEnabled: true, refreshInterval: 10_000 },
};

/** Gives the remote values that count until a developer sets others. */
export function setUpRemoteValues() {
  const { provider } = configManager;
  provider.defaultConfig = Object.fromEntries(
    Object.entries(remoteValues).map(([key, value]) => [key, JSON.stringify(value)]),
  );
  void provider.initialize();
}
