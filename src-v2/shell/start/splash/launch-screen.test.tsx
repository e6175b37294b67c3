/*
 * Holds the backend's answer about a journey back for 2.5 seconds, and looks for the cover after 2
 * seconds, when it must be up, and after 4, when it must be gone.
 */
import { screen } from '@testing-library/react-native/pure';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { backend } from '@/testing/backend';
import { signedInRider } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { pass } from '@/testing/time';

test('the splash stays while a journey that this phone knows of is looked up', async () => {
  await signedInRider();
  dispatch(sessionActions.setLiveJourneyId('journey'));
  // With no ride under way in the store, this flag is what makes LaunchScreen cover the app.
  dispatch(sessionActions.setIsOnJourney(true));
  backend.delay('GET /frontend/flowStatus', 2500);
  await renderApp();
  await pass(2000);
  expect(screen.queryByTestId('splash')).not.toBeNull();
  await pass(2000);
  expect(screen.queryByTestId('splash')).toBeNull();
});
