import type { MockFeature } from '../mock-feature';
import { createRoute } from '../mock-routes';
import { faresOf } from './city-fares';
import { demoBanners } from './demo-banners';
import { demoPlaces } from './demo-places';
import { noticeButtons, showLaunchVideo } from './home-notices';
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
    return { remoteValues: { ...demoPlaces(), carousel_banner_config: demoBanners() } };
  },
  panel: { subject: 'Home', sections: { Cards: [hasNoLiveReward], Notices: noticeButtons } },
  controls: { showLaunchVideo, showHome },
};
