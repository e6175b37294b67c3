import type { MockFeature } from '../mock-feature';
import { createRoute } from '../mock-routes';
import { startMockRide } from '../ride/ride-stories';
import { betterDriverRoute } from './better-driver';
import { editRoutes } from './edit-routes';
import { fleetEngineRoute, installFleetEngine } from './mock-fleet-engine';
import { formStories, rideForm } from './ride-forms';
import { trackingMode } from './tracking-mode';
import {
  fleetEngineIsSilent,
  noBetterDriver,
  refusesNextChange,
  revisedFareNeverComes,
} from './trip-switches';

/**
 * The policy's id, number and link all derive from the reference in the path, so asking twice
 * gives the same policy. The reference `ride-1234567890` gets the number `PA-34567890`; one of
 * fewer than eight characters is used whole.
 */
const insuranceRoute = createRoute('GET', '/insurance/:referenceId', ({ params: { referenceId = '' } }) => ({
  message: 'It covers accidents and hospital costs from pickup to drop.',
  plan: 'Personal accident cover',
  policyId: `mock-policy-${referenceId}`,
  policyNumber: `PA-${referenceId.slice(-8)}`,
  certificateUrl: `https://example.com/policies/${referenceId}.pdf`,
}));

/** A running ride: its forms, and all that the rider can change of it. */
export const tripMock: MockFeature = {
  routes: [...editRoutes, betterDriverRoute, fleetEngineRoute, insuranceRoute],
  install: installFleetEngine,
  demoSettings: {
    editions: {
      default: { uiConfig: { teshvaliOmrunConfig: { fullStoryUrl: 'https://example.com/women-drivers' } } },
    },
  },
  panel: {
    subject: 'Ride',
    sections: {
      'Form of the running ride': [rideForm],
      'Tracking mode': [trackingMode],
      'What goes wrong during the ride': [
        refusesNextChange,
        revisedFareNeverComes,
        noBetterDriver,
        fleetEngineIsSilent,
      ],
    },
  },
  stories: [
    ...formStories,
    {
      id: 'ride-modern',
      title: 'A running ride in the modern design',
      edition: 'corvane',
      city: 'amsterdam',
      // The story plays in Amsterdam, so it brings a pickup and a drop from that city.
      prepare: () =>
        startMockRide('DRIVER_ASSIGNED', {
          pickup: { id: 'mock-de-pijp', title: 'De Pijp', city: 'Amsterdam', lat: 52.3537, lon: 4.8938 },
          drop: { id: 'mock-zuidas', title: 'Zuidas', city: 'Amsterdam', lat: 52.3386, lon: 4.8733 },
        }),
    },
  ],
};
