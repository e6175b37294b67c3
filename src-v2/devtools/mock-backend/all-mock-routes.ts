/*
 * Joins the routes of all the groups imported here into one flat list. Each group has a function
 * that returns its routes, and nothing is built until getAllMockRoutes is called. A new group has
 * to be both imported and spread into the list to be part of it.
 */
import type { MockRoute } from './mock-routes';
import { getAuthRoutes } from './routes/auth-routes';
import { getBookingRoutes } from './routes/booking-routes';
import { getContentRoutes } from './routes/content-routes';
import { getEstimateRoutes } from './routes/estimate-routes';
import { getFeedbackRoutes } from './routes/feedback-routes';
import { getFlowStatusRoutes } from './routes/flow-status-routes';
import { getMiscRoutes } from './routes/misc-routes';
import { getMockControlRoutes } from './routes/mock-control-routes';
import { getNearbyDriversRoutes } from './routes/nearby-drivers-routes';
import { getOnboardingRoutes } from './routes/onboarding-routes';
import { getPaymentRoutes } from './routes/payment-routes';
import { getPlaceRoutes } from './routes/place-routes';
import { getProfileRoutes } from './routes/profile-routes';
import { getRideRoutes } from './routes/ride-routes';
import { getSavedPlaceRoutes } from './routes/saved-place-routes';
import { getSearchRoutes } from './routes/search-routes';
import { getServiceabilityRoutes } from './routes/serviceability-routes';

/**
 * Every call asks the groups again and returns a new array. The groups keep the order written here
 * and duplicates are not removed, so for a matcher that takes the first hit, an earlier group
 * would win.
 */
export const getAllMockRoutes = (): MockRoute[] => [
  ...getAuthRoutes(),
  ...getOnboardingRoutes(),
  ...getProfileRoutes(),
  ...getSearchRoutes(),
  ...getPlaceRoutes(),
  ...getSavedPlaceRoutes(),
  ...getEstimateRoutes(),
  ...getBookingRoutes(),
  ...getFlowStatusRoutes(),
  ...getRideRoutes(),
  ...getPaymentRoutes(),
  ...getFeedbackRoutes(),
  ...getServiceabilityRoutes(),
  ...getNearbyDriversRoutes(),
  ...getContentRoutes(),
  ...getMiscRoutes(),
  ...getMockControlRoutes(),
];
