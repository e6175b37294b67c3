/*
 * Follows the transit home's greeting from the app's own animation to the city's file, by changing
 * the store and calling the animation's callbacks by hand.
 */
import { act, cleanupAsync, screen } from '@testing-library/react-native';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { lottieConfigs } from '@/config/selectors';
import { HelloDrive } from '@/design/animations/HelloDrive';
import { SeenAnimation } from '@/design/animations/SeenAnimation';
import { fileStore } from '@/platform/files/file-store';
import { signedInRider } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { pass } from '@/testing/time';
import { WelcomeLottie } from './HomeGreeting';

afterEach(cleanupAsync);

test('the transit home greets at once, and with the city’s animation as soon as that is on the device', async () => {
  await signedInRider();
  renderInApp(<WelcomeLottie />);
  await pass(500);
  const played = () => screen.UNSAFE_queryAllByType(SeenAnimation).map(({ props }) => props);
  const isOwnSeen = () => screen.UNSAFE_queryAllByType(HelloDrive).length > 0;
  // Without a stored copy no file is handed over, so the app's own greeting plays alone.
  expect([isOwnSeen(), played()]).toEqual([true, []]);

  const localPath = 'greeting/city.json';
  await fileStore.write(localPath, new Uint8Array([1]));
  // The copy has to carry the configured address: WelcomeLottie ignores a local file whose
  // sourceUrl differs.
  const { lottieUrl: sourceUrl } = lottieConfigs(store.getState()).homeScreenLottieUrl;
  act(() => void dispatch(sessionActions.setWelcomeLottie({ sourceUrl, localPath })));
  await pass(500);
  const [city] = played();
  // Both are there now, as the app's own greeting stays until the file reports that it has loaded.
  expect([isOwnSeen(), city?.source.uri]).toEqual([true, await fileStore.uriOf(localPath)]);
  act(() => city?.onAnimationLoaded());
  expect(isOwnSeen()).toBe(false);
  // The end of the animation is what marks the rider as greeted in the session.
  act(() => city?.onAnimationFinish());
  expect(store.getState().session.greetedUser).toBe(true);
});
