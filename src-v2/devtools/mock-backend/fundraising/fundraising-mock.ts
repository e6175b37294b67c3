/*
 * Lets the panel and one story play out a rider's gift to the driver's health insurance. The
 * routes and four switches come from the health service's mock. The readout reads the shared mock
 * trip's settlement, showing 0 until a contribution is stored there.
 */
import type { MockFeature } from '../mock-feature';
import { readout } from '../panel-controls';
import { mockTrip } from '../ride/mock-trip';
import { startMockRide } from '../ride/ride-stories';
import { hasLowerMaximum, hasNoGoal, healthServiceRoutes, isDown, refusesToken } from './health-service';

/** Riders give to their driver's health insurance, which a service of its own keeps. */
export const fundraisingMock: MockFeature = {
  routes: healthServiceRoutes,
  panel: {
    subject: 'Offers',
    sections: {
      'The driver’s health insurance': [
        hasNoGoal,
        refusesToken,
        hasLowerMaximum,
        isDown,
        readout(() => [`Given on this ride: ${mockTrip.get().settlement?.contribution ?? 0}`]),
      ],
    },
  },
  stories: [
    {
      id: 'health-insurance',
      title: 'A little for the driver’s health insurance',
      hint: 'Pull the ride’s sheet up',
      // The story needs a ride under way before the sheet can be pulled up.
      prepare: () => startMockRide('RIDE_IN_PROGRESS'),
    },
  ],
};
