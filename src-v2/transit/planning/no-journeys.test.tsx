/*
 * Runs the app against a backend that finds no journeys and answers late, to check that the offer
 * of a ride waits until the rider is back from another screen.
 */
import { act, cleanupAsync } from '@testing-library/react-native/pure';
import { goBack, navigate } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { backend } from '@/testing/backend';
import { startStory, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass } from '@/testing/time';

jest.setTimeout(120_000);
afterEach(cleanupAsync);

const SEARCH = 'POST /multimodalSearch';
const front = () => navigationRef.getCurrentRoute()?.name;

test('where no journey leads, a ride is offered, but not over what the rider has opened meanwhile', async () => {
  await startStory('transit');
  await renderApp();
  turn('setSwitch', 'journeySearch', 'nothing');
  backend.delay(SEARCH, 5000);
  await rider.press('home_where_are_you_going');
  await rider.type('plan_ride_destination', 'koramangala');
  await rider.press(/^Koramangala$/);
  await eventually(() => expect(backend.sent(SEARCH)).toHaveLength(1));
  act(() => navigate('emergencyHelplines'));
  // The answer is held for 5 seconds, so 8 seconds take the test well past it while the helplines
  // are still in front.
  await pass(8000);
  expect(front()).toBe('emergencyHelplines');
  act(goBack);
  expect(await rider.sees(/^Slide to book \w/, 10_000)).toBe(true);
});
