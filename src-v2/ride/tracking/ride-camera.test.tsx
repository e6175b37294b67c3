/*
 * Turns a simulated phone and compares the map's camera before and after. The driver's location
 * calls are held first, so a changed view comes from the new window size and not from progress of
 * the car.
 */
import { act, cleanupAsync } from '@testing-library/react-native/pure';
import { Dimensions } from 'react-native';
import { backend } from '@/testing/backend';
import { phoneMap } from '@/testing/fake-map';
import { startStory, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass } from '@/testing/time';

afterEach(cleanupAsync);

test('on a phone that is turned, the map shows the road anew, also while no news of the car comes', async () => {
  await startStory('driver-on-the-way');
  turn('setSwitch', 'isDriving', false);
  await renderApp();
  expect(await rider.sees('ride-title', 20_000)).toBe(true);
  await pass(10_000);
  // Nothing new of the car comes from now on.
  backend.hold('POST /ride/:id/driver/location');
  await pass(5000);
  const viewAt = async (width: number, height: number) => {
    const window = { ...Dimensions.get('window'), width, height };
    await act(async () => Dimensions.set({ window, screen: window }));
    // Outlasts the 800 ms before the camera refits and the 1000 ms that the fit takes.
    await pass(2500);
    return phoneMap.camera();
  };
  const upright = await viewAt(412, 915);
  expect(await viewAt(915, 412)).not.toEqual(upright);
  // The road ahead has not changed, so the same size has to give the same view.
  expect(await viewAt(412, 915)).toEqual(upright);
});
