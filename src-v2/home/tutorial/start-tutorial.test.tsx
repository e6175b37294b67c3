/*
 * Runs the whole app to check that the buses tutorial holds back while a siren sounds and comes
 * once it stops. The stored flag tells whether the tutorial has been introduced.
 */
import { act, cleanupAsync } from '@testing-library/react-native/pure';
import { sessionActions } from '@/app/session/session-slice';
import { getBoolItem } from '@/app/storage/storage';
import { dispatch } from '@/app/store/store';
import { startSiren, stopSiren } from '@/safety/sos/siren';
import { startStory } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass } from '@/testing/time';

jest.setTimeout(120_000);
afterEach(cleanupAsync);

test('the buses at the stop aren’t introduced over the button that stops a siren', async () => {
  const isIntroduced = () => !!getBoolItem('NEARBY_BUSES_TUTORIAL_SHOWN');
  await startStory('transit-home');
  await renderApp();
  expect(await rider.sees('nearby_buses_stop', 20_000)).toBe(true);
  await act(async () => {
    dispatch(sessionActions.setGreetedUser(true));
    startSiren();
  });
  await pass(30_000);
  // The siren's button is checked along with the flag, because a tutorial that stays away proves
  // nothing unless the button is there.
  expect([await rider.sees('at-hand-siren'), isIntroduced()]).toEqual([true, false]);
  await act(async () => stopSiren());
  await eventually(() => expect(isIntroduced()).toBe(true), 30_000);
});
