/*
 * Runs the whole app against the fake backend and interrupts a rider who has got as far as
 * choosing a ride. The interruptions are a booking that hangs, a block on the rider and a night
 * with the phone put away. Each test then checks that the rider sees the right screen and has a
 * way on from it.
 */
import { act, cleanupAsync } from '@testing-library/react-native/pure';
import { refreshProfile } from '@/app/rider/refresh-profile';
import { goBack, navigate } from '@/app/routes/navigate';
import { getCurrentScreenRoute } from '@/app/routes/navigation-ref';
import { store } from '@/app/store/store';
import { backend } from '@/testing/backend';
import { putAway, takeUp } from '@/testing/fake-app-state';
import { startStory } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass, settled } from '@/testing/time';
import { rideFromTransitHome, rideWay } from '@/testing/ways/ride-way';
import { navigateToStage } from './actions/open-stage';

jest.setTimeout(180_000);
// The `pure` entry of the testing library doesn't clean up by itself, so the app is unmounted here
// after each test.
afterEach(cleanupAsync);

const stage = () => store.getState().session.bottomSheetStage;

async function chooseRide({ story, steps } = rideWay) {
  await startStory(story);
  await renderApp();
  // The first two steps lead to the choice of a ride. Each must be seen before the next begins, so
  // a failure points to the step that broke.
  for (const { go, seen } of steps.slice(0, 2)) {
    await go?.(rider);
    expect(await rider.sees(seen, 20_000)).toBe(true);
  }
}

test('a ride that is still being booked stays the search on screen, and can be called off', async () => {
  await chooseRide();
  await pass(3000);
  await rider.turn('setNobodyAnswers', true);
  // Held before the slide, so the booking is still unanswered when the test tries to open the
  // search stage.
  const requests = backend.hold('POST /estimate/:id/select2');
  await rider.slide('slide-to-confirm');
  await pass(3000);
  await act(async () => navigateToStage('Search', 'services'));
  expect(await rider.sees('stop-input-0', 1000)).toBe(false);

  requests[0]?.answer({ result: 'Success' });
  expect(await rider.sees('looking-for-rides', 10_000)).toBe(true);
  await rider.press('cancel-search');
  await pass(1000);
  expect(backend.calls('POST /estimate/:id/cancel')).toHaveLength(1);
});

test.each([rideWay, rideFromTransitHome])(
  'a rider who is blocked during a $name gets back home, and to the other tabs',
  async way => {
    await chooseRide(way);
    await rider.turn('setSwitch', 'riderIsBlocked', true);
    await settled(refreshProfile());
    expect(await rider.sees('restricted-log-out', 5000)).toBe(true);
    await rider.press('stage-back');
    expect(await rider.sees('tab-HomeTab', 5000)).toBe(true);
    // The back button must be gone too, or the rider would be home with the old stage still on
    // top.
    expect(await rider.sees('stage-back')).toBe(false);
  },
);

test.each([rideWay, rideFromTransitHome])(
  'a rider who left the phone at the payment methods during a $name finds home behind it in the morning',
  async way => {
    await chooseRide(way);
    await act(async () => navigate('showPaymentScreen'));
    await pass(1000);
    putAway();
    await pass(500);
    // The clock jumps nine hours while the app is away, so it notices the long absence only on its
    // return.
    jest.setSystemTime(Date.now() + 9 * 60 * 60_000);
    takeUp();
    await pass(2000);
    // The return itself leaves the screen and the stage alone; home is reached by going back.
    expect([getCurrentScreenRoute(), stage()]).toEqual(['showPaymentScreen', 'ChooseRide']);
    await act(async () => goBack());
    expect(await rider.sees('tab-HomeTab', 5000)).toBe(true);
    expect(stage()).toBe('Home');
  },
);
