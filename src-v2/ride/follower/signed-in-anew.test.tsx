/*
 * Starts the app when a ride of a special kind is already running at the mock backend, lets its
 * driver cancel, and checks that searching again asks for that same kind.
 */
import { cleanupAsync } from '@testing-library/react-native/pure';
import { mockTrip } from '@/devtools/mock-backend/ride/mock-trip';
import { startMockRide } from '@/devtools/mock-backend/ride/ride-stories';
import { backend } from '@/testing/backend';
import { startStory } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import type { Sign } from '@/testing/ways/way';

// What goes on at the backend, on a phone that knows nothing of it.

jest.setTimeout(120_000);
afterEach(cleanupAsync);

const sees = async (sign: Sign, withinMs = 20_000) => {
  if (!(await rider.sees(sign, withinMs))) throw new Error(`No ${sign} among ${await rider.shown()}`);
};

test.each(['AMBULANCE', 'RENTAL', 'INTER_CITY'] as const)(
  'after a driver who cancels, the next search is for the same kind of ride: %s',
  async kind => {
    // The ride is put in place before the app is rendered, so the app can learn its kind only from
    // the backend.
    await startStory('home');
    startMockRide('DRIVER_ASSIGNED', { kind });
    await renderApp();
    await sees(/Your (driver|ambulance) is/);
    mockTrip.update({ cancellationReason: { source: 'ByDriver' } });
    await rider.turn('setPhase', 'DRIVER_CANCELLED');
    await rider.press('search-again');
    // Either wording will do, since the button may ask for a slide or a press.
    await sees(/^Slide to book \w|^Book \w/);
    expect(backend.bodies('POST /rideSearch').at(-1)).toMatchObject({ fareProductType: kind });
  },
);
