import type { MockFeature } from '../mock-feature';
import { createRoute } from '../mock-routes';
import { faresOf } from './city-fares';
import { demoBanners } from './demo-banners';
import { demoPlaces } from './demo-places';
import { demoServices, demoTransitServices } from './demo-services';
import { noticeButtons, showLaunchVideo, warningThresholds } from './home-notices';
import { hasNoLiveReward, liveReward } from './live-reward';
import { showHome } from './show-home';

/** What operators put on the home screen, and what its cards ask for. */
export const homeSectionsMock: MockFeature = {
  routes: [
    createRoute('GET', '/rewards/live', liveReward),
    createRoute('POST', '/fetchFareCache', ({ body }) => faresOf(String(body.currentCity))),
  ],
  // Made when they are asked for: they hold the addresses of pictures.
  get demoSettings() {
    const suggestedAs = (recentSearchesV2: string) => ({
      default: { uiConfig: { homeScreenVariants: { recentSearchesV2 } } },
    });
    return {
      remoteValues: {
        enabled_services_v2: demoTransitServices,
        enabled_services_v3: demoServices,
        customer_cancellation_banner_threshold: warningThresholds,
        ...demoPlaces(),
        carousel_banner_config: demoBanners(),
        app_system_config: {
          velkaRombu: { bangalore: { uiConfig: { showOtpBusButton: true } } },
          rombu: suggestedAs('sivrel'),
          rizozRombu: suggestedAs('sivrelLocationMemory'),
        },
      },
    };
  },
  panel: { subject: 'Home', sections: { Cards: [hasNoLiveReward], Notices: noticeButtons } },
  controls: { showLaunchVideo, showHome },
};
