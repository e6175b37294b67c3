import type { MockFeature } from '../mock-feature';
import { button, switchFor } from '../panel-controls';
import { worldRoute } from '../transit/routes/world-route';
import { busMeddling } from '../transit/transit-switches';
import { freezeBuses, lastAsked, moveBusesOn, silenceBus } from './bus-controls';
import { routeServiceability } from './route-serviceability';

const serviceabilityRoute = worldRoute('POST', '/multimodal/routeServiceability', (world, { body }) => {
  lastAsked.set(body);
  return routeServiceability(world, body);
});

export const busTrackingMock: MockFeature = {
  routes: [serviceabilityRoute],
  demoSettings: { appConfig: { flowMigration: { busTrackingV2Flows: ['stop', 'premium'] } } },
  panel: {
    subject: 'Transit',
    sections: {
      'Bus tracking': [
        button('Move the buses on by a stop', () => moveBusesOn()),
        switchFor({
          name: 'busesFrozen',
          label: 'Buses stand still',
          get: () => !!busMeddling.get().frozenAt,
          set: freezeBuses,
        }),
        switchFor({
          name: 'busSilent',
          label: 'The watched bus stops reporting',
          get: () => !!busMeddling.get().silentBus,
          set: silenceBus,
        }),
      ],
    },
  },
  controls: { moveBusesOn, freezeBuses, silenceBus },
};
