/*
 * Checks how a screen recovers after a failed load, with the backend's answers to two addresses
 * set by hand. Each test signs a rider in, makes an address fail, lets time pass and then restores
 * the answer. A call that got no answer has to recover by itself, while a refused one has to stay
 * as it is.
 */
import { LoadedContent } from '@/design/screen/LoadedContent';
import { Text } from '@/design/text/Text';
import { useSavedLocations } from '@/places/saved/use-saved-locations';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { signedInRider } from '@/testing/fresh-app';
import { renderHookInApp, renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass } from '@/testing/time';
import { useRideBookingListV2GetQuery } from '../../endpoints/booking-list-v2';

const RIDES = 'GET /rideBooking/listV2';
const PLACES = 'GET /savedLocation/list';

const Rides = () => (
  <LoadedContent query={useRideBookingListV2GetQuery({ limit: 1 })}>
    {() => <Text testID="rides" textWithoutTranslation="Rides" />}
  </LoadedContent>
);

beforeEach(async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  jest.spyOn(console, 'error').mockImplementation();
  await signedInRider();
});

test.each([
  ['got lost on a line that the phone calls connected comes by itself', noNetwork, true],
  ['the backend has refused waits for a press', refusal(400), false],
])('what %s once the line is back', async (_, fault, comes) => {
  backend.answer(RIDES, fault);
  renderInApp(<Rides />);
  expect(await rider.sees('state-failed', 10_000)).toBe(true);
  // It stays in sight while it is tried again.
  for (let second = 0; second < 20; second++) {
    // Looking once a second for 20 seconds catches a failure that gives way to the loading state
    // during a repeat, which a single look at the end could miss.
    await pass(1000);
    expect(await rider.sees('state-failed')).toBe(true);
  }
  backend.answer(RIDES);
  await pass(10_000);
  expect(await rider.sees('rides')).toBe(comes);
});

test('a screen that is opened again after a failure loads, and doesn’t begin with the failure', async () => {
  backend.answer(RIDES, refusal(400));
  const { unmount } = renderInApp(<Rides />);
  expect(await rider.sees('state-failed', 10_000)).toBe(true);
  unmount();
  backend.answer(RIDES);
  // The two seconds' delay leaves a gap to look into: after 500 ms no answer can be there, so
  // whatever shows then comes from the reopened screen itself.
  backend.delay(RIDES, 2000);
  renderInApp(<Rides />);
  await pass(500);
  expect([await rider.sees('state-failed'), await rider.sees('state-loading')]).toEqual([false, true]);
  expect(await rider.sees('rides', 5000)).toBe(true);
});

test('the saved places come after a sign-in on a bad line', async () => {
  backend.answer(PLACES, noNetwork);
  const { result } = renderHookInApp(useSavedLocations);
  await pass(20_000);
  expect(result.current).toBeUndefined();
  backend.answer(PLACES);
  await eventually(() => expect(result.current?.map(({ tag }) => tag)).toContain('Home'), 10_000);
});
