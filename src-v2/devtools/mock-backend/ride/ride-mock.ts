/*
 * Gathers all that the mock backend needs for rides into one feature: the routes that answer the
 * app, the panel's sections, the stories and the controls for scripts.
 */
import type { MockFeature } from '../mock-feature';
import { rideControls, rideSections } from './ride-panel';
import { rideStories } from './ride-stories';
import { getBookingRoutes } from './routes/booking-routes';
import { getEstimateRoutes } from './routes/estimate-routes';
import { getFeedbackRoutes } from './routes/feedback-routes';
import { getFlowStatusRoutes } from './routes/flow-status-routes';
import { getMockControlRoutes } from './routes/mock-control-routes';
import { getNearbyDriversRoutes } from './routes/nearby-drivers-routes';
import { getRideRoutes } from './routes/ride-routes';
import { getSearchRoutes } from './routes/search-routes';

/**
 * The route functions are called once, when this module loads, so anything that changes later has
 * to be read inside their handlers.
 */
export const rideMock: MockFeature = {
  routes: [
    ...getSearchRoutes(),
    ...getEstimateRoutes(),
    ...getBookingRoutes(),
    ...getFlowStatusRoutes(),
    ...getRideRoutes(),
    ...getFeedbackRoutes(),
    ...getNearbyDriversRoutes(),
    ...getMockControlRoutes(),
  ],
  panel: { subject: 'Ride', sections: rideSections },
  stories: rideStories,
  controls: rideControls,
};
