/*
 * Answers the app's question about which buses run, and offers the panel buttons, stories and
 * controls that change the answer. A request goes either to the stepped bus or to the drawn world,
 * depending on `USE_MOCK`. The switches keep their state in `busMeddling`, so they show a change
 * that was made elsewhere too.
 */
import { navigate } from '@/app/routes/navigate';
import type { MockFeature } from '../mock-feature';
import { button, switchFor } from '../panel-controls';
import { worldRoute } from '../transit/routes/world-route';
import { busMeddling } from '../transit/transit-switches';
import { freezeBuses, lastAsked, moveBusesOn, silenceBus } from './bus-controls';
import { busStories, openSteppedBus, trackBuses } from './bus-stories';
import { routeServiceability } from './route-serviceability';
import { getMockServiceability, USE_MOCK, USE_MOCK_NO_DATA } from './stepped-bus';

const serviceabilityRoute = worldRoute('POST', '/multimodal/routeServiceability', (world, { body }) => {
  if (USE_MOCK.get()) return getMockServiceability(body);
  // Remembered only when the drawn world answers. While the stepped bus replies, `lastAsked` keeps
  // the earlier request, and `bookedBusNumber` reads its number from there.
  lastAsked.set(body);
  return routeServiceability(world, body);
});

/** The code of a booked bus is its number. */
const bookedBusNumber = () => lastAsked.get().vehicleNumber;
const openSimulatedBus = () => navigate('simulatedBus');

export const busTrackingMock: MockFeature = {
  routes: [serviceabilityRoute],
  panel: {
    subject: 'Transit',
    sections: {
      'Bus tracking': [
        button('Move the buses on by a stop', () => moveBusesOn()),
        switchFor({
          name: 'busesFrozen',
          label: 'Buses stand still',
          // The switch is on whenever a freezing time is set. It holds no state of its own.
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
      'Buses without a city': [
        button('Step a bus along its route', openSteppedBus),
        USE_MOCK,
        USE_MOCK_NO_DATA,
        button('Simulate a bus', openSimulatedBus),
      ],
    },
  },
  stories: busStories,
  controls: {
    trackBuses,
    openSteppedBus,
    openSimulatedBus,
    moveBusesOn,
    freezeBuses,
    silenceBus,
    bookedBusNumber,
  },
};
